using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The daily and the weekly tasks, and the boxes that their points open.</summary>
public sealed class ActiveTaskDao : BaseDao<ActiveTaskDao>
{
    /// <summary>The views: the two lists, and the third page of their form.</summary>
    public const int Day = 0, Week = 1, Achievements = 2;

    /// <summary>The requests of <see cref="ActiveTaskSend"/>.</summary>
    public const int AskForList = 1, ClaimBox = 2, ClaimTask = 3, AskForAllLists = 4;

    /// <summary>The task that counts adverts. Each is reported as a claim, and the last one pays.</summary>
    public const int AdvertTask = 1;

    /// <summary>Null until the server has sent it, like <see cref="WeekActivityTaskData"/>.</summary>
    public ActiveTaskData? DayActivityTaskData { get; private set; }

    public ActiveTaskData? WeekActivityTaskData { get; private set; }

    IEnumerable<ActiveTaskData> Lists => new[] { DayActivityTaskData, WeekActivityTaskData }.OfType<ActiveTaskData>();

    public override void InitData()
    {
        On<ActiveTaskData>(Command_ActiveTaskData, RecList, failure: "获取日常/周常页面数据出错：");
        OnAnswer<ActiveBoxAward>(Command_GetActiveTaskBox, RecBoxAward, failure: "领取日常/周常宝箱奖励出错：");
        OnAnswer<ActiveTaskAward>(Command_GetActiveTaskAward, RecTaskAward, failure: "领取日常/周常任务奖励出错：");
        Events.OnTaskEvent(ChangeData);
    }

    public override void Init()
    {
        ActiveTaskSend(AskForList, Day);
        ActiveTaskSend(AskForList, Week);
    }

    public override void RstData()
    {
        DayActivityTaskData = null;
        WeekActivityTaskData = null;
    }

    /// <summary>The list of a view, once it has come.</summary>
    public ActiveTaskData? ListOf(int view) => view == Day ? DayActivityTaskData : WeekActivityTaskData;

    /// <summary>The task with an id in either list, or null.</summary>
    public ItemTaskEventInfo? GetActivetaskData(int id) => Lists.SelectMany(list => list.mTaskList).FirstOrDefault(task => task.mId == id);

    /// <summary>The box with an id in the list of a view, or null.</summary>
    public ActiveTaskBoxData? GetBoxData(int view, int id) => ListOf(view)?.mBoxList.Find(box => box.mId == id);

    /// <summary>The tabs of the form; the area for store reviews has no daily tasks.</summary>
    public List<ActiveTaskAnNiuData> GetActiveTaskAnNiuData()
    {
        List<ActiveTaskAnNiuData> tabs = [new(Week, EnumSystemId.ActiveTaskWeek), new(Achievements, EnumSystemId.ActiveTaskAchieve)];
        return Tool.IsReviewAreaId ? tabs : [new(Day, EnumSystemId.ActiveTaskDay), .. tabs];
    }

    /// <summary>Whether the list of a view has run out.</summary>
    public bool StartRefresh(int x) => x is Day or Week && ListOf(x)?.mFinishTime < GMTimeUtils.CurrentTimeMillis();

    /// <summary>Sends the request numbered <paramref name="x"/> about the view, box or task <paramref name="y"/>.</summary>
    public void ActiveTaskSend(int x, int y = 0)
    {
        var (hub, payload) = (TaskEventDao.Instance, new NetIntValue(y));
        switch (x)
        {
            case AskForList:
                GMDebug.Log($"获取活跃任务页面数据：{y}");
                hub.Ask(Command_ActiveTaskData, payload);
                break;
            case ClaimBox or ClaimTask:
                hub.Claim(x == ClaimBox ? Command_GetActiveTaskBox : Command_GetActiveTaskAward, payload);
                break;
            case AskForAllLists:
                GMDebug.Log($"请求服务器同步数据：{y}");
                hub.Ask(Command_PushActiveTaskData, payload);
                break;
        }
    }

    /// <summary>Counts an advert that was watched for its task, and reports it.</summary>
    public void CountAdvert()
    {
        if (GetActivetaskData(AdvertTask) is not { mIsReward: false, Progress: var progress } task) return;

        GMDebug.Log("活跃任务播放视屏成功，领取奖励");
        task.mIsReward = progress.mIsComplete = ++progress.mNum >= progress.mTarget;
        Push(EventId_OneActiveTaskData, userData: AdvertTask);

        // Past the hub, which would take the next one for a second tap.
        Send(Command_GetActiveTaskAward, new NetIntValue(AdvertTask));
    }

    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshEventData(ItemTaskEventInfo data)
    {
        Settle(data);
        foreach (var list in Lists) list.mTaskList.Replace(data);
        Reorder();
        Push(EventId_OneActiveTaskData, userData: data.mId);
    }

    /// <summary>Sets the points of a list, and opens the boxes that they reach.</summary>
    public void RefreshBoxData(int active, int view)
    {
        if (ListOf(view) is not { } list) return;

        list.mCurrActive = active;
        foreach (var box in list.mBoxList) box.mIsComplete |= active >= box.mActive;
        Push(EventId_OneActiveBoxData, userData: view);
        RefreshEnterRedPoint(view);
    }

    /// <summary>Reports the tasks and boxes of a view that can be claimed.</summary>
    public void RefreshEnterRedPoint(int type)
    {
        var list = ListOf(type) ?? new();
        var count = list.mTaskList.Count(task => task.State == ClaimState.Claimable)
            + list.mBoxList.Count(box => box.State == ClaimState.Claimable);
        RedDotDao.Instance.RefreshRedDotData((int)(type == Day ? EnumSystemId.ActiveTaskDay : EnumSystemId.ActiveTaskWeek), count);
    }

    /// <summary>Puts a list into the order of its page.</summary>
    public List<ItemTaskEventInfo> ChangeListPos(List<ItemTaskEventInfo> list) => list.SortBy(task => task.State);

    // A finished task always shows a full bar.
    static void Settle(ItemTaskEventInfo record)
    {
        if (record.State == ClaimState.Waiting) TaskEventDao.Instance.CountUnreported(record);
        else record.Progress.Fill();
    }

    void Reorder()
    {
        foreach (var list in Lists) ChangeListPos(list.mTaskList);
        RefreshEnterRedPoint(Day);
        RefreshEnterRedPoint(Week);
    }

    void RecList(ActiveTaskData list)
    {
        GMDebug.Log(list.mId == Day ? "日常任务数据" : "周常任务数据");
        TaskEventDao.CountQueued();
        if (list.mId == Day) DayActivityTaskData = list;
        else WeekActivityTaskData = list;

        list.mTaskList.ForEach(Settle);
        Reorder();
        if (list.mTaskList is [] || list.mBoxList is []) return;

        Push(EventId_RefreshActiveData, userData: list.mId);
        Push(EventId_LoadingOpenForm, userData: UIFormId.ActiveTaskForm);
    }

    void RecBoxAward(ActiveBoxAward reply)
    {
        GMDebug.Log("收到领取宝箱回复");
        GMDebug.Log(reply.mValue == NetValue.Refused ? "领取宝箱失败" : "领取宝箱成功");
        if (reply.mBoxData is not { } told) return;

        foreach (var list in Lists)
        {
            list.mBoxList = list.mBoxList.ConvertAll(box => box.mId == told.mId ? told : box);
            RefreshEnterRedPoint(list.mId);
        }
        Push(EventId_GetActiveTaskBox, userData: told.mId);
    }

    void RecTaskAward(ActiveTaskAward reply)
    {
        GMDebug.Log("收到领奖回复");
        GMDebug.Log(reply.mValue == NetValue.Refused ? "领取任务失败" : "领取任务成功");
        if (reply.mTaskData is not { } task) return;

        RefreshBoxData(reply.mActive, task.mViewId);
        RefreshEventData(task);
    }

    void ChangeData(GMEventInfo kind, EventPushData amount)
    {
        var waiting = Lists.SelectMany(list => list.mTaskList).Where(task => task.WaitsFor(kind.Id)).ToList();
        if (waiting is []) return;

        GMDebug.Log($"日常、周长任务----接收到事件信息：{kind.Id}");
        var hasCompleted = false;
        foreach (var task in waiting)
        {
            if (!task.Advance(kind, amount)) continue;

            hasCompleted |= task.Progress.mIsComplete;
            Push(EventId_OneActiveTaskData, userData: task.mId);
        }
        if (hasCompleted) Reorder();
    }
}
