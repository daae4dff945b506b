namespace Tavoro.Hotfix;

/// <summary>The player's tasks.</summary>
public sealed class TaskDao : SectionDao<TaskDao, TaskData>;

/// <summary>The section of the login snapshot that <see cref="TaskDao"/> keeps.</summary>
public sealed class TaskData;
