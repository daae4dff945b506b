namespace Tavoro.Hotfix;

/// <summary>The player's privilege cards.</summary>
public sealed class VIPCardDao : BaseDao<VIPCardDao>;
