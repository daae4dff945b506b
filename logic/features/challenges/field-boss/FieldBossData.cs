namespace Tavoro.Hotfix;

/// <summary>A field boss, and what the player has left to summon and to help with.</summary>
public sealed class FieldBossData
{
    /// <summary>The <see cref="mStatus"/> of a boss that is up; without one it is 0.</summary>
    public const int Standing = 1;

    /// <summary>0 when there is none, or it is beaten.</summary>
    public long mBossId;

    public int mHp, mMaxHp, mStatus;

    /// <summary>The fights that its caller has begun; each makes the next dearer.</summary>
    public int mBattleCount;

    public List<AssistBattleItemData>? mAssistBattleItemDatas;
    public AssistBattleItemData? mMyAssistBattleItemData;

    /// <summary>When it was summoned, as a date of the server's zone.</summary>
    public string? mCallTime;

    /// <summary>The player's scrolls.</summary>
    public int mOnCallNum;

    public int mFightNum;

    /// <summary>How often the player may still help others today.</summary>
    public int mHelpNum;
}

/// <summary>A fighter in a boss's ranking.</summary>
public sealed class AssistBattleItemData
{
    public string mPlayerName = "";
    public int mRanking;
    public long mTotalDamage;
}

/// <summary>How a fight stands.</summary>
public sealed class BackAssistBattleItemData
{
    public List<AssistBattleItemData>? mAssistBattleItemDatas;
    public long mHp, mBossId;
}

/// <summary>The payload of every request about a field boss.</summary>
public sealed record HurtBoss(long mBossId = 0, double mDamage = 0, int mType = 0)
{
    /// <summary>The types of a summon, a start and a tap.</summary>
    public const int Tutorial = 0, Normal = 1;

    /// <summary>The types with which a fight is left.</summary>
    public const int TutorialKill = 1, Leaving = 3;
}

/// <summary>What the <see cref="FieldRewardForm"/> is told.</summary>
public sealed class BackFieldRewardData
{
    public string? mValue;
}
