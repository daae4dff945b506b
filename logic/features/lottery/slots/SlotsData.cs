namespace Tavoro.Hotfix;

/// <summary>The page of the slot machine. Times are milliseconds since 1970.</summary>
public sealed class SlotsData
{
    public long mStartTime;
    public long mFinishTime;

    /// <summary>The single draw, then the ten draws.</summary>
    public List<SlotsLotteryData> mSlotsLotteryDataList = [];

    /// <summary>The tickets that the player holds.</summary>
    public int mLotteryTime;

    /// <summary>Who last won a first prize.</summary>
    public string? mLastLotteryName;
}

/// <summary>What a draw button offers.</summary>
public sealed class SlotsLotteryData
{
    public int mId;
    public string? mContent;

    /// <summary>The number of draws.</summary>
    public int mLotteryNum;

    /// <summary>The tickets that they take.</summary>
    public int mConsumeNum;

    /// <summary>Chooses the icon of the price: 0 or 1 diamonds, 2 gold, any other money.</summary>
    public int mPriceType;

    /// <summary>The diamonds that they take when the tickets are too few.</summary>
    public int mPrice;
}
