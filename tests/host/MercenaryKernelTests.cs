/*
 * Checks the mercenary formulas: equipment multipliers, the price of levels and reincarnations,
 * and how many levels some money buys.
 */
using static Tavoro.BindMercenaryDao;

namespace Tavoro.Tests;

public class MercenaryKernelTests
{
    static readonly string[] Costs = ["100", "4e3"];

    /// <summary>
    /// Level 5 counts as 4 + 3 = 7 steps: 5 * 2.25^7 for a piece and 5^7 = 78125 for the set. Level
    /// 0 is plain 1, without the factor 5.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(4, 5 * 25.62890625, 625)]
    [InlineData(5, 5 * 291.92926025390625, 78125)]
    public void Every_fifth_level_of_equipment_counts_as_three(int level, double piece, double set) =>
        Assert.Equal((piece, set), (GetEquipMultiple(level), GetEquipSetMultiple(level)));

    [Theory]
    [InlineData(0, 1, (200 + 400) * 0.5, 200)]
    [InlineData(0, 6000, 8000, 8000)]
    [InlineData(0, 6001, 0, 8000)]
    [InlineData(1, 6000, 0, 0)]
    public void Levels_are_discounted_and_a_reincarnation_is_not(int tier, int level, double twoLevels, double next)
    {
        Assert.Equal(twoLevels, BindBigNum.ToDouble(new BindBigNum(SumCost(Costs, tier, level, 2, 6000, 2, 0.5))), 0.01);
        // At level 6000 the next step is the second tier, 4e3 * 2 = 8000 without discount. The
        // last tier has none, hence 0.
        Assert.Equal(next, BindBigNum.ToDouble(new BindBigNum(GetMercenaryCost(level, Costs, 2, tier, Costs.Length))), 0.01);
    }

    /// <summary>
    /// 100 is the price of the next level: 100 + 200 + 400 fit into 750, but from 5999 only one
    /// level is left.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(5999, 1)]
    public void Money_buys_no_level_beyond_the_top(int level, int count) => Assert.Equal(count, GetUpgradeCount("100", level, 2, "750"));
}
