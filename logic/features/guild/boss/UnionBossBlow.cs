/*
 * Adds up fixed amounts for the player's possessions and progress plus a temporary property, read
 * afresh from the other stores on each call to HurtNum; a missing museum record, pet or piece of
 * gear counts as 0.
 */
namespace Tavoro.Hotfix;

/// <summary>What one tap deals to the guild's boss. It follows from what the player owns, not from the hero's power.</summary>
static class UnionBossBlow
{
    const int PerGodEquip = 200, PerMuseumSet = 1000, PerPetLevel = 100, PerGearLevel = 10, PerMercenary = 333;
    const double PerStage = 0.5;

    /// <summary>
    /// The sum is cut to a whole number at the end: with stage 101 as the only source, 50.5 becomes
    /// 50.
    /// </summary>
    public static long HurtNum => (long)(
        PerGodEquip * GodEquipDao.Instance.PiecesThatAre(GodEquipState.Owned).Count()
        + PerMuseumSet * GetMuseumEquipNum()
        + PerPetLevel * PetLevel()
        + GetEquipHurt()
        + PerStage * BattleDao.Instance.mBattleData.mMaxMapLevel
        + PerMercenary * MercenaryDao.Instance.MercenaryCount
        + (double)TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.UnionBossClick));

    static int GetMuseumEquipNum() => MuseumDao.Instance.Record.mMuseumItemData?.Count(set => set.IsComplete) ?? 0;

    static int PetLevel() => PetDao.Instance.GetPetItemDataByID(PetDao.Instance.Record.mBattlePetId)?.mLevel ?? 0;

    static int GetEquipHurt() => PerGearLevel * Enum.GetValues<EnumPart>()
        .Where(part => part != EnumPart.Unknown)
        .Sum(part => EquipDao.Instance.GetEquipByPart(part)?.mLevel ?? 0);
}
