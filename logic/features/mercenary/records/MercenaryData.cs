namespace Tavoro.Hotfix;

/// <summary>All that the server keeps of the player's mercenaries: a section of the login snapshot and of a relive's reply.</summary>
public sealed class MercenaryData
{
    /// <summary>Those that the server knows; any other is not hired.</summary>
    public List<MercenaryItemData>? mMercenaryDatas;

    public List<MercenaryEquipData>? mEquipDatas;
    public List<MercenaryGodEquipData>? mGodEquipDatas;

    /// <summary>The highest tier that any of them has reached.</summary>
    public int mMaxReincarnation;
}
