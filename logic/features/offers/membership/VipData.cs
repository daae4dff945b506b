namespace Tavoro.Hotfix;

/// <summary>All of a player's membership.</summary>
public sealed class VipData
{
    /// <summary>0 for none.</summary>
    public int mGrade;

    /// <summary>The points gathered since the grade was reached.</summary>
    public int mCurrPoint;

    /// <summary>The points for a yuan.</summary>
    public float mPointExchange;

    public List<VipGiftBagData> mVipGiftBagDataList = [];

    /// <summary>From grade 1 on.</summary>
    public List<VipGradeData> mVipGradeDataList = [];

    /// <summary>The free present of every day.</summary>
    public List<RewardData> mEveryDayReward = [];

    /// <summary>Today's present is still to be claimed.</summary>
    public bool mIsEveryDayReward;

    public long mLastRefreshDataTimer;
}

/// <summary>One grade, as it stands for a player.</summary>
public sealed class VipGradeData
{
    /// <summary>As <see cref="mIsBoxReward"/>; with any other value the box cannot be claimed yet.</summary>
    public const int Claimable = 1, Claimed = 2;

    public int mId;
    public int mIsBoxReward;

    /// <summary>The pack that is shown beside the grade.</summary>
    public int mGiftBagId;

    /// <summary>All of its bonuses: those of lower grades don't add to them.</summary>
    public List<VIPPropertyData> mProperty = [];
}

/// <summary>A bonus of a grade: a property, and its value as the text of a big number.</summary>
public sealed record VIPPropertyData(int pid, string values)
{
    public BigNum GetValues() => new(values);
}

/// <summary>A pack of the members' shop, as it stands for a player.</summary>
public sealed class VipGiftBagData
{
    /// <summary>As <see cref="mLimitType"/>; any other limit is weekly.</summary>
    public const int Daily = 1;

    /// <summary>Its row of VipStoreInfo.</summary>
    public int mId;

    /// <summary>The goods to order, for a pack that costs real money.</summary>
    public int mBuyId;

    /// <summary>The purchases left in this period, and those of a whole one.</summary>
    public int mLimitNum, mTotalBuyCnt;

    public int mLimitType;
}

/// <summary>The answer to the claim of a grade's box.</summary>
public sealed record GetBoxData(int mValue, int mGrade, int mStatus);

/// <summary>The answer to the purchase of a pack for diamonds or gold.</summary>
public sealed record BuyGiftBagData(int mValue, int mId, VipGiftBagData? mVipGiftBagData);
