using HostText = Tavoro.StringUtils;

namespace Tavoro.Hotfix;

/// <summary>Countdown texts, escapes in table texts and two-level lists. Durations are in seconds, and one below 0 counts as 0.</summary>
public static class StringUtils
{
    /// <inheritdoc cref="HostText.GetHourAndMinAndSec"/>
    public static string GetHourAndMinAndSec(int second) => HostText.GetHourAndMinAndSec(second);

    /// <inheritdoc cref="HostText.GetMinAndSec"/>
    public static string GetMinAndSec(int second) => HostText.GetMinAndSec(second);

    /// <summary>Such as 1天 01:01:01; without the days when there is no whole one.</summary>
    public static string GetDayAndHourAndMinAndSec(int second) =>
        second < TimeSpan.SecondsPerDay ? GetHourAndMinAndSec(second) : HostText.GetDayAndHourAndMinAndSec(second);

    /// <summary>Such as 01小时00分01秒: the largest unit that is not 0 and all below it; the empty text for no time at all.</summary>
    public static string GetDayAndHourAndMinAndSec1(int second) => second < 1 ? "" : InWords(TimeSpan.FromSeconds(second), "", "D2");

    /// <summary>A time from its largest unit on, with a text behind the days and a format for the other numbers.</summary>
    public static string InWords(TimeSpan left, string afterDays, string digits)
    {
        var text = $"{left.Seconds.ToString(digits)}秒";
        if (left.TotalMinutes >= 1) text = $"{left.Minutes.ToString(digits)}分{text}";
        if (left.TotalHours >= 1) text = $"{left.Hours.ToString(digits)}小时{text}";
        return left.Days >= 1 ? $"{left.Days}天{afterDays}{text}" : text;
    }

    /// <inheritdoc cref="HostText.GetSurplusTime(int, bool)"/>
    public static string GetSurplusTime(int type, bool showDay) => HostText.GetSurplusTime(type, showDay);

    /// <summary>The time left until an instant of the server's clock, in milliseconds since 1970; empty from its last second on.</summary>
    public static string GetSurplusTime(long endMillis, bool showDay)
    {
        var seconds = int.CreateSaturating((endMillis - GMTimeUtils.CurrentTimeMillis()) / TimeSpan.MillisecondsPerSecond);
        if (seconds < 1) return "";
        return showDay ? GetDayAndHourAndMinAndSec(seconds) : GetHourAndMinAndSec(seconds);
    }

    /// <inheritdoc cref="HostText.Wrap"/>
    public static string Wrap(string str) => HostText.Wrap(str);

    /// <inheritdoc cref="HostText.SpecialCharacters"/>
    public static string SpecialCharacters(string str) => HostText.SpecialCharacters(str);

    /// <summary>Breaks the line at every lower-case letter n, which some Chinese table texts use for that.</summary>
    public static string ConvertPlaceholderN(string msg) => msg.Replace('n', '\n');

    /// <inheritdoc cref="HostText.IsLegalName"/>
    public static bool IsLegalName(string input) => HostText.IsLegalName(input);

    /// <inheritdoc cref="HostText.GetNumbers"/>
    public static int GetNumbers(string eName) => HostText.GetNumbers(eName);

    /// <inheritdoc cref="HostText.GetLengthString"/>
    public static string GetLengthString(long length) => HostText.GetLengthString(length);

    /// <inheritdoc cref="HostText.CompareVersion"/>
    public static bool CompareVersion(string softVersion1, string softVersion2) => HostText.CompareVersion(softVersion1, softVersion2);

    /// <summary>The lists of a text that has two levels of separators; null stands for an empty text, on either level.</summary>
    public static T[]?[]? GetInterleavedArray<T>(string? str, char oneSeparator, char twoSeparator) where T : IParsable<T> =>
        HostText.GetArray<string>(str, oneSeparator)?.Select(piece => HostText.GetArray<T>(piece, twoSeparator)).ToArray();
}
