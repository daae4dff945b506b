namespace Tavoro.Hotfix;

/// <summary>Recharges and their orders.</summary>
public sealed class RechargeDao : BaseDao<RechargeDao>;
