namespace Tavoro.Hotfix;

/// <summary>The ranking races.</summary>
public sealed class RushRankingDao : BaseDao<RushRankingDao>;
