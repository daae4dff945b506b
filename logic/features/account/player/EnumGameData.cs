namespace Tavoro.Hotfix;

/// <summary>The counters that the client knows among those that the server keeps for each player.</summary>
public enum EnumGameData
{
    /// <summary>1 when skills may be used automatically.</summary>
    HeroAutoUseSkill = 10101,

    /// <summary>1 when the critical clicks are made automatically.</summary>
    HeroAutoClickCritical = 10102,

    RedBagSheep = 10113,

    /// <summary>The player's test group for the balance numbers and for VIP.</summary>
    NumABTest = 11501,

    /// <summary>The player's test group for a gift pack of god equipment.</summary>
    GodEquipSPGiftABTest = 11502,

    WorldBossUnionBuff = 20701,
    SSkill3AdCount = 30101,
    FlySheepDiamondCount = 30201,
}
