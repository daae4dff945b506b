namespace Tavoro.Hotfix;

/// <summary>How a time left is spelt. The styles in words begin with the largest unit that is not 0.</summary>
public enum CountdownStyle
{
    /// <summary>1天 02小时03分04秒</summary>
    Words,

    /// <summary>1天02小时03分04秒</summary>
    TightWords,

    /// <summary>1天2小时3分4秒</summary>
    UnpaddedWords,

    /// <summary>26:03:04</summary>
    Clock,

    /// <summary>1天 02:03:04, and without a whole day 02:03:04</summary>
    DaysAndClock,

    /// <summary>1天：2时：3分</summary>
    DaysToMinutes,

    /// <summary>93784秒</summary>
    Seconds,

    /// <summary>63:04</summary>
    MinutesAndSeconds,
}

/// <summary>The text of a count-down.</summary>
/// <param name="Ended">What stands in place of the time once less than a second is left; with null the time stays at 0.</param>
/// <param name="Frame">The words around the time, which stands at {0}.</param>
/// <param name="Over">What then stands in place of the whole text, frame and all.</param>
public sealed record CountdownFormat(
    CountdownStyle Style = CountdownStyle.Words, string? Ended = CountdownFormat.Fetching, string Frame = "{0}", string? Over = null)
{
    /// <summary>The texts with which count-downs end.</summary>
    public const string Fetching = "正在获取活动时间", ClaimSoon = "当前活动已结束，请尽快领取奖励", AllZero = "00天00小时00分00秒";

    /// <summary>The format of most activities.</summary>
    public static CountdownFormat Default { get; } = new();

    /// <summary>Hours, minutes and seconds, down to 00:00:00.</summary>
    public static CountdownFormat Clock { get; } = new(CountdownStyle.Clock, Ended: null);

    /// <summary>For what the server ends a moment after its time: the last second stays.</summary>
    public static CountdownFormat DownToOne { get; } = new(CountdownStyle.TightWords, Ended: "01秒");

    /// <summary>The whole seconds from the server's present to a moment in milliseconds since 1970; 0 for one that has passed.</summary>
    public static int SecondsUntil(long finish) =>
        Math.Max(0, int.CreateSaturating((GMTimeUtils.GetDateTimeM(finish) - GMTimeUtils.CurrentNetTime).TotalSeconds));

    /// <summary>The text for the time left until a moment in milliseconds since 1970.</summary>
    public string Until(long finish) => Of(SecondsUntil(finish));

    /// <summary>The text for so many seconds left.</summary>
    public string Of(int seconds) => seconds < 1 && Over != null
        ? Over
        : string.Format(Frame, seconds < 1 && Ended != null ? Ended : Spell(Math.Max(seconds, 0)));

    string Spell(int seconds) => (Style, TimeSpan.FromSeconds(seconds)) switch
    {
        (CountdownStyle.Words, var left) => StringUtils.InWords(left, " ", "D2"),
        (CountdownStyle.TightWords, var left) => StringUtils.InWords(left, "", "D2"),
        (CountdownStyle.UnpaddedWords, var left) => StringUtils.InWords(left, "", "D"),
        (CountdownStyle.DaysToMinutes, var left) => $"{left.Days}天：{left.Hours}时：{left.Minutes}分",
        (CountdownStyle.Seconds, _) => $"{seconds}秒",
        (CountdownStyle.MinutesAndSeconds, var left) => $"{(int)left.TotalMinutes:D2}:{left.Seconds:D2}",
        (CountdownStyle.DaysAndClock, _) => StringUtils.GetDayAndHourAndMinAndSec(seconds),
        _ => StringUtils.GetHourAndMinAndSec(seconds),
    };
}
