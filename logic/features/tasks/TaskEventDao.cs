namespace Tavoro.Hotfix;

/// <summary>Reports the deeds that tasks count.</summary>
public sealed class TaskEventDao : BaseDao<TaskEventDao>;
