/*
 * Binds names to row ids of the table ParamInfo, with the reader chosen for the type of the cell.
 * Int, Float, Ints, Floats and Texts go through Cached, which parses a row at its first read and
 * keeps the result under the row id alone. A row must therefore be read as one type throughout the
 * class: once row 13 is cached as a float, Int(13) would fail on the cast. A missing row or a
 * malformed number throws at the first read of the property, not at startup.
 */
namespace Tavoro.Hotfix;

// The parameters that are simply the value of their row.
public sealed partial class ParamDao
{
    // The hero and the battle
    public IReadOnlyList<float> EnemyKindWeights => Floats(9);
    public float HeroBaseDps => Float(13);
    public float HeroBaseMaxMP => Float(22);
    public float HeroBaseMPPerMinute => Float(23);
    public float HeroBaseCrit => Float(25);
    /// <summary>
    /// The list is the cached array itself behind a read-only interface. A caller that cast it back
    /// and wrote to it would change the value for all later readers.
    /// </summary>
    public IReadOnlyList<int> EnemyKindFirstLevels => Ints(27);
    /// <summary>
    /// Int accepts whole numbers only. A cell of 1.5 here throws a FormatException that names row
    /// 30, whereas a Float row such as 13 takes it.
    /// </summary>
    public int HeroMaxLevel => Int(30);
    public int DamageNumLimit => Int(31);
    public IReadOnlyList<int> HeroAttackQue => Ints(33);
    public int RenameCost => Int(48);
    public int HeroReliveLevel => Int(101);
    public IReadOnlyList<int> HeroClickSounds => Ints(121);
    public IReadOnlyList<int> HeroSkillClickSounds => Ints(122);
    /// <summary>
    /// HeroPart returns this same list, so a change to row 131 shows through both names.
    /// </summary>
    public IReadOnlyList<int> HeroDefaultFashion => Ints(131);
    public int HeroWaitAaminIndex => Int(133);
    public IReadOnlyList<float> ClickFrequency => Floats(141);
    public IReadOnlyList<int> HomeFormHeight => Ints(161);
    public int JumpLevel => Int(191);
    public IReadOnlyList<int> DefaultBodySort => Ints(233);
    public int NoticeBossNum => Int(310);

    // Skills, relives, flying creatures and the time away
    public int SkillMaxLevel => Int(14);
    public float ShadowAttacksPerSecond => Float(15);
    public int FlyEventSeconds => Int(18);
    public int PigAttackSeconds => Int(19);
    public int OfflineMaxHours => Int(151);
    public int OfflineHoursPerEgg => Int(152);
    public int OfflineMaxEggs => Int(153);
    public int ReliveCutCount => Int(1000);
    public int ReliveCutLevel => Int(1001);

    // Critical clicks
    public float MaxCriticalProbability => Float(400);
    /// <summary>
    /// Rows 401 to 403, 406, 407, 409 and 410 belong to the same run but are drawn or computed, so
    /// the derived part of the class reads them.
    /// </summary>
    public int CriticalWeaknessBuildCount => Int(404);
    public int CriticalWeaknessAddHitCount => Int(405);
    public float CriticalAddProbability => Float(408);
    public int CriticalOpenLevel => Int(411);

    // Talents
    public IReadOnlyList<string> TalentPageStrs => Texts(20);
    public int TalentResetCost => Int(21);
    public int TalentResetCountCost => Int(171);
    public int TalentResetMaxCost => Int(172);

    // Mercenaries
    public int MercenaryMaxLevel => Int(213);
    public int ABTestMercenaryId => Int(214);
    public int MercenaryThreeResetMaxCost => Int(1100);
    public int MercenaryThreeSpeedDiamondCost => Int(1102);

    // Mining
    public int MiningQueueCount => Int(37);
    /// <summary>
    /// A cell of 10|20|30 gives three entries and an empty cell gives none, so check the count
    /// before indexing.
    /// </summary>
    public IReadOnlyList<int> MiningQueueCost => Ints(38);
    public int MiningMineRefreshCount => Int(40);
    public int MiningSpeedCost => Int(41);
    public int MinePillageCount => Int(42);
    public int MinePillageRefreshCount => Int(43);
    public int MinePillageRefreshCost => Int(44);

    // Equipment
    public int EquipMaxCount => Int(111);
    public int EquipShowTipsCount => Int(112);
    public int EquipUpgradeMaxLevel => Int(114);
    public int EquipStrengthenMaxLevel => Int(115);

    // Friends, the league and the guild's altar
    public int MaxFriendCount => Int(49);
    public int FriendGetPowerCount => Int(50);
    public IReadOnlyList<string> CrossServerLeagueRankIconPaths => Texts(72);
    public int CrossServerLeagueMaxPeople => Int(73);
    public IReadOnlyList<int> AltarEntiyIds => Ints(900);
    public IReadOnlyList<int> AltarModelIds => Ints(901);
    public IReadOnlyList<int> AltarAttackFxIds => Ints(902);

    // The dragon tower
    public int DragonTowerChallengeCount => Int(62);
    public int DragonTowerBuyPowerCount => Int(63);
    public int DragonTowerPowerBasicsCost => Int(64);
    public int DragonTowerPowerAddCost => Int(65);
    public int DragonTowerMaxLevel => Int(66);
    public IReadOnlyList<int> DragonTowerBoss => Ints(67);

    // The field boss
    public int FieldBossHelpSeconds => Int(91);
    public int FieldBossRunAwaySeconds => Int(92);
    public float FieldBossTapSeconds => Float(95);
    public float FieldBossFightSeconds => Float(96);
    public IReadOnlyList<string> BossHpColors => Texts(97);
    /// <summary>
    /// Ids need not follow the groups: this one is 3441 beside neighbours from 91 to 97. Search the
    /// whole class for an id before giving it to a new parameter.
    /// </summary>
    public int FieldBossFightCost => Int(3441);

    // The world boss
    public int WorldBossBigChallengeTime => Int(506);
    public int WorldBossSmallChallengeCount => Int(508);
    /// <summary>
    /// Takes the whole cell as text, so a vertical bar in it would not split it as Texts does. It
    /// also bypasses the cache and goes to the table at each read.
    /// </summary>
    public string WorldBossBigName => GetStringValue(509);
    public string WorldBossSmallName => GetStringValue(510);
    public int WorldBossSmallChallengeTime => Int(511);
    public IReadOnlyList<float> WorldBossHandleSpeed => Floats(513);
    public float WorldBossDamageDdecay => Float(515);
    public IReadOnlyList<int> WorldBossBuyPowerCost => Ints(516);
    public float WorldBossMultipleTime => Float(517);
    public float WorldBossMultiple => Float(518);
    public float WorldBossStartMoveTime => Float(519);

    // Prize wheels
    public int TurntableOneCost => Int(700);
    public int TurntableTenCost => Int(701);
    public int TurntableRefreshCost => Int(702);
    public int TurntableOneTime => Int(704);
    public int TurntableOneCount => Int(705);
    public int TurntableTenTime => Int(706);
    public int TurntableTenCount => Int(707);
    /// <summary>
    /// Rows 710 to 712 repeat the order of 700 to 702, ten higher: one, ten, refresh.
    /// </summary>
    public int WorldBossTurntableOneCost => Int(710);
    public int WorldBossTurntableTenCost => Int(711);
    public int WorldBossTurntableRefreshCost => Int(712);
}
