namespace Tavoro.Hotfix;

/// <summary>Where the player stands with the league's season.</summary>
public enum EnumCrossServerLeagueStatus { Unknown, NoStart, NoJoin, Join }

/// <summary>The league's season. Times are milliseconds since 1970; 0 for one that is not set.</summary>
public sealed class CrossServerLeagueData : NetValue
{
    public EnumCrossServerLeagueStatus mStatus;

    /// <summary>When the registration opens.</summary>
    public long mReadyTimestamp;

    public long mStartTimestamp;
    public long mEndTimestamp;

    /// <summary>The property that those who have joined get.</summary>
    public int mProKey;

    public float mProValue;
}

/// <summary>A place in the league.</summary>
public sealed class CrossServerLeagueRankData : FriendBasisData
{
    /// <summary>The rank, from 1.</summary>
    public int mIndex;

    /// <summary>The name of the player's area.</summary>
    public string mSreverName = "";

    /// <summary>The stage that counts.</summary>
    public int mLevel;
}
