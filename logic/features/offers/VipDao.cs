namespace Tavoro.Hotfix;

/// <summary>The player's VIP level.</summary>
public sealed class VipDao : BaseDao<VipDao>;
