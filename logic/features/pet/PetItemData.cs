namespace Tavoro.Hotfix;

/// <summary>An owned pet. A role has at most one of each race.</summary>
public sealed class PetItemData
{
    /// <summary>The race.</summary>
    public int mID;

    public int mLevel;

    /// <summary>The player has yet to look at it.</summary>
    public bool mIsNew;

    /// <summary>From 0; an index into the race's ranks.</summary>
    public int mRank;

    /// <summary>The end of its last meal's effect, in milliseconds since 1970; 0 if it was never fed.</summary>
    public long mFeedEndTime;

    /// <summary>Whether a meal strengthens its skill just now, by the client's clock.</summary>
    public bool IsFed => GMTimeUtils.CurrentTimeMillis() < mFeedEndTime;
}
