namespace Tavoro.Hotfix;

/// <summary>The treasure snatch.</summary>
public sealed class SnatchTreasureDao : BaseDao<SnatchTreasureDao>;
