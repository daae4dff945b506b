namespace Tavoro.Hotfix;

/// <summary>What a relive would bring: the preview, and the payload of the request. The server works it out again.</summary>
public sealed class HeroReliveData
{
    /// <summary>The map level at which the new run begins.</summary>
    public int mMapLevel;

    /// <summary>The mantissa of the gold that it begins with.</summary>
    public float mNeedKey;

    public int mNeedJingDu;

    /// <summary>The talent points gained.</summary>
    public int mTalent;

    /// <summary>The relic stones gained.</summary>
    public double mGodEquipStone;

    /// <summary>The relic stones before the player's bonuses.</summary>
    public BigNum mBaseGodEquipStone;

    /// <summary>Whether the player enters the league with this relive.</summary>
    public bool mIsCrossServerLeague;

    // Keys of the request that are always blank.
    public int mGetTalentNum, mGainTalent, mGainGodEquipStone;
    public MercenaryData? mMercernatyData;
    public bool mStatus;
}
