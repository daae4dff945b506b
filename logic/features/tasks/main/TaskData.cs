namespace Tavoro.Hotfix;

/// <summary>The section of the login snapshot that <see cref="TaskDao"/> keeps.</summary>
public sealed class TaskData
{
    public ItemTaskEventInfo? mTaskItemData;
}

/// <summary>The answer to the claim of the main task, with the task that is current afterwards.</summary>
public sealed class TaskRecData : NetValue
{
    public int mValue = NetValue.Refused;
    public ItemTaskEventInfo? mTaskItemData;
}
