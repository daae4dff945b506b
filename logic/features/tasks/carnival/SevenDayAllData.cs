namespace Tavoro.Hotfix;

/// <summary>The whole carnival; one without days or without boxes is over.</summary>
public sealed class SevenDayAllData
{
    public int mScore;
    public int mOpen;

    /// <summary>The score of a full bar.</summary>
    public int mTargetScore;

    /// <summary>In milliseconds since 1970, like <see cref="mEndTimestamp"/>.</summary>
    public long mStartTimestamp;

    public long mEndTimestamp;
    public List<SevenDayScoreRewardData> mSevenBoxList = [];
    public List<SevenDayTargetData> mSevenDayTargetDataList = [];

    /// <summary>The first id above 0 is the museum's set that the tip presents.</summary>
    public List<int> mMuseumListId = [];
}

/// <summary>One day of the carnival.</summary>
public sealed class SevenDayTargetData
{
    /// <summary>The <see cref="ItemTaskEventInfo.mTaskStatus"/> of a task that takes no more progress.</summary>
    public const int ClosedTask = 1;

    /// <summary>From 1.</summary>
    public int mId;

    /// <summary>1 once the day has come.</summary>
    public int mIsOpen;

    public SevenCurrDayGiftBag mSevenCurrDayGiftBag = new();
    public List<ItemTaskEventInfo> mSevenDayTaskDataList = [];

    public bool IsOpen => mIsOpen == 1;

    /// <summary>The feature of its tab and of its red dot.</summary>
    public EnumSystemId SystemId => EnumSystemId.SevenDay + mId;

    /// <summary>Whether a task on this event can be done only on its own day.</summary>
    public static bool EndsWithItsDay(int eventId) => eventId is TaskEvent.YuanPaid or TaskEvent.SignIns;
}

/// <summary>A box that the score opens.</summary>
public sealed class SevenDayScoreRewardData : ClaimableData
{
    public int mTarget;
    public string? mReward;
}

/// <summary>The gift bag of a day.</summary>
public sealed class SevenCurrDayGiftBag
{
    public int mId;

    /// <summary>In diamonds, like <see cref="mOriginalPrice"/>.</summary>
    public int mPrice;

    public int mOriginalPrice;

    /// <summary>It has been bought.</summary>
    public bool mIsReward;

    public string? mReward;
}
