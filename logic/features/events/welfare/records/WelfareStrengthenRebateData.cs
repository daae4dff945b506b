namespace Tavoro.Hotfix;

/// <summary>The strengthening rebate.</summary>
public sealed class WelfareStrengthenRebateData
{
    public bool mIsOpen;

    /// <summary>In yuan.</summary>
    public float mPrice;

    public int mBuyId;
    public bool mIsBuy;

    /// <summary>In milliseconds since 1970.</summary>
    public long mFinishTimer;

    public List<WelfareStrengthenRebateInfo> mWelfareStrengthenRebateInfoList = [];
}

/// <summary>A tier of the strengthening rebate.</summary>
public sealed class WelfareStrengthenRebateInfo
{
    /// <summary>A row of the table ActivityWelfareRebateInfo.</summary>
    public int mId;

    public ClaimState mIsReward;
    public int mTargetNum;
    public int mCurrNum;
    public string mReward = "";
}
