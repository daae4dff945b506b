using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Reports the deeds that only the client sees, and hands the server's word on a task to the list that it belongs to.</summary>
public sealed class TaskEventDao : BaseDao<TaskEventDao>
{
    /// <summary>The system ids by which the server names the task lists.</summary>
    public const int MainTask = 0, Carnival = 30800, Daily = 31001, Weekly = 31002, Achievements = 31003;

    /// <inheritdoc cref="MainTask"/>
    public const int Milestones = 50012, MilestoneRewards = 100400, FirstRecharge = 100900;

    const float SendInterval = 5, EarlySendDelay = 0.5f;

    /// <summary>Long enough for the requests that were kept over a dead link to be answered, and their deeds to be counted here.</summary>
    const float CatchUpDelay = 1;

    readonly List<TaskEventInfo> mTaskEventList = [];
    Job? sending;

    /// <summary>The events that the client reports; the server counts all others by itself.</summary>
    public static IReadOnlyList<int> mEventArr { get; } =
        [TaskEvent.CriticalHits, TaskEvent.EnemiesBeaten, TaskEvent.Taps, TaskEvent.HeroDps, TaskEvent.PhoneBound];

    public override void InitData() => On<RefreshTaskEventData>(Command_RefreshTaskEventData, HandToList);

    public override void Init()
    {
        RstData();
        Events.OnTaskEvent(OnEventHandle);
        sending = Timers.Every(Scope.Session, SendInterval, PushData);
    }

    public override void RstData()
    {
        Events.Clear();
        sending?.Cancel();
        mTaskEventList.Clear();
    }

    /// <summary>Sends what has come together, until it is answered. While the link is down it goes on growing.</summary>
    public void PushData()
    {
        if (mTaskEventList.Count == 0 || !SocketManager.Instance.IsOpen) return;

        GMDebug.Log($"任务系统----同步数据给服务器：{mTaskEventList.Count}");
        var report = mTaskEventList.ToArray();
        mTaskEventList.Clear();
        Send(Command_SynchronizationTaskEventData, report);
    }

    /// <summary>For a list whose task has just been completed here: has the server hear of it before the player can claim it.</summary>
    public void PullTaskData(int systemId, int taskId, int eventId)
    {
        if (!mEventArr.Contains(eventId)) return;

        GMDebug.Log($"{systemId}---需要前端同步数据：{taskId}，事件Id：{eventId}");
        Timers.After(Scope.Session, EarlySendDelay, PushData);
    }

    /// <summary>
    /// Has the lists count the deeds that are queued for them. To be called before records from the server replace theirs: what it has
    /// answered until then is in those already.
    /// </summary>
    public static void CountQueued() => HotfixGameEntry.Event.DeliverQueued(Constant.Notification.EventId_TaskEvent);

    /// <summary>Sends all that is unreported, also what the event queue or the throttle still holds.</summary>
    public void SaveProgress()
    {
        CountQueued();
        AchievementDao.Instance.DeliverCachedEvents();
        PushData();
    }

    /// <summary>Asks for task records, after reporting all that the server must have counted in them.</summary>
    public void Ask(string command, object? data = null)
    {
        ReportDeeds();
        Query(command, data);
    }

    /// <summary>The same for a claim, unless it waits for its answer already.</summary>
    public void Claim(string command, object? data = null)
    {
        if (IsUnanswered(command, data)) return;

        ReportDeeds();
        Send(command, data);
    }

    /// <summary>Adds to records fresh from the server what the player has done that it had yet to hear of.</summary>
    public void CountUnreported(params IEnumerable<ItemTaskEventInfo> tasks)
    {
        var reported = Unanswered<TaskEventInfo[]>(Command_SynchronizationTaskEventData).SelectMany(report => report);
        foreach (var entry in reported.Concat(mTaskEventList).ToList())
        {
            var kind = HotfixGameEntry.DataTable.Row<GMEventInfo>(entry.mEventId);
            var amount = entry.mNumType == EventPushData.CountType ? new EventPushData(entry.mNum) : new(new BigNum(entry.mNumBigNum));
            foreach (var task in tasks) task.Advance(kind, amount);
        }
    }

    /// <summary>Fetches every list anew after a reconnect: reports and pushes may have died with the link.</summary>
    public void CatchUp() =>
        Timers.After(Scope.Session, CatchUpDelay, () => ActiveTaskDao.Instance.ActiveTaskSend(ActiveTaskDao.AskForAllLists));

    static void HandToList(RefreshTaskEventData push)
    {
        var (caption, receiver) = ListOf(push.mSystemId);
        if (caption != null) GMDebug.Log(caption, TaskLists.LogColor);
        if (push.mInfo is null) return;

        CountQueued();
        receiver?.Invoke(push.mInfo);
    }

    static (string? Caption, Action<ItemTaskEventInfo>? Receiver) ListOf(int systemId) => systemId switch
    {
        MainTask => ("主页面任务", TaskDao.Instance.RefreshTaskData),
        Carnival => ("七日狂欢任务", SevenDayTargetDao.Instance.RefreshTaskData),
        Daily => ("日常任务", ActiveTaskDao.Instance.RefreshEventData),
        Weekly => ("周常任务", ActiveTaskDao.Instance.RefreshEventData),
        Achievements => ("成就任务", AchievementDao.Instance.RefreshTaskData),
        Milestones => ("里程碑任务", MilepostDao.Instance.RefreshTaskData),
        MilestoneRewards => (null, MilepostDao.Instance.RefreshTaskData),
        FirstRecharge => ("首充活动任务奖励", FirstRechargeDao.Instance.RefreshTaskData),
        _ => (null, null),
    };

    // The lists that ask during the login do so before this store has started, and there is nothing to report yet.
    void ReportDeeds()
    {
        if (sending is not { IsRunning: true }) return;

        UserDao.Instance.SaveProgress();
        SaveProgress();
    }

    void OnEventHandle(GMEventInfo kind, EventPushData amount)
    {
        if (!mEventArr.Contains(kind.Id)) return;

        // Of a total the highest counts for the lists, however soon it has fallen again.
        var entry = PendingOf(kind.Id, amount.DataType);
        if (amount.DataType == EventPushData.CountType) entry.mNum = kind.Adds ? entry.mNum + amount.Num : Math.Max(entry.mNum, amount.Num);
        else entry.mNumBigNum = Raised(new(entry.mNumBigNum), amount.NumBigNum).ToString();
        if (kind.Id != TaskEvent.PhoneBound) return;

        GMDebug.Log("绑定手机号");
        PushData();

        BigNum Raised(BigNum held, BigNum more) => kind.Adds ? held + more : BigNum.Max(held, more);
    }

    TaskEventInfo PendingOf(int eventId, int numType)
    {
        foreach (var entry in mTaskEventList)
        {
            if (entry.mEventId == eventId) return entry;
        }

        mTaskEventList.Add(new() { mEventId = eventId, mNumType = numType });
        return mTaskEventList[^1];
    }
}
