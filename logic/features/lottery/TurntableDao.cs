namespace Tavoro.Hotfix;

/// <summary>The wheel of fortune.</summary>
public sealed class TurntableDao : BaseDao<TurntableDao>;
