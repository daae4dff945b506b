namespace Tavoro.Hotfix;

/// <summary>A season of the reward pass. Times are milliseconds since 1970.</summary>
public sealed class RewardFormData
{
    /// <summary>In so many last days of a season, the owner of the advanced pass can buy the points that are missing.</summary>
    public const int TopUpDays = 3;

    /// <summary>1 once the advanced pass has been bought.</summary>
    public int mLock;

    /// <summary>Of the advanced pass, in yuan.</summary>
    public int mPrice;

    public long mStartTime;
    public long mEndTime;

    /// <summary>The points so far.</summary>
    public int mExp;

    public List<RewardTaskData> mRewardItemDataList = [];
    public int mBuyId;
    public int mMaxExp;

    public bool IsAdvanced => mLock != 0;
}

/// <summary>A tier of the pass: one reward for everybody, and more for the owners of the advanced pass.</summary>
public sealed class RewardTaskData
{
    public int mId;

    /// <summary>The points that reach it.</summary>
    public int mActive;

    public RewardData? mRewardItemInfo;
    public List<RewardData> mRewardItemInfoList = [];
    public PassTierState mAllowGetReward;
}

/// <summary>How a tier of the pass stands.</summary>
public enum PassTierState { Ahead, Reached, AdvancedOwed, Claimed }

/// <summary>The answer to the claim of a tier.</summary>
/// <param name="mValue">Or <see cref="NetValue.Refused"/>.</param>
public sealed record RewardGetAwardData(int mValue, int mId);
