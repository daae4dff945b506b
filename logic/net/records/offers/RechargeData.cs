namespace Tavoro.Hotfix;

/// <summary>The ladder of one activity that rewards recharges. Times are milliseconds since 1970.</summary>
public sealed class RechargeData
{
    /// <summary>The id of the activity.</summary>
    public int mType;

    /// <summary>Which festival it belongs to; 0 for none.</summary>
    public int mFestivalType;

    public long mStartTime;
    public long mFinishTime;
    public string mContent = "";
    public List<RechargeItemData> mRechargeItemDataList = [];
}

/// <summary>One tier of a ladder; its id is unique over all ladders.</summary>
public sealed class RechargeItemData
{
    /// <summary>As <see cref="mState"/>; any value but 0 means the same.</summary>
    public const int Claimed = 2;

    public int mId;
    public string mTitle = "";
    public int mTargetNumber;
    public int mAccomplishNumber;
    public int mState;
    public List<RewardData> mAward = [];

    public ClaimState State => ClaimState.Of(mState != 0, mAccomplishNumber >= mTargetNumber);
}

/// <summary>The answer to the claim of a tier.</summary>
public sealed class RechargeGetAward : NetValue
{
    /// <summary>Or <see cref="NetValue.Refused"/>.</summary>
    public int mValue;

    public int mId;
}

/// <summary>A tier as its row is given it.</summary>
public sealed record RechargeItemInfo(int ActivityId, RechargeItemData Data);
