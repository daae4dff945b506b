namespace Tavoro.Hotfix;

/// <summary>Asks for levels of a mercenary, or at the top of a tier for the next tier.</summary>
public sealed class UpgradeLevelReqData
{
    public int mConfigId;

    /// <summary>How many levels; 1 for a reincarnation.</summary>
    public int mLevel;

    /// <summary>The mantissa of the price in gold.</summary>
    public float mNeedKey;

    /// <summary>The exponent of that price.</summary>
    public int mNeedJingDu;

    /// <summary>1 where diamonds are to pay for the aura that a third reincarnation still lacks.</summary>
    public int mThree;
}

/// <summary>Where a mercenary stands after a request for levels. A refusal says so too.</summary>
public sealed class UpgradeLevelRecData : NetValue
{
    public int mConfigId;

    /// <summary>Null in a refusal that doesn't tell.</summary>
    public int? mLevel, mReincarnation;

    /// <summary>Its skill of the third reincarnation, 0 for none, and the grade.</summary>
    public int mThreeSkillId, mThreeSkillLevel;

    /// <summary>The mercenaries whose wait for aura has begun with this step, each with its end in milliseconds since 1970.</summary>
    public NetKeyValue<int, long>[]? mThreeTimestamps;
}
