/*
 * Steps the sealing's fight by itself, without forms or a server, and checks its strikes, its
 * bonus and the movement of its zones. Tap lifts the handle, Step lets time pass and returns the
 * damage when a strike falls, or null.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Powers of 50 make zones of 25 and 10, and two strikes of 500 a second. The handle sinks by 28 a second.</summary>
public sealed class SealingFightTests : IDisposable
{
    readonly StagedLogic logic = new();
    readonly SealingFight fight = new(new(ParamDao.Instance, [50, 50, 50, 50]), new());

    public void Dispose() => logic.Dispose();

    /// <summary>
    /// A step of sunk / 28 seconds lowers the handle by just that distance. Half the zones, 5 and
    /// 12.5, are the bounds: 3.5 is inner, 7 outer and 28 outside.
    /// </summary>
    [Theory]
    [InlineData(0, StrikeGrade.Inner, 750)]
    [InlineData(3.5, StrikeGrade.Inner, 729)]
    [InlineData(7, StrikeGrade.Outer, 492)]
    [InlineData(28, StrikeGrade.Outside, 131)]
    public void A_strike_is_graded_and_weakened_by_the_handle_s_distance(float sunk, StrikeGrade grade, int damage) =>
        Assert.Equal((damage, grade), (fight.Step(sunk / 28), fight.LastGrade));

    [Fact]
    public void Three_seconds_of_inner_strikes_bring_the_bonus_and_one_miss_ends_it()
    {
        List<bool> bonus = [];
        for (var step = 0; bonus.Count < 8; step++)
        {
            // After seven strikes the tapping stops, and the handle sinks by 14 before the eighth.
            if (bonus.Count < 7 && fight.Handle < fight.Height - 3.5f) fight.Tap();
            if (fight.Step(0.025f) != null) bonus.Add(fight.IsMultiple);
        }

        Assert.Equal([false, false, false, false, false, true, true, false], bonus);
    }

    [Fact]
    public void The_zones_rest_for_eight_seconds_set_out_upwards_and_never_leave_the_bar()
    {
        for (var tap = 0; tap < 7; tap++) fight.Tap();
        Assert.Equal(100, fight.Handle);

        // The tuple is evaluated from left to right, so each height is read after its step.
        var heights = Enumerable.Range(0, 24_000).Select(_ => (fight.Step(0.025f), fight.Height).Height).ToList();

        // Index 319 is the 320th step, and 320 * 0.025 is 8 seconds.
        Assert.Equal((50, true), (heights[318], heights[319] > 50));
        Assert.All(heights, height => Assert.InRange(height, 12.5f, 87.5f));
    }
}
