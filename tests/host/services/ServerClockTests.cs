/*
 * Checks the clock that follows the server's time, its dates in UTC+8, the turn of the day and the
 * countdowns. Synchronise sets the clock to a known second, and the simulated device then lets
 * time pass without real waiting.
 */
namespace Tavoro.Tests;

public sealed class ServerClockTests : IDisposable
{
    // Wednesday, 2023-11-15 06:13:20 in UTC+8; still the 14th in UTC.
    const long Morning = 1_700_000_000;
    /// <summary>
    /// 06:13:20 is 22,400 s into the day, and 86,400 - 22,400 = 64,000, so this is the first second
    /// of Thursday the 16th in UTC+8.
    /// </summary>
    const long Midnight = Morning + 64_000;

    readonly BareServices host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void It_runs_from_the_servers_time_in_real_time_and_stays_exact_for_weeks()
    {
        host.Device.Wait(3);
        Synchronise(Morning);
        Time.Speed = 0;
        host.Device.Sleep(TimeSpan.FromDays(20));
        host.Device.Step();

        // Twenty days of sleep plus the one frame of Step, 25 ms, although the game's speed is
        // zero.
        Assert.Equal("2023-12-05 06:13:20 025", GMTimeUtils.CurrentTime(showMillis: true));
        Assert.Equal(TimeSpan.FromDays(20).TotalMilliseconds + 25, GMTimeUtils.GetTimeSpan(Morning * 1000d));
        Assert.Equal("20.00:00:00.0250000", GMTimeUtils.GetDataTimeSpan("2023-11-15 06:13:20 000"));
    }

    [Fact]
    public void Dates_are_those_of_utc_plus_eight()
    {
        Assert.Equal("2023-11-15 06:13:20", GMTimeUtils.GetFormatTime(Morning * 1000 + 123, isMillisecond: true));
        Assert.Equal("2023-11-15 06:13:20 123", GMTimeUtils.CurrentTime(Morning * 1000 + 123, showMillis: true));
        Assert.Equal("2023.11.5", GMTimeUtils.GetShowTime(Morning - 10 * 86_400, 1));
        Assert.Equal(new DateTime(1970, 1, 1, 8, 0, 0), GMTimeUtils.GetConvertIntDateTime("no date"));
    }

    [Fact]
    public void The_day_turns_once_at_midnight_and_its_stamp_outlives_a_restart()
    {
        Synchronise(Midnight - 1);
        // With setDayTime false the question leaves no stamp, so the next call still sees a new
        // day.
        Assert.True(GMTimeUtils.IsNewDay(setDayTime: false) && GMTimeUtils.IsFirstDay());
        Assert.True(GMTimeUtils.IsNewDay(setDayTime: true));

        host.Restart();
        Assert.False(GMTimeUtils.IsNetTime);
        // The restart loses the server's time but not the stamp, so the clock must be set again
        // before the day is compared.
        Synchronise(Midnight - 1);
        Assert.False(GMTimeUtils.IsNewDay(setDayTime: true));

        host.Device.Wait(1);
        Assert.True(GMTimeUtils.IsNewDay(setDayTime: true));
        Assert.False(GMTimeUtils.IsNewDay(setDayTime: true));
    }

    /// <summary>
    /// From Wednesday 23:59:59, period 1 ends in one second, period 2 after four more days, at the
    /// start of Monday, and period 3 at the start of December, 15 days or 360 hours later.
    /// </summary>
    [Theory]
    [InlineData(1, true, "00:00:01")]
    [InlineData(2, true, "4天 00:00:01")]
    [InlineData(3, false, "360:00:01")]
    public void Countdowns_end_at_midnight(int period, bool showDay, string text)
    {
        Synchronise(Midnight - 1);

        Assert.Equal(text, StringUtils.GetSurplusTime(period, showDay));
        Assert.Equal("", StringUtils.GetSurplusTime(Midnight * 1000 - 1, showDay));
    }

    static void Synchronise(long seconds)
    {
        GMTimeUtils.CheckNowTime();
        GMTimeUtils.SetNetTime(seconds);
    }
}
