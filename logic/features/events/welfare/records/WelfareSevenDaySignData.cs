namespace Tavoro.Hotfix;

/// <summary>A sign-in of seven days: the first days of a role, or those of the merge celebration.</summary>
public sealed class WelfareSevenDaySignData
{
    /// <summary>A status of <see cref="ActivityItemData"/>.</summary>
    public int mIsOpen;

    public int mIsShowTipForm;

    public List<WelfareSevenDaySignItemData> mWelfareSevenDaySignItemDataList = [];

    /// <summary>The day with this id, or null.</summary>
    public WelfareSevenDaySignItemData? Find(int id) => mWelfareSevenDaySignItemDataList.Find(day => day.mId == id);
}

/// <summary>One of the seven days.</summary>
public sealed class WelfareSevenDaySignItemData
{
    const int DayRadix = 1000;
    const string Numerals = "一二三四五六七";

    /// <summary>Its last three digits are the day.</summary>
    public int mId;

    public string mReward = "";
    public ClaimState mIsReward;

    public string Title => mId % DayRadix is >= 1 and var day && day <= Numerals.Length ? $"第{Numerals[day - 1]}天" : "";
}
