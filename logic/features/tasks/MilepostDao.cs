namespace Tavoro.Hotfix;

/// <summary>The milestones.</summary>
public sealed class MilepostDao : BaseDao<MilepostDao>;
