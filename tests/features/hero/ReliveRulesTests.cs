/*
 * Tests the relive formulas without a running game, on progress data and a function that answers
 * for each property.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class ReliveRulesTests
{
    /// <summary>
    /// The share is 0.12 plus kept times guild, rounded down: 1000 × (0.12 + 0.5 × 0.2) = 220 and
    /// 124 × 0.12 = 14.88 gives 14. The result never falls below 1 nor rises above the old level.
    /// </summary>
    [Theory]
    [InlineData(1000, 0, 1, 120)]
    [InlineData(1000, 0.5, 0.2, 220)]
    [InlineData(1200, 0, 1, 144)]
    [InlineData(124, 0, 1, 14)]
    [InlineData(5, 0, 1, 1)]
    [InlineData(1000, 0.6, 1e30, 1000)]
    public void The_new_run_begins_at_a_share_of_the_old_and_never_beyond_it(int level, double kept, double guild, int restart) =>
        Assert.Equal(restart, Rules(new() { mMapLevel = level }, id => id == EnumPropertyType.UnionAddRoi ? guild : kept).RestartLevel);

    /// <summary>
    /// The cut needs both at least 1000 relives and a level above 1,000,000; missing either by one
    /// leaves the ratio at 3.
    /// </summary>
    [Theory]
    [InlineData(1000, 1_000_001, 10_000)]
    [InlineData(999, 1_000_001, 1)]
    [InlineData(1000, 1_000_000, 1)]
    public void Many_relives_from_far_on_cut_the_stones_but_not_those_of_the_shop(int relives, int level, int cut)
    {
        var rules = Rules(new() { mMapLevel = level, mReliveNum = relives }, id => id == EnumPropertyType.RelicStoneAdd ? 2 : 3);

        BareBattle.Near(3.0 / cut, rules.Stones(isShop: false) / rules.Stones(isShop: true));
    }

    static ReliveRules Rules(BattleData progress, Func<EnumPropertyType, double> total) =>
        new(progress, new(TableSet.Shared), property => total(property));
}
