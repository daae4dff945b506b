namespace Tavoro.Hotfix;

/// <summary>The activity in which articles are handed in.</summary>
public sealed class PropsDeliveryDao : BaseDao<PropsDeliveryDao>;
