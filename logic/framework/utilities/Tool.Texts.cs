namespace Tavoro.Hotfix;

public static partial class Tool
{
    const int ReviewAreaId = 19999;

    /// <summary>Whether the player is on the server that stores use for their review, where some entries differ.</summary>
    public static bool IsReviewAreaId => NetData.AreaId == ReviewAreaId;

    /// <summary>A price by its kind: 0 is free, 1 real money, 2 diamonds; the empty text for any other.</summary>
    public static string GetCostStr(int type, int price) => type switch
    {
        0 => "免费",
        1 => $"￥{price}",
        2 => $"{price}钻石",
        _ => "",
    };

    /// <summary>Hours, minutes and seconds, such as 25:00:00.</summary>
    public static string FormatTime(int second) => $"{second / TimeSpan.SecondsPerHour:D2}:{FormatTime1(second)}";

    /// <summary>Minutes and seconds; whole hours are dropped.</summary>
    public static string FormatTime1(int second) => $"{second / 60 % 60:D2}:{second % 60:D2}";

    /// <summary>Month, day and hour on the server's wall clock, from seconds since 1970.</summary>
    public static string FormatTime2(long second) => $"{GMTimeUtils.GetDateTime(second):MM月dd日HH时}";

    /// <summary>The whole seconds in a count of milliseconds.</summary>
    public static float MillisecondSeconds(int millisecond) => millisecond / 1000;
}
