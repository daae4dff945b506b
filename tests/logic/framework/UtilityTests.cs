/*
 * Checks the small helpers for times, prices, table cells and random draws. Most are pure
 * functions compared with literal results; the gift counter needs a staged game for its settings
 * and its clock. Random draws are repeated 200 times, so that an index with weight is practically
 * certain to turn up.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public class UtilityTests
{
    [Theory]
    [InlineData(-5, "00:00:00", "")]
    [InlineData(5, "00:00:05", "05秒")]
    [InlineData(61, "00:01:01", "01分01秒")]
    [InlineData(3601, "01:00:01", "01小时00分01秒")]
    [InlineData(86400, "1天 00:00:00", "1天00小时00分00秒")]
    [InlineData(90061, "1天 01:01:01", "1天01小时01分01秒")]
    public void A_duration_begins_with_its_largest_unit(int seconds, string clock, string words) =>
        Assert.Equal((clock, words), (StringUtils.GetDayAndHourAndMinAndSec(seconds), StringUtils.GetDayAndHourAndMinAndSec1(seconds)));

    [Fact]
    public void A_countdown_ends_in_the_empty_text()
    {
        var now = GMTimeUtils.CurrentTimeMillis();

        // Less than a whole second left already counts as finished.
        Assert.Equal("", StringUtils.GetSurplusTime(now + 999, showDay: true));
        Assert.Equal("00:01:01", StringUtils.GetSurplusTime(now + 61_000, showDay: true));
        // 90,000 seconds are 25 hours; without days the hours run past 24.
        Assert.Equal("25:00:00", StringUtils.GetSurplusTime(now + 90_000_000, showDay: false));
    }

    [Fact]
    public void The_count_of_failure_gifts_restarts_on_a_new_day_only()
    {
        using var game = new StagedLogic();
        Assert.Equal(0, CountAfterStart());
        Assert.Equal(3, CountAfterStart());

        game.Device.Sleep(TimeSpan.FromDays(1));
        Assert.Equal(0, CountAfterStart());

        static int CountAfterStart()
        {
            // Stores 3, then runs the start-up: 0 afterwards means the count was restarted, 3 that
            // it was kept because the day is the same.
            GameEntryBase.Setting.SetInt(Constant.DataKey.BattleFailGiftTimes, 3);
            new LocalDataDao().InitData();
            return GameEntryBase.Setting.GetInt(Constant.DataKey.BattleFailGiftTimes);
        }
    }

    [Fact]
    public void Texts_of_times_and_prices()
    {
        // 3725 s is 1 h 2 min 5 s; FormatTime1 leaves the hour out.
        Assert.Equal(("01:02:05", "25:00:00", "02:05"), (Tool.FormatTime(3725), Tool.FormatTime(90000), Tool.FormatTime1(3725)));
        // 20 hours after the Unix epoch reads as 4 o'clock the next day, eight hours ahead of UTC.
        Assert.Equal("01月02日04时", Tool.FormatTime2(20 * 3600));
        Assert.Equal(["免费", "￥6", "6钻石", ""], Enumerable.Range(0, 4).Select(type => Tool.GetCostStr(type, 6)));
        Assert.Equal(1, Tool.MillisecondSeconds(1999));
    }

    [Fact]
    public void Table_cells_hold_line_breaks_and_lists_of_lists()
    {
        // Each small n becomes a line break, while the capital N and the backslash stay.
        Assert.Equal("aN\n\\\n", StringUtils.ConvertPlaceholderN(@"aNn\n"));
        // The empty part between the two bars becomes null, not an empty list.
        Assert.Equal([[1, 2], null, [3]], StringUtils.GetInterleavedArray<int>("1&2||3", '|', '&'));
        Assert.Null(StringUtils.GetInterleavedArray<int>("", '|', '&'));
    }

    [Fact]
    public void A_weighted_draw_reaches_exactly_the_indexes_that_have_weight()
    {
        Assert.Equal([1, 3], Outcomes(() => Tool.Random([0, 1, 0, 1, 0])));
        Assert.Equal([1, 2], Outcomes(() => Tool.Random([0f, 0.5f, 0.25f])));
        // Without any weight the last index is drawn, and an empty list gives 0.
        Assert.Equal([2], Outcomes(() => Tool.Random([0, 0, 0])));
        Assert.Equal([0], Outcomes(() => Tool.Random(Array.Empty<int>())));

        static int[] Outcomes(Func<int> draw) => [.. Enumerable.Range(0, 200).Select(_ => draw()).Distinct().Order()];
    }

    [Fact]
    public void A_sample_takes_no_position_twice()
    {
        using var log = new LogWatch();

        // Drawing all five must return each value once, so sorting restores the full set.
        Assert.Equal([1, 2, 3, 4, 5], Tool.MyRandom([5, 4, 3, 2, 1], 5)!.Order());
        Assert.Equal(3, Tool.SameProbability1(4)!.Distinct().Count());
        Assert.Null(Tool.MyRandom([1, 2], 3));
        Assert.Equal(["[Tavoro] 要取的个数大于数组长度！"], log.Lines);
    }
}
