namespace Tavoro.Hotfix;

/// <summary>The ranking events, and what their places bring.</summary>
public sealed class RushRankingData
{
    public List<RushRankingItemData> mRushRankingItemDatas = [];
    public List<RushRankingRewardInfo> mRushRankingRewardInfos = [];
}

/// <summary>One ranking event. Times are milliseconds since 1970.</summary>
public sealed class RushRankingItemData
{
    /// <summary>From the id of an event to that of its tab.</summary>
    const int ToSystemId = 31710;

    public int mId;
    public bool mIsOpen;
    public long mEndTimestamp;
    public long mRefreshTimestamp;
    public List<RankingData> mRankingDatas = [];
    public RankingData mMyRankingData = new();
    public string mTitle = "";

    /// <summary>What its page says of it.</summary>
    public string mContent1 = "";

    public string mContent2 = "";

    /// <summary>Its place among the tabs.</summary>
    public int mPos;

    public EnumSystemId SystemId => (EnumSystemId)(mId + ToSystemId);
}

/// <summary>A place in a ranking event.</summary>
public sealed class RankingData
{
    /// <summary>The rank; 0 for a player who has none.</summary>
    public int mSequence;

    public long mRoleId;
    public string mName = "";
    public int mNum;

    /// <summary>The head.</summary>
    public int mIconName;

    public int mMedal;
    public int mFrame;
}

/// <summary>What a range of places brings.</summary>
public sealed class RushRankingRewardInfo
{
    /// <summary>The first and the last rank, such as "4|10".</summary>
    public string mRankings = "";

    public string mReward = "";

    /// <summary>The id of the event.</summary>
    public int mType;

    public string mIcon = "";

    public bool Covers(int rank) =>
        Tavoro.StringUtils.GetArray<int>(mRankings, '|') is [var first, var last] && first <= rank && rank <= last;
}

/// <summary>Asks for an event.</summary>
/// <param name="mNumber">Counts the requests of a session; the first is answered with everything.</param>
public sealed record PushRushRankingItemData(int mId, int mNumber);

/// <summary>What a row shows: a place, the id of its event, and whether it is the row that is set apart for the player.</summary>
/// <param name="Reward">What the place brings; null for nothing.</param>
public readonly record struct RushRankingItemInfo(RankingData Data, int RankType, bool MyRankingData, string? Reward);
