namespace Tavoro.Hotfix;

/// <summary>A box or tier whose reward is claimed once.</summary>
public abstract class ClaimableData
{
    /// <summary>Its row, where its list has a table.</summary>
    public int mId;

    /// <summary>Whether it has been claimed.</summary>
    public bool mIsReward;

    public bool mIsComplete;

    public ClaimState State => ClaimState.Of(mIsReward, mIsComplete);
}
