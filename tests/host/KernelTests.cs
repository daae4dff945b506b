/*
 * Pins the formulas for enemy health, damage, prices and level purchases. Numbers go in and out as
 * text or as a float with a power of ten, since levels such as 80000 pass the range of a double.
 * The later tests check that pricing some levels and counting what money buys are inverse to each
 * other.
 */
namespace Tavoro.Tests;

public class KernelTests
{
    // The expected texts come from a separate model that rounds every step to single precision.
    [Theory]
    [InlineData(1, "6.85", "2.5e3", "7e5", "5.425e4", "-8.386801e1", "7.60406e1")]
    [InlineData(60, "7.983692e8", "1.2e6", "3.060164e7", "6.679682e6", "1.252211e1", "5.421831e3")]
    [InlineData(111, "1.499624e17", "3.552e7", "7.127717e8", "4.282265e8", "9.443305e1", "2.167597e5")]
    [InlineData(300, "1.868086e46", "7.864321e11", "1.117717e14", "2.127642e15", "4.141986e2", "1.871464e11")]
    [InlineData(5001, "9.577787e419", "8.264882e129", "3.67842e142", "7.64205e181", "2.727754e5", "8.38404e158")]
    [InlineData(80000, "1.030065e12613", "4.791661e1989", "2.366523e2193", "1.202075e2839", "3.277304e84", "3.374135e2514")]
    public void The_growth_curves_come_out_to_the_last_digit(
        int level, string hp, string dps, string reliveGold, string skillGold, string stones, string tenLevels)
    {
        // These are comparisons of text, so a change in the order or precision of the float steps
        // that shifts the last digit fails here.
        Assert.Equal(hp, BindBattleDao.ToCalEnemyHp(level));
        Assert.Equal(dps, BindBattleDao.GetHeroDps("2.5e3", level));
        Assert.Equal(reliveGold, BindBattleDao.CalReliveGod(level));
        Assert.Equal(skillGold, BindBattleDao.CalSSkillGod(level));
        Assert.Equal(stones, BindBattleDao.HeroReliveStone(level));
        Assert.Equal(tenLevels, BindUserDao.UpgradeCost(level, 10));
    }

    [Fact]
    public void The_first_steps_of_the_curves()
    {
        // Level 4 still costs the 7e5 of level 1; level 5 costs 1.37 times that.
        Assert.Equal(("7e5", "9.59e5"), (BindBattleDao.CalReliveGod(4), BindBattleDao.CalReliveGod(5)));
        Assert.Equal((1.0, (double)1.1f), (BindBattleDao.CalBossHpRoi(199), BindBattleDao.CalBossHpRoi(200)));
        Assert.Equal(5, BindBigNum.ToDouble(new BindBigNum(BindUserDao.UpgradeCost(0, 1))), 1e-4);
        // Two levels from 0 cost 5 + 5 * 1.075 = 10.375.
        Assert.Equal(10.375, BindBigNum.ToDouble(new BindBigNum(BindUserDao.UpgradeCost(0, 2))), 1e-4);
    }

    [Fact]
    public void One_level_is_bought_with_exactly_its_price_and_not_with_less()
    {
        var price = 5 * BindBigNum.Pow(1.075f, 10);

        Assert.Equal($"1|{price}", BindUserDao.CanUpgradeLevel(false, 10, 10, price.Key, price.JingDu));
        // The money is one float step below the price. No level is bought, but the answer still
        // names the price.
        Assert.Equal($"0|{price}", BindUserDao.CanUpgradeLevel(false, 10, 99, MathF.BitDecrement(price.Key), price.JingDu));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(37)]
    [InlineData(5000)]
    public void The_exact_price_of_some_levels_buys_them_and_the_maximum_holds(int level)
    {
        for (var levels = 1; levels < 200; levels++)
        {
            BindUserDao.GeometricProgression(5, 0, 1.075f, level, levels, out var key, out var jingDu);

            Assert.Equal(levels, BindUserDao.ReverseGeometricProgression(5, 0, 1.075f, level, key, jingDu));
            // One more level raises the sum by over 7.5 percent, so 0.1 percent less money loses
            // exactly one level.
            Assert.Equal(levels - 1, BindUserDao.ReverseGeometricProgression(5, 0, 1.075f, level, key * 0.999f, jingDu));
        }

        // With true, as many levels as possible are bought: 1e999 would pay for far more, but the
        // target is 3 levels up. With no money the price is 0 too.
        Assert.Equal($"3|{BindUserDao.UpgradeCost(level, 3)}", BindUserDao.CanUpgradeLevel(true, level, level + 3, 1, 999));
        Assert.Equal("0|0", BindUserDao.CanUpgradeLevel(true, level, level + 3, 0, 0));
        // The money would buy more levels than an int holds, so the count stops where level plus
        // count reaches int.MaxValue.
        Assert.Equal(int.MaxValue - level, BindUserDao.ReverseGeometricProgression(5, 0, 1.075f, level, 1, 1_000_000_000));
    }
}
