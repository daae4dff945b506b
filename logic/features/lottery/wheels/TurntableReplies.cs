namespace Tavoro.Hotfix;

/// <summary>The answer to a draw at a wheel.</summary>
public sealed class TurntableLottery
{
    /// <summary>The <see cref="mValue"/> of a success.</summary>
    public const int Drawn = 1;

    public int mValue;

    /// <summary>The number of draws.</summary>
    public int mLotteryTime;

    /// <summary>The cell of each draw, as that draw has left it.</summary>
    public List<TurntableRewardData> mRewardList = [];
}

/// <summary>The answer to the wish for a new ring.</summary>
public sealed class TurntableRefreshData
{
    /// <summary>The <see cref="mValue"/> of a success.</summary>
    public const int Done = 1;

    public int mValue;
    public List<TurntableRewardData> mTurntableRewardList = [];
}

/// <summary>The offers of a wheel's exchange.</summary>
public sealed class TurntableShopData
{
    public List<ExchangeItemData> mExchangeItemDataList = [];
}

/// <summary>Draws of all players at a wheel, the oldest first.</summary>
public sealed class TurntableLotteryRecordData
{
    /// <summary>So many are kept.</summary>
    public const int MostLines = 20;

    public List<TurntableLotteryRecord> mTurntableLotteryRecordList = [];
}

/// <summary>One draw at a wheel.</summary>
public sealed class TurntableLotteryRecord
{
    public string mName = "";
    public MallRspData mMallRspData = new();

    /// <summary>Milliseconds since 1970.</summary>
    public long mLotteryTimer;
}
