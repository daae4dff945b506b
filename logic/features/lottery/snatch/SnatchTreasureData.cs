namespace Tavoro.Hotfix;

/// <summary>The page of the treasure snatch. Times are milliseconds since 1970.</summary>
public sealed class SnatchTreasureData
{
    /// <summary>With this <see cref="mFreeNumber"/>, the next draw wins a best prize.</summary>
    public const int FullProgress = 300;

    /// <summary>The places of the prices in <see cref="mPayDamiondsList"/>.</summary>
    public const int OnePrice = 0, ReshufflePrice = 1, TenPrice = 2;

    public long mStartTime;

    /// <summary>When the board is dealt anew.</summary>
    public long mFinishTime;

    public SnatchTreasureRefreshData mSnatchTreasureRefreshData = new();

    /// <summary>The progress towards the sure prize.</summary>
    public int mFreeNumber;

    public List<int> mPayDamiondsList = [];

    /// <summary>The tickets that the player holds.</summary>
    public int mPropNumber;

    /// <summary>The draws that adverts still pay today.</summary>
    public int mAdvertTimes;

    /// <summary>The slots whose prize is gone.</summary>
    public List<int> mNotSelectPos = [];

    /// <summary>The place of the price of one draw, or of ten.</summary>
    public static int PriceOfDraws(int draws) => draws == 1 ? OnePrice : TenPrice;
}

/// <summary>The board of the treasure snatch.</summary>
public sealed class SnatchTreasureRefreshData : NetValue
{
    /// <summary>The <c>mValue</c> of a best prize.</summary>
    public const int Best = 1;

    /// <summary>The prizes; the <c>mId</c> of each is its slot, not an article.</summary>
    public List<RewardData> mSnatchTreasureItemDataList = [];
}

/// <summary>The answer to a draw at the treasure snatch.</summary>
public sealed class SnatchTreasureAwardData
{
    /// <summary>Below 0 it was refused.</summary>
    public int mValue;

    public int mFreeNumber;

    /// <summary>The slots won, in the order of the draws.</summary>
    public List<int> mAwardList = [];

    public int mPropNumber;
    public int mAdvertTimes;
    public List<MallRspData> mReward = [];
}
