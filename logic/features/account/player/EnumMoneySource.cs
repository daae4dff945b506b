namespace Tavoro.Hotfix;

/// <summary>Where gold came from.</summary>
public enum EnumMoneySource
{
    /// <summary>An amount that the server has named, as for the time away.</summary>
    None = 0,

    GMMoney = 94,
    EnciMoney = 95,
    FieldBossMoney = 96,
    ReliveMoney = 97,
    MonsterMoney = 98,
    SkyDropMoney = 99,
    FlyPigMoney = 100,
}
