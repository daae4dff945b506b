using static Tavoro.Hotfix.EnumPropertyType;

namespace Tavoro.Hotfix;

/// <summary>Works out the rows of the table PlayerStatisticsInfo for the player's own role.</summary>
static class OwnStatistics
{
    const int HeroDps = 2001, MercenaryDps = 2002, PetDps = 2003, AltarDps = 2004;
    const int HeavyBlow = 3001, GoldenRain = 3003, Blaze = 3004, UnitedCall = 3005, Shadows = 3006;

    /// <summary>From the id of a skill's statistic to that of the skill.</summary>
    const int ToSkillId = 17000;

    /// <summary>The last two digits of a gem's id are its level, and so many gems make one of the next.</summary>
    const int GemLevelDigits = 100, GemsToTheNext = 3;

    const int Hundred = 100;

    static IEnumerable<GMEquipData.PartData> Parts => EquipDao.Instance.Parts.Select(EquipDao.Instance.GetPart);

    static IEnumerable<int> GemLevels => Parts.SelectMany(part => part.mGems).Where(gem => gem >= 1).Select(gem => gem % GemLevelDigits);

    /// <summary>A statistic as a decimal integer or as the save text of a big number; empty for one that only the server knows.</summary>
    public static string Of(int infoId) => WholeNumber(infoId)?.ToString() ?? BigNumber(infoId)?.SaveString() ?? "";

    static long? WholeNumber(int infoId) => infoId switch
    {
        PlayerDetailsInfo.PetLevels => PetDao.Instance.Record.mPetItemDataList.Sum(pet => pet.mLevel),
        PlayerDetailsInfo.GodEquipCount => GodEquipDao.Instance.mOwnNum,
        PlayerDetailsInfo.GemWorth => GemLevels.Sum(level => (long)Math.Round(Math.Pow(GemsToTheNext, level - 1))),
        PlayerDetailsInfo.StrengthenLevels => Parts.Sum(part => part.mStrengthen),
        PlayerDetailsInfo.GemLevels => GemLevels.Sum(),
        _ => null,
    };

    static BigNum? BigNumber(int infoId) => infoId switch
    {
        < PlayerDetailsInfo.FirstComputed =>
            Total((EnumPropertyType)infoId) * (PropertyInfo.GetInfo(infoId).ProType == PropertyInfo.Percent ? Hundred : 1),
        HeroDps => BattleDao.Instance.HeroDps,
        MercenaryDps => MercenaryDao.Instance.HasEquipMultipleSumDps,
        PetDps => PetDao.Instance.PetDps,
        AltarDps => UnionDao.Instance.GetAltarDps(),
        HeavyBlow or GoldenRain or Blaze or UnitedCall or Shadows =>
            BattleDao.Instance.GetHeroSkillData(infoId + ToSkillId) is { mLevel: > 0 } skill ? FactorOf(infoId, skill) : BigNum.zero,
        _ => (BigNum?)null,
    };

    // Some skills put their own value into the totals while they run.
    static BigNum FactorOf(int infoId, SkillItemData skill) => (infoId, skill.mIsStart) switch
    {
        (HeavyBlow, var runs) => Total(Shengji) * (runs ? 1 : skill.mValue1),
        (GoldenRain, var runs) => Total(Enci) * (runs ? 1 : skill.mValue1),
        (Blaze, _) => Total(Zhuorezhiren) * Total(SkillAddRoi) * skill.mValue1,
        (UnitedCall, _) => Total(ConcordAttack) * Total(SkillAddRoi2) * skill.mValue1,
        (_, true) => Total(ShadowDamage) * Total(FirstShadowHurt),
        _ => Total(ShadowDamage) * Total(FirstShadowHurt) * skill.mValue1 * Total(SkillAddRoi2) * Total(SkillAddRoi),
    };

    static BigNum Total(EnumPropertyType property) => TempPropertyDao.Instance.GetTempPropertyValueByID(property);
}
