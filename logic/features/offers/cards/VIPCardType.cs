namespace Tavoro.Hotfix;

/// <summary>The privilege cards: each value is the id of a row of the table PrivilegeCardInfo.</summary>
public enum VIPCardType
{
    /// <summary>The trial, which a player has once.</summary>
    FreeCard = 1,

    RechargeMonth = 2,
    RechargeSuperMonth = 3,
    RechargeLife = 4,
    AdvertisementMonth = 5,
    AdvertisementLife = 6,
}
