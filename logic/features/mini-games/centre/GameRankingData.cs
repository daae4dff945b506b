namespace Tavoro.Hotfix;

/// <summary>One player's place in the ranking of a game.</summary>
public sealed class GameRankingData
{
    /// <summary>The class of a player who has not taken part.</summary>
    public const int NoClass = -1;

    /// <summary>From 1; 0 for a player without a score.</summary>
    public int mRank;

    public long mRoleId;
    public string mName = "";

    /// <summary>The best score.</summary>
    public int mScore;

    /// <summary>Within which percent of the ranking the player stands.</summary>
    public int mClass;

    public int mHeadId, mFrame, mMedal;
}

/// <summary>A game's id with its tiers of prizes, the best first: each a bound in percent with what those within it get.</summary>
public sealed class GameRankingRewards : NetKeyValue<int, List<NetKeyValue<int, List<RewardData>>>>;

/// <summary>The ranking of one game.</summary>
public sealed class GameFullRankingData
{
    /// <summary>The row of the player who asked.</summary>
    public GameRankingData mPlayerRankData = new();

    public List<GameRankingData> mRankList = [];
}
