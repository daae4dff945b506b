/*
 * Holds the names of the sprite atlases as one fixed list with no logic of its own, so adding an
 * atlas to the early load means adding its name here.
 */
namespace Tavoro.Hotfix;

/// <summary>The sprite atlases that are loaded before the first form.</summary>
public static class AtlasNameList
{
    /// <summary>
    /// The initializer runs once and all readers share the resulting list; an expression body would
    /// build a new one at each read. The names are plain strings that nothing here checks against
    /// the assets, and their casing varies, as in Battle_fail beside BattleBox, so copy a name
    /// exactly.
    /// </summary>
    public static IReadOnlyList<string> AtlasNames { get; } =
    [
        "Activity_ActiveTask", "Activity_EveryDayRecharge", "Activity_Festival", "Activity_FirstRecharge", "Activity_MergeServer",
        "Activity_Milepost", "Activity_PropsDelivery", "Activity_PushGiftBag", "Activity_RushRanking", "Activity_SevenDayTarget",
        "Activity_SkyTree", "Activity_VIPCard", "Activity_VIPSystem", "Activity_Welfare", "Activity_WonderfulActivityInfo", "Artifact",
        "Battle", "BattleBox", "BattleCritical", "Battle_fail", "Battle_font", "Battle_SkillIcon", "Battle_SSkillIcon", "BossForecast",
        "BossForecast_BossImg", "Chat", "Common_9Sprite", "Common_Bg", "Common_Button", "Common_HeadBg", "Common_Icon", "Common_Other",
        "CrossServerLeague", "DailyBuff", "DragonTower", "Equip", "Equip_Icon", "FieldBoss", "FlyPig", "Friend", "GetRewards",
        "GodEquip", "GodEquip_Icon", "Guide", "Guide_Allivium", "Head", "Hero", "Home", "HomeBgUp", "HomePedestal", "Login", "Mail",
        "MainCity", "Mall", "Map", "Mercenary", "MercenaryThree", "MercenaryThree_Icon", "Mercenary_EquipIcon", "MiniGame_BoxingGame",
        "MiniGame_GameCenter", "MiniGame_MergeFruit", "MiniGame_PullStick", "Mining", "Mining_FX", "Museum", "Museum_Icon",
        "Museum_Set", "Notice", "Offline", "Pet", "Pet_Icon", "Rank", "Reconnect", "Setting", "Skill", "System", "Talent", "Union",
        "WorldBoss", "Xinshou",
    ];
}
