/*
 * Pins the texts that TimeUtils, CountdownFormat and Countdown make of a moment in time. The
 * constructor sets the net time to Now, and In turns an offset in seconds into a millisecond
 * timestamp, so an expected text follows from the offset alone. The countdown test also lets
 * staged time run, to see when Expired is called.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class TimeTextTests : IDisposable
{
    const long Now = 1_800_000_000;
    /// <summary>
    /// 93,784 seconds, with a different number in each unit, so that swapped units show: 1 day, 2
    /// hours, 3 minutes and 4 seconds, or 26:03:04 on a clock without days.
    /// </summary>
    const int Hour = 3600, Day = 24 * Hour, Long = Day + 2 * Hour + 3 * 60 + 4;

    readonly StagedLogic staged = new();

    public TimeTextTests()
    {
        GMTimeUtils.CheckNowTime();
        GMTimeUtils.SetNetTime(Now);
    }

    public void Dispose() => staged.Dispose();

    [Theory]
    [InlineData(-90, "0秒", "1秒")]
    [InlineData(59, "59秒", "59秒")]
    [InlineData(60, "1分钟", "1分钟")]
    [InlineData(Hour - 1, "59分钟", "59分钟")]
    [InlineData(Hour, "1小时", "1小时")]
    [InlineData(25 * Hour, "1天", "25小时")]
    [InlineData(7 * Day, "7天前", "168小时")]
    public void A_distance_in_time_is_told_in_its_largest_unit(int seconds, string ago, string ahead)
    {
        // TimeSpans looks back and TimeSpansRank ahead, hence the opposite signs. At -90 both get
        // a moment on the wrong side, and stop at 0 and 1 seconds.
        Assert.Equal(ago, TimeUtils.TimeSpans(In(-seconds)));
        Assert.Equal($"（下次更新 {ahead}后）", TimeUtils.TimeSpansRank(In(seconds)));
    }

    [Theory]
    [InlineData(CountdownStyle.Words, Day, "1天 00小时00分00秒")]
    [InlineData(CountdownStyle.TightWords, Long, "1天02小时03分04秒")]
    [InlineData(CountdownStyle.UnpaddedWords, Hour + 4, "1小时0分4秒")]
    [InlineData(CountdownStyle.Clock, Long, "26:03:04")]
    [InlineData(CountdownStyle.Clock, -5, "00:00:00")]
    [InlineData(CountdownStyle.DaysAndClock, Long, "1天 02:03:04")]
    [InlineData(CountdownStyle.DaysToMinutes, Long, "1天：2时：3分")]
    public void Each_style_spells_the_time_left_its_own_way(CountdownStyle style, int seconds, string expected) =>
        Assert.Equal(expected, new CountdownFormat(style, Ended: null).Until(In(seconds)));

    [Fact]
    public void A_countdown_asks_at_its_end_and_then_every_ten_seconds_even_if_each_answer_brings_the_same_end()
    {
        var (text, asked) = (new Node("Time", Stage.Root).Add<Text>(), 0);
        var countdown = new Countdown(text, new(Frame: "剩余{0}"));
        countdown.Expired = () =>
        {
            asked++;
            // In counts from the constant Now, so this answer is an end that has already passed.
            countdown.Until(In(5));
        };

        countdown.Until(In(5));
        staged.Wait(1.5);
        Assert.Equal(("剩余03秒", 0), (text.Value, asked));
        // 15.5 seconds have gone by now: it asked at 5 and again at 15.
        staged.Wait(14);
        Assert.Equal(("剩余正在获取活动时间", 2), (text.Value, asked));

        text.Node.Active = false;
        staged.Wait(30);
        Assert.Equal(2, asked);
    }

    static long In(int seconds) => (Now + seconds) * 1000;
}
