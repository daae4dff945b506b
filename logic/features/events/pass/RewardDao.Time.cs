namespace Tavoro.Hotfix;

// The time that a season has left.
public sealed partial class RewardDao
{
    /// <summary>How the time left is written.</summary>
    public static CountdownFormat TimeFormat { get; } = new(Ended: CountdownFormat.AllZero);

    static DateTime LocalEpoch => DateTime.UnixEpoch.ToLocalTime();

    long EndTime => RewardFormData?.mEndTime ?? 0;

    /// <summary>Of the time between two moments in milliseconds: 0 its days, 1 hours, 2 minutes, 3 seconds. Never below 0.</summary>
    public static double GetResidueTime(long startTime, long endTime, int x) =>
        startTime >= endTime ? 0 : GetResidueTime(GMTimeUtils.GetDateTimeM(startTime), endTime, x);

    /// <summary>The same from a date, where it may be negative.</summary>
    public static double GetResidueTime(DateTime startTime, long endTime, int x)
    {
        var span = GMTimeUtils.GetDateTimeM(endTime) - startTime;
        return new[] { span.Days, span.Hours, span.Minutes, span.Seconds }.ElementAtOrDefault(x);
    }

    /// <summary>A time of this device in seconds since 1970.</summary>
    public static long GetTimeSpan(DateTime time) => (long)(time - LocalEpoch).TotalSeconds;

    /// <summary>The reverse of <see cref="GetTimeSpan"/>.</summary>
    public static DateTime TimeSpanToDateTime(long span) => LocalEpoch.AddSeconds(span);

    /// <summary>The days until the season ends, with their fraction; below 0 after that.</summary>
    public double GetDay() => (GMTimeUtils.MillisToDateTime(EndTime) - GMTimeUtils.CurrentNetTime).TotalDays;

    /// <summary>Whether the season is over.</summary>
    public bool StartRefresh() => GMTimeUtils.CurrentTimeMillis() >= EndTime;

    /// <summary>The time left, in words.</summary>
    public string GetRefreshCountDown() => TimeFormat.Until(EndTime);
}
