namespace Tavoro.Hotfix;

/// <summary>Where gold came from.</summary>
public enum EnumMoneySource
{
    GMMoney = 94,
    EnciMoney = 95,
    FieldBossMoney = 96,
    ReliveMoney = 97,
    MonsterMoney = 98,
    SkyDropMoney = 99,
    FlyPigMoney = 100,
}
