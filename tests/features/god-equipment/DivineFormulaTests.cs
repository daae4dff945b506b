/*
 * Pins the formulas for upgrades, special power, digging and set bonuses to worked numbers. The
 * upgrade tests reach one cost in three ways, then turn the question round and ask how many levels
 * a stock buys.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.BindGodEquipDao;

public sealed class DivineFormulaTests
{
    [Theory]
    [InlineData(1, 1, 1, 2)]
    [InlineData(1, 2, 1, 4)]
    [InlineData(1, 3, 1, 8)]
    [InlineData(1, 4, 1, 12)]
    [InlineData(1, 1, 2, 6)]
    [InlineData(1, 1, 10, 250)]
    [InlineData(2, 3, 1, 32)]
    [InlineData(3, 3, 1, 48)]
    [InlineData(4, 4, 1, 25)]
    [InlineData(4, 1, 10, 505)]
    [InlineData(5, 1, 10, 0)]
    public void Levels_cost_what_their_steps_cost(int type, int level, int count, double cost)
    {
        // For type 1 from level 1, two steps cost 2 + 4 = 6; the running total at level 2 less
        // that at level 0 must agree.
        Assert.Equal(cost, UpgradeNum(count, type, level));
        Assert.Equal(cost, Enumerable.Range(level, count).Sum(from => UpgradeOneNum(type, from)));
        Assert.Equal(cost, CurUpgradeNum(type, level + count - 1) - CurUpgradeNum(type, level - 1));
    }

    /// <summary>
    /// The first level costs 4 and the first two 13, so a stock of 13 buys one level and 14 buys
    /// two. The top caps the result: from level 39 of 40, one.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 100, 0)]
    [InlineData(1, 4, 100, 1)]
    [InlineData(1, 13, 100, 1)]
    [InlineData(1, 14, 100, 2)]
    [InlineData(1, 505, 100, 9)]
    [InlineData(1, 506, 100, 10)]
    [InlineData(1, 1e9, 40, 39)]
    [InlineData(39, 1e9, 40, 1)]
    [InlineData(40, 1e9, 40, 0)]
    [InlineData(1, 333_348_333_550_000, 1e6, 100_000)]
    [InlineData(1, 1e30, 100_000, 99_999)]
    public void One_level_may_take_the_whole_stock_and_several_must_cost_less(int level, double stock, double top, double levels) =>
        Assert.Equal(levels, GodEquipPrices.CanUpgradeLevel(4, level, stock, top));

    /// <summary>
    /// 16 × 0.5 gives 8; as a power, 16 to the 0.5 is 4, which leads to 1.4.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0.5f, 8)]
    [InlineData(1, 1, 0.5f, 1.4)]
    [InlineData(1, 2, 50f, 140)]
    public void The_special_power_grows_evenly_or_as_a_power(int income, int proType, float parameter, double atSixteen) =>
        Assert.Equal(atSixteen, GodSpecialSkillNum(16, income, proType, parameter), 9);

    [Theory]
    [InlineData(0, false, 2)]
    [InlineData(1, false, 2.14)]
    [InlineData(2, false, 9.19)]
    [InlineData(10, false, 20480)]
    [InlineData(2, true, 9)]
    [InlineData(40, true, 23548032979)]
    public void Each_dig_is_dearer(int digs, bool isTestGroup, double price) =>
        Assert.Equal(price, GodEquipPrices.Dig(TableSet.Shared, digs, isTestGroup), 2);

    [Fact]
    public void The_values_of_a_set_follow_its_properties_and_skip_the_counts_without_any()
    {
        // Position between the bars is the number of pieces, and 0 means no property there. Value
        // groups are matched to properties, not to positions, and level 7, past a group's end,
        // takes its last value.
        var bonuses = MuseumBonus.Read("0|101&102|0|0|103", "1&2&3|4|5&6");
        Assert.Equal([(2, 101, 3.0), (2, 102, 4), (5, 103, 6)], bonuses.Select(bonus => (bonus.Pieces, bonus.PropertyId, bonus.At(7))));
    }
}
