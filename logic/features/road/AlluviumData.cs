namespace Tavoro.Hotfix;

/// <summary>The road of layers: a chain of milestones along the stages.</summary>
public sealed class AlluviumData
{
    /// <summary>Until the last quest's reward has been claimed.</summary>
    public bool mIsOpen;

    public List<AlluviumGuideInfo> mAlluviumGuideInfoList = [];
}

/// <summary>A milestone with its quest.</summary>
public sealed class AlluviumGuideInfo
{
    /// <summary>The states of a reward.</summary>
    public const int InProgress = 0, Claimable = 1, Claimed = 2;

    public int mId;

    /// <summary>The state of the reward for reaching it.</summary>
    public int mAllowGetUnLockReward;

    public int mEventId;

    /// <summary>The quest's reward, as a table writes it.</summary>
    public string mEventReward = "";

    /// <summary>The state of the quest's reward.</summary>
    public int mAllowGetEventReward;

    public int mEventTargetNum;
    public int mEventCurrNum;

    /// <summary>The stage at which it is reached.</summary>
    public int mUnLock;
}

/// <summary>Where a milestone lies for the player; the current one is the last that has been reached.</summary>
public enum MilestoneStatus { Locked, Passed, Current }
