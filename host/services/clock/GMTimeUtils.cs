using System.Globalization;

namespace Tavoro;

/// <summary>
/// The client's one clock: the server's time as told at login, advanced by the engine's real time, so that the device's
/// clock cannot move it. Numbers are Unix time; dates are wall-clock times of UTC+8, whatever the device's zone.
/// </summary>
public static class GMTimeUtils
{
    const string SecondsFormat = "yyyy-MM-dd HH:mm:ss";
    const string MillisFormat = "yyyy-MM-dd HH:mm:ss fff";
    const string DayStampKey = "DayTime";
    const int DottedDate = 1;

    static readonly DateTime mBeiJingTime = new(1970, 1, 1, 8, 0, 0);

    // The device's and the server's time at the anchor, in ticks since 1970.
    static long mStartTime;
    static long mNetTime;
    static double m_CheckTimeSinceStart;

    static GMTimeUtils() => CheckNowTime();

    /// <summary>Whether the server's time is in force; before the login it is the device's.</summary>
    public static bool IsNetTime { get; private set; }

    public static DateTime CurrentNetTime => mBeiJingTime.AddTicks(CurrentTicks);

    static long CurrentTicks =>
        (IsNetTime ? mNetTime : mStartTime) + (long)Math.Round((Time.Real - m_CheckTimeSinceStart) * TimeSpan.TicksPerSecond);

    /// <summary>Anchors the clock at this moment and returns it to the device's time.</summary>
    public static void CheckNowTime()
    {
        IsNetTime = false;
        mStartTime = (Time.UtcNow - DateTime.UnixEpoch).Ticks;
        m_CheckTimeSinceStart = Time.Real;
    }

    /// <summary>Takes the server's time, in seconds, as the time of the anchor: call <see cref="CheckNowTime"/> right before.</summary>
    public static void SetNetTime(long netTime)
    {
        mNetTime = netTime * TimeSpan.TicksPerSecond;
        IsNetTime = true;
    }

    public static long CurrentTimeMillis() => CurrentTicks / TimeSpan.TicksPerMillisecond;

    public static DateTime GetDateTime(long seconds) => mBeiJingTime.AddSeconds(seconds);

    public static DateTime GetDateTime(string seconds) => GetDateTime(long.Parse(seconds));

    /// <summary>The date of a time in milliseconds, cut to whole seconds.</summary>
    public static DateTime GetDateTimeM(long millis) => GetDateTime(millis / TimeSpan.MillisecondsPerSecond);

    /// <inheritdoc cref="GetDateTimeM(long)"/>
    public static DateTime GetDateTimeM(string millis) => GetDateTimeM(long.Parse(millis));

    public static DateTime MillisToDateTime(long millis) => mBeiJingTime.AddMilliseconds(millis);

    /// <summary>The reverse of <see cref="MillisToDateTime"/>.</summary>
    public static long DateTimeToMillis(DateTime time) => (time - mBeiJingTime).Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>A written date, cut to whole seconds; the start of 1970 for a text that is no date.</summary>
    public static DateTime GetConvertIntDateTime(string? dateTimeStr) => DateTime.TryParse(dateTimeStr, out var parsed)
        ? GetDateTime((parsed - mBeiJingTime).Ticks / TimeSpan.TicksPerSecond)
        : mBeiJingTime;

    public static bool IsSameDay(DateTime time1, DateTime time2) => time1.Date == time2.Date;

    public static bool IsToday(DateTime time) => IsSameDay(time, CurrentNetTime);

    /// <summary>Whether the stored day stamp is not of today; if so, <paramref name="setDayTime"/> renews it.</summary>
    public static bool IsNewDay(bool setDayTime)
    {
        if (IsToday(GetConvertIntDateTime(DayStamp()))) return false;

        if (setDayTime) SetDayTime();
        return true;
    }

    /// <summary>Stores the present as the day stamp.</summary>
    public static void SetDayTime() => GMDictionaryData.Instance.SetValue(DayStampKey, CurrentTime(showMillis: false));

    /// <summary>Whether no day stamp has ever been stored.</summary>
    public static bool IsFirstDay() => DayStamp().IsNullOrEmpty();

    /// <summary>Milliseconds since a time in milliseconds.</summary>
    public static double GetTimeSpan(double millis) => CurrentTimeMillis() - millis;

    /// <summary>Milliseconds since a time that was written with its milliseconds.</summary>
    public static double GetTimeSpan(string dateTimeStr) => Since(dateTimeStr).TotalMilliseconds;

    /// <summary>The span since a time that was written with its milliseconds, as "d.hh:mm:ss.fffffff".</summary>
    public static string GetDataTimeSpan(string dateTimeStr) => Since(dateTimeStr).ToString();

    public static string CurrentTime(bool showMillis) => Format(CurrentNetTime, showMillis);

    public static string CurrentTime(long millis, bool showMillis) => Format(MillisToDateTime(millis), showMillis);

    public static string GetFormatTime(long time, bool isMillisecond) =>
        Format(isMillisecond ? GetDateTimeM(time) : GetDateTime(time), showMillis: false);

    /// <summary>For type 1 the day of a time in seconds, as "2023.11.5"; for any other the empty text.</summary>
    public static string GetShowTime(long dateTime, int type) => type == DottedDate ? GetDateTime(dateTime).ToString("yyyy.M.d") : "";

    /// <inheritdoc cref="GetShowTime(long, int)"/>
    public static string GetShowTime(string dateTimeStr, int type) => GetShowTime(long.Parse(dateTimeStr), type);

    static string DayStamp() => GMDictionaryData.Instance.GetValue(DayStampKey, "");

    static TimeSpan Since(string time) => CurrentNetTime - DateTime.ParseExact(time, MillisFormat, CultureInfo.InvariantCulture);

    static string Format(DateTime time, bool showMillis) => time.ToString(showMillis ? MillisFormat : SecondsFormat);
}
