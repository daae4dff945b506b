/*
 * Pins the bar built on 100, 200 and 400: from a total of 150 a blow of 300 just fills the top of
 * 300, while 301 moves the top to 700 and empties the fill.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class UnionBossBarTests
{
    [Theory]
    [InlineData(0, 0, 0, 100)]
    [InlineData(100, 0, 0, 300)]
    [InlineData(150, 300, 300, 300)]
    [InlineData(150, 301, 0, 700)]
    [InlineData(700, 5, 5, 1400)]
    public void The_top_is_the_sum_up_to_the_first_unfilled_bar_and_the_fill_starts_empty(int total, int blow, int filled, int top)
    {
        var bar = new UnionBossBar([100, 200, 400], total);
        bar.Add(blow);

        Assert.Equal((filled, top), (bar.CurHpShow, bar.BossMaxHp));
    }
}
