namespace Tavoro.Hotfix;

/// <summary>The player's mercenaries.</summary>
public sealed class MercenaryDao : SectionDao<MercenaryDao, MercenaryData>
{
    /// <summary>The damage a second of all who are hired; nobody can be hired yet.</summary>
    public BigNum SumDps => BigNum.zero;

    /// <summary><see cref="SumDps"/> with the factors of their equipment.</summary>
    public BigNum HasEquipMultipleSumDps => SumDps;

    /// <summary>The player's record of a mercenary, or null.</summary>
    public MercenaryItemData? GetMercenary(int configId) => Record.mMercenaryDatas.Find(mercenary => mercenary.mConfigId == configId);
}

/// <summary>The section of the login snapshot that <see cref="MercenaryDao"/> keeps.</summary>
public sealed class MercenaryData
{
    public List<MercenaryItemData> mMercenaryDatas = [];
}

/// <summary>One of the player's mercenaries.</summary>
public sealed class MercenaryItemData
{
    public int mConfigId;

    /// <summary>0 until it is hired.</summary>
    public int mLevel;
}
