namespace Tavoro.Hotfix;

/// <summary>The rewards for a recharge each day.</summary>
public sealed class EveryDayRechargeDao : BaseDao<EveryDayRechargeDao>;
