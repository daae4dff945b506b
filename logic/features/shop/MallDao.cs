namespace Tavoro.Hotfix;

/// <summary>The shops.</summary>
public sealed class MallDao : BaseDao<MallDao>;
