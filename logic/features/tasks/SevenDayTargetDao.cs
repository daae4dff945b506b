namespace Tavoro.Hotfix;

/// <summary>The targets of a player's first seven days.</summary>
public sealed class SevenDayTargetDao : BaseDao<SevenDayTargetDao>;
