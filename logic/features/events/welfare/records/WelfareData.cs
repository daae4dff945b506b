namespace Tavoro.Hotfix;

/// <summary>The section of the login snapshot that <see cref="WelfareDao"/> keeps. Times are milliseconds since 1970.</summary>
public sealed class WelfareData
{
    public int mSigninCount;
    public long mLastSigninTime;
    public bool mSignined;

    /// <summary>How long the player has been online today.</summary>
    public int mOnlineSecond;

    public List<WelfareOnlineItemData> mWelfareOnlineItemDatas = [];

    /// <summary>Whether the stone rebate has been bought.</summary>
    public bool mStoneRebate;

    public int mStoneBuyId;
    public List<WelfareStoneItemData> mStoneRebateItemDatas = [];

    /// <summary>The chat number that the page of the codes shows.</summary>
    public long mQQAccount;

    public long mRefreshDataTime;
}

/// <summary>A reward that is reached and then claimed.</summary>
public abstract class WelfareTier : ClaimableData
{
    public int mTarget;
    public string mReward = "";
}

/// <summary>A gift for so many seconds online.</summary>
public sealed class WelfareOnlineItemData : WelfareTier;

/// <summary>A tier of the stone rebate; its target is a map level.</summary>
public sealed class WelfareStoneItemData : WelfareTier
{
    public int mEventId;
}

/// <summary>The server's count of today's seconds online.</summary>
public sealed record WelfareOnLineData(int mOnlineTime);
