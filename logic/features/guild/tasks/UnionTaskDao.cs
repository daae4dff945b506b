using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The guild's daily tasks, and the pulse that tells the server of the time online.</summary>
public sealed class UnionTaskDao : SectionDao<UnionTaskDao, UnionTaskData>
{
    readonly UnansweredDeeds claims = new(
        request => request.RequestData is SendTaskData { mTaskType: UnionTaskReport.Claim }, () => Instance.SendAllTaskData());

    Job? timer;

    public UnionTaskData mUnionTaskData => Record;

    static bool IsArmed
    {
        get => GameEntryBase.Setting.GetInt(Constant.DataKey.UnionTaskTimer) != 0;
        set => GameEntryBase.Setting.SetInt(Constant.DataKey.UnionTaskTimer, value ? 1 : 0);
    }

    public override void InitData() => On<UnionTaskData>(Command_UnionTaskData, RecAllTaskData);

    public override void InitData(UnionTaskData? section)
    {
        base.InitData(section);
        Disarm();
    }

    public override void RstData()
    {
        base.RstData();
        claims.Clear();
        timer?.Cancel();
        timer = null;
    }

    /// <summary>Whether a task is still to be done.</summary>
    public bool IsRunning(int taskId) => Record.mTaskList.Contains(new($"{taskId}", ClaimState.Waiting));

    /// <summary>Asks for the list.</summary>
    public void SendAllTaskData() => Query(Command_UnionTaskData);

    /// <summary>Reports on a task. A claim is shown as done at once, so the list is asked for behind it.</summary>
    public void SendUnionTask(int taskId, UnionTaskReport taskType = UnionTaskReport.Done)
    {
        Send(Command_UnionTaskTypeData, new SendTaskData(taskId, taskType));
        if (taskType == UnionTaskReport.Claim) SendAllTaskData();
    }

    /// <summary>Lets the next list start the pulse anew.</summary>
    public void Disarm() => IsArmed = false;

    /// <summary>Starts the pulse, if the player is in a guild and its task is still to be done.</summary>
    public void UpdateTimer()
    {
        if (UnionDao.Instance.GetUnionId() <= 0 || !IsRunning(UnionTaskData.StayOnline)) return;

        if (timer != null) CancelTimer();
        timer = Timers.After(Scope.Session, UnionTaskData.PulseSeconds, () =>
        {
            CancelTimer();
            UpdateTimer();
        });
    }

    /// <summary>Reports the time online and ends the pulse.</summary>
    public void CancelTimer()
    {
        SendUnionTask(UnionTaskData.StayOnline, UnionTaskReport.Pulse);
        timer?.Cancel();
        timer = null;
    }

    // A pulse that rests begins again when the player has joined a guild, or the task has come back at midnight.
    void RecAllTaskData(UnionTaskData list)
    {
        if (claims.PutOff()) return;

        base.InitData(list);
        if (!IsArmed || timer is null) UpdateTimer();
        if (!IsArmed) IsArmed = true;
        Push(EventId_FinshUnionTask, "", list);
    }
}
