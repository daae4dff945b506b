namespace Tavoro.Hotfix;

/// <summary>The blessing of the day. Each of its entries is a property's id with the value as the text of a big number.</summary>
public sealed class DailyBuffInfo : NetValue
{
    /// <summary>The values of <see cref="mType"/>.</summary>
    public const int Weekday = 0, Festival = 1;

    public int mType;

    /// <summary>When it ends, in milliseconds since 1970; 0 leaves that to the calendar.</summary>
    public long mEndTime;

    public string mTitle = "";
    public List<NetKeyValue<int, string>> mValue = [];

    /// <summary>The blessings of Monday to Friday, and of the weekend.</summary>
    public List<List<NetKeyValue<int, string>>> mList = [];

    /// <summary>A day's place in <see cref="mList"/>.</summary>
    public static int GetBuffIndex(DayOfWeek day) => day == DayOfWeek.Sunday ? GetBuffIndex(DayOfWeek.Saturday) : day - DayOfWeek.Monday;
}
