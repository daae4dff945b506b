namespace Tavoro.Hotfix;

/// <summary>The sky tree as the server sees it just now.</summary>
public sealed class SkyTreeData
{
    /// <summary>The milliseconds for which it has gathered.</summary>
    public long mOfflineDuration;

    /// <summary>What hangs on it; goods that are not ripe yet have a count of 0.</summary>
    public List<RewardData> mReward = [];

    public bool mAllowGet;
    public List<SkyTreeProfitItemData> mSkyTreeProfitItemList = [];
    public List<SkyTreeItemData> SkyTreeItemList = [];
}

/// <summary>A node of the tree.</summary>
public sealed class SkyTreeItemData
{
    public int mId;
    public bool mUnlock;

    /// <summary>0 while it is locked.</summary>
    public int mGrade;

    /// <summary>Its next step is allowed now, given the diamonds.</summary>
    public bool mUpgrade;

    /// <summary>It yields: of the three branches only one does.</summary>
    public bool mSelect;
}

/// <summary>What the tree yields of some goods in an hour, and the percent of bonus that this includes.</summary>
public sealed record SkyTreeProfitItemData(int mId, float mBasicIncome, int mAdditiveEffect);

/// <summary>Answers the unlock or the upgrade of a node; <paramref name="mValue"/> is 1 for a success and -1 for a failure.</summary>
public sealed record ChangeRewardState(int mId, int mValue, int mGrade);

/// <summary>Answers a switch of branches likewise. Either way, <paramref name="mId"/> is the branch that is chosen now.</summary>
public sealed record ChangeSelectReward(int mValue, int mId);
