/*
 * Holds bare table names, without the "GM" that DataTableExtension puts before a row class. Joined
 * with '|', they form the kind of text that DataTableManager.InitDataTable splits again, so no
 * name may contain that character.
 */
namespace Tavoro;

/// <summary>The tables that the host knows by name, for <see cref="DataTableManager"/>. The game logic has a list of its own.</summary>
public static class DataTableNameList
{
    /// <summary>
    /// Each entry must keep the spelling of its asset, even an odd one such as "AltarQuiltyInfo",
    /// because the manager builds the asset path from it and uses it as the key of the loaded text.
    /// A name whose asset fails to load stays awaited and holds back the handover of all. Order and
    /// duplicates don't matter there, as the names go into a set. Only the reference is readonly; a
    /// changed element is seen by every reader.
    /// </summary>
    public static readonly string[] DataTableNames =
    [
        "AchievementInfo", "AchievementStarInfo", "ActivityDataInfo", "ActivityWelfareSigninInfo", "AdInfo", "AltarQuiltyInfo",
        "ArticleInfo", "BattleDropInfo", "BattleTaskInfo", "BlockInfo", "BossHpData", "ChatInfo", "CrossServerLeagueInfo",
        "DiamondAllProps", "DownloadInfo", "DragonTowerInfo", "EffectInfo", "EnemyInfo", "EntityInfo", "EquipInfo",
        "EquipSkillInfo", "ErrorCodeInfo", "EventInfo", "ExchangeCodeInfo", "FieldBossInfo", "GemInfo", "GiftPrizesInfo",
        "GMInfo", "GodEquipInfo", "GodSmashInfo", "GoodsInfo", "GuideChatInfo", "GuideIconInfo", "GuideInfo", "GuideTalkInfo",
        "HelpInfo", "HeroAniPartInfo", "HeroInfo", "HeroSkillInfo", "HeroSSkillInfo", "MallInfo", "MallTestInfo", "MedalInfo",
        "MercenaryEquipInfo", "MercenaryInfo", "MercenarySkillInfo", "MilepostInfo", "MiningInfo", "MiningStrengthenInfo",
        "ModelInfo", "MonsterHpInfo", "MuseumData", "MusicInfo", "ParamInfo", "PartInfo", "PetInfo", "PlayerHeadInfo",
        "PlayerNameInfo", "PrivilegeCardInfo", "PropertyInfo", "PurchaseDiamondInfo", "PurchaseGiftbagInfo",
        "PurchasePushGiftbagInfo", "PurchaseRebateInfo", "QualityInfo", "RushRankingRewardInfo", "SceneInfo", "SoundInfo",
        "StatisticsInfo", "StatisticsPlayerPropertyInfo", "SystemInfo", "TalentInfo", "TalentLevelInfo", "TalentPointInfo",
        "TriggerInfo", "UIFormInfo", "UISoundInfo", "UnionBossActivityInfo", "UnionBossDropInfo", "UnionBossHpInfo",
        "UnionBossNameInfo", "UnionBossReward", "UnionDonateInfo", "UnionName", "UnionShopInfo", "UnionSkillInfo",
        "UnionTaskInfo", "UnionTotemIconInfo",
    ];
}
