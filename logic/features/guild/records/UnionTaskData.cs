namespace Tavoro.Hotfix;

/// <summary>The guild's tasks of the day, in the order of their ids.</summary>
public sealed class UnionTaskData
{
    /// <summary>The tasks that the client reports.</summary>
    public const int VisitGuild = 1, VisitBoss = 2, StayOnline = 3, Donate = 4;

    /// <summary>The seconds between two reports of being online.</summary>
    public const int PulseSeconds = 30;

    public List<TaskListData> mTaskList = [];
}

/// <summary>How one task stands.</summary>
/// <param name="mTaskId">A row of the table UnionTaskInfo, in digits.</param>
public sealed record TaskListData(string mTaskId, ClaimState mTaskType);

/// <summary>What a report on a guild task says.</summary>
public enum UnionTaskReport { Pulse, Done, Claim }

/// <summary>A report on a guild task.</summary>
public sealed record SendTaskData(int mTaskId, UnionTaskReport mTaskType);
