namespace Tavoro.Hotfix;

/// <summary>The player's main task; the server sets none yet.</summary>
public sealed class TaskDao : SectionDao<TaskDao, TaskData>
{
    public GMBattleTaskInfo TaskInfoById(int id) => HotfixGameEntry.DataTable.Row<GMBattleTaskInfo>(id);

    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo data)
    {
    }

    /// <summary>Claims the main task, if it is complete.</summary>
    public void TaskReward()
    {
        if (Record.mTaskItemData is { mEventList: [{ mIsComplete: true }, ..] }) Send(Constant.SocketKey.Command_TaskReward);
    }
}

/// <summary>The section of the login snapshot that <see cref="TaskDao"/> keeps.</summary>
public sealed class TaskData
{
    public ItemTaskEventInfo? mTaskItemData;
}
