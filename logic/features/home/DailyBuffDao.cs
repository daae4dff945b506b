namespace Tavoro.Hotfix;

/// <summary>The bonus of the day.</summary>
public sealed class DailyBuffDao : BaseDao<DailyBuffDao>;
