namespace Tavoro.Hotfix;

/// <summary>The relics that some mercenaries have. Every level of every one raises the factor of the set.</summary>
public sealed class MercenaryGodEquipDao() : MercenaryGearDao<MercenaryGodEquipDao, MercenaryGodEquipData>(
    HaveTempPropertySystemType.MercenaryGodEquip,
    Constant.SocketKey.Command_MercenaryUpgradeGodeEquip,
    Constant.Notification.MercenaryGodEquipUpgrade)
{
    const float UnlockFactor = 5, LevelFactor = 2.5f;

    public override BigNum AllMultiple => Pieces.Aggregate(BigNum.one, (product, piece) => product * piece.mAllMultiple);

    /// <summary>What one relic of a level multiplies the set's factor by.</summary>
    public static BigNum GetAllMultiple(int level) => level < 1 ? BigNum.one : BigNum.Pow(LevelFactor, level) * UnlockFactor;

    protected override IEnumerable<MercenaryGodEquipData> LockedPieces() => HotfixGameEntry.DataTable.All<GMMercenaryGodEquipInfo>()
        .Select(row => new MercenaryGodEquipData { mConfigId = row.ConfigId, Info = row });
}
