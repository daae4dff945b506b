using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The one task that the home screen shows; each change is announced with <see cref="UpdateTask"/>.</summary>
public sealed class TaskDao : SectionDao<TaskDao, TaskData>
{
    const int FirstPlace = 1;

    /// <summary>Whether the first of all tasks waits to be claimed, by a player who has claimed none yet.</summary>
    public bool AwaitsFirstClaim =>
        Record.mTaskItemData is { Progress.mIsComplete: true } task && TaskInfoById(task.mId).TaskSort == FirstPlace;

    public override void InitData()
    {
        OnAnswer<TaskRecData>(Command_TaskReward, TaskRewardRec);
        Events.OnTaskEvent(OnEventHandle);
    }

    public GMBattleTaskInfo TaskInfoById(int id) => HotfixGameEntry.DataTable.Row<GMBattleTaskInfo>(id);

    /// <summary>Takes the server's word on the current task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo data)
    {
        if (Record.mTaskItemData is null || data.mEventList is []) return;

        Record.mTaskItemData = data;
        TaskEventDao.Instance.CountUnreported(data);
        Push(EventId_Home, UpdateTask);
    }

    /// <summary>Claims the main task, if it is complete.</summary>
    public void TaskReward()
    {
        if (Record.mTaskItemData is { Progress.mIsComplete: true }) TaskEventDao.Instance.Claim(Command_TaskReward);
    }

    void TaskRewardRec(TaskRecData data)
    {
        GMDebug.Log(data.mValue == NetValue.Refused ? "任务奖励领取失败" : "任务奖励领取成功并刷新任务", TaskLists.LogColor);
        TaskEventDao.CountQueued();
        if (data.mTaskItemData is { } current) RefreshTaskData(current);
    }

    void OnEventHandle(GMEventInfo kind, EventPushData amount)
    {
        if (Record.mTaskItemData is not { Progress.mIsComplete: false } task || !task.Advance(kind, amount)) return;

        if (task.Progress.mIsComplete) TaskEventDao.Instance.PullTaskData(TaskEventDao.MainTask, task.mId, kind.Id);
        Push(EventId_Home, UpdateTask);
    }
}
