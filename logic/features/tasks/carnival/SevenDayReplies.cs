namespace Tavoro.Hotfix;

/// <summary>The answer to the claim of the carnival's task <see cref="mId"/>.</summary>
public sealed class GetTaskReward : NetValue
{
    public int mValue = NetValue.Refused;
    public int mId;
    public int mScore;
    public ItemTaskEventInfo? mSevenDayTaskData;
}

/// <summary>The answer to the claim of a box of the carnival.</summary>
public sealed class GetBoxReward : NetValue
{
    public int mValue = NetValue.Refused;
    public int mOpen;
    public int mScore;
    public SevenDayScoreRewardData? mSevenDayBoxData;
}

/// <summary>The answer to the purchase of a day's gift bag.</summary>
public sealed class BuyGiftBag : NetValue
{
    public int mValue = NetValue.Refused;
    public int mScore;
    public SevenCurrDayGiftBag? mGiftBag;
}
