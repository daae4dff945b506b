namespace Tavoro.Hotfix;

/// <summary>The diamond rebate.</summary>
public sealed class WelfareDiamondsData
{
    public int mId;
    public bool mIsOpen;
    public float mPrice;
    public int mBuyId;
    public bool mIsBuy;

    /// <summary>In milliseconds since 1970.</summary>
    public long mFinishTime;

    public List<WelfareDiamondItemData> mWelfareDiamondItemDataList = [];
}

/// <summary>A tier of the diamond rebate; its target is a map level.</summary>
public sealed class WelfareDiamondItemData : WelfareTier
{
    public int mNum;
}
