namespace Tavoro.Hotfix;

/// <summary>The sky tree.</summary>
public sealed class SkyTreeDao : BaseDao<SkyTreeDao>;
