namespace Tavoro.Hotfix;

/// <summary>The privilege cards: each value is the id of a row of the table PrivilegeCardInfo.</summary>
public enum VIPCardType
{
    RechargeMonth = 2,
    RechargeSuperMonth = 3,
    RechargeLife = 4,
}
