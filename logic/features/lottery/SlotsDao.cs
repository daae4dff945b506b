namespace Tavoro.Hotfix;

/// <summary>The slot machine.</summary>
public sealed class SlotsDao : BaseDao<SlotsDao>;
