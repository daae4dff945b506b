namespace Tavoro.Hotfix;

/// <summary>One board of the area. Times are milliseconds since 1970.</summary>
public sealed class RankData
{
    /// <summary>The type of the board of the highest stages, which is the only one.</summary>
    public const int Stages = 1;

    public int mType;

    /// <summary>When its prizes are paid.</summary>
    public long mEndTime;

    public long mRefreshTime;

    /// <summary>The best first.</summary>
    public List<RankPlayerData> mPlayerList = [];

    /// <summary>Above 0 when the player has paid homage to its first already.</summary>
    public int mIsWorship;

    public RankPlayerData mMyRrankData = new();
}

/// <summary>A place on a board.</summary>
public sealed class RankPlayerData
{
    public long mRoleId;

    /// <summary>Below 1 for a player who is not on the board.</summary>
    public int mRank;

    public string mName = "";
    public int mNum;
    public int mHeadId;
    public int mMedal;
    public int mFrame;

    /// <summary>What the place will bring.</summary>
    public List<RewardData> mRewardList = [];

    /// <summary>The player as the widgets for head and name take it.</summary>
    public HeroInfo ToHeroInfo() => HeroInfo.Of(mRoleId, mName, mHeadId, mFrame, mMedal);
}

/// <summary>Names a board.</summary>
public sealed record RankRequestData(int mType);
