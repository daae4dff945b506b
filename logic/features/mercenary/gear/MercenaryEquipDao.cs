using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The mercenaries' arms, one piece for each. The set is as strong as its lowest piece.</summary>
public sealed class MercenaryEquipDao() : MercenaryGearDao<MercenaryEquipDao, MercenaryEquipData>(
    HaveTempPropertySystemType.MercenaryEquip, Constant.SocketKey.Command_MercenaryUpgradeEquip, MercenaryEquipUpgrade)
{
    const int DecadesPerLevel = 3;
    const int SetBase = 500;
    const float SetPower = 3.2f;

    /// <summary>The level of the set: that of its lowest piece, so 0 while any is locked.</summary>
    public int EquipMin => Pieces.Select(piece => piece.Level).DefaultIfEmpty().Min();

    /// <summary>How many pieces are ready for the set's next level.</summary>
    public int NextEquipCount => Pieces.Count(piece => piece.Level > EquipMin);

    public override BigNum AllMultiple => GetMultiple(EquipMin);

    /// <summary>The set's factor at its next level.</summary>
    public BigNum NextAllMultiple => GetMultiple(EquipMin + 1);

    /// <summary>The factor of a piece of either kind on its own mercenary.</summary>
    public static BigNum GetEquipMultipleByLevel(int level) => new(1, DecadesPerLevel * Math.Max(0, level));

    /// <summary>The set's factor at a level.</summary>
    public static BigNum GetMultiple(int min) => min < 1 ? BigNum.one : BigNum.Pow(SetBase * min, SetPower * min);

    protected override IEnumerable<MercenaryEquipData> LockedPieces() =>
        HotfixGameEntry.DataTable.All<GMMercenaryEquipInfo>().Select(row => new MercenaryEquipData { mConfigId = row.Id, Info = row });

    protected override void OnUpgraded(MercenaryEquipData piece)
    {
        if (piece.Level == 1) PushTaskEvent(TaskEvent.MercenaryGearUnlocked, 1);
        PushTaskEvent(TaskEvent.MercenaryGearLevels, Pieces.Sum(each => each.Level));
    }
}
