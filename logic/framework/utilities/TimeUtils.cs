namespace Tavoro;

/// <summary>Short texts for how far a moment, in milliseconds since 1970, lies from the server's present.</summary>
public static class TimeUtils
{
    const int DaysCounted = 7;

    /// <summary>How long ago something happened, in its largest unit.</summary>
    public static string TimeSpans(long time) => (-Until(time)) switch
    {
        { Days: >= DaysCounted } => $"{DaysCounted}天前",
        { Days: >= 1 } age => $"{age.Days}天",
        { Hours: >= 1 } age => $"{age.Hours}小时",
        { Minutes: >= 1 } age => $"{age.Minutes}分钟",
        var age => $"{Math.Max(age.Seconds, 0)}秒",
    };

    /// <summary>When a ranking is next brought up to date.</summary>
    public static string TimeSpansRank(long time) => Until(time) switch
    {
        { TotalHours: >= 1 } left => $"（下次更新 {(long)left.TotalHours}小时后）",
        { Minutes: >= 1 } left => $"（下次更新 {left.Minutes}分钟后）",
        var left => $"（下次更新 {Math.Max(left.Seconds, 1)}秒后）",
    };

    static TimeSpan Until(long time) => GMTimeUtils.GetDateTimeM(time) - GMTimeUtils.CurrentNetTime;
}
