namespace Tavoro.Hotfix;

/// <summary>The gift for the first recharge.</summary>
public sealed class FirstRechargeDao : BaseDao<FirstRechargeDao>;
