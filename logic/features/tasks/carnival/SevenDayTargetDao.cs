/*
 * Keeps the carnival as the server last sent it and updates it from answers to claims and from the
 * player's own task events. InitData registers the handlers, Init asks for everything, and
 * SevenDaySend passes later requests to TaskEventDao. The handlers change the held data first and
 * push their notifications afterwards, because the forms read the data back from here when they
 * are notified. RstData drops the data and lets the tip be offered again.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The carnival of a player's first seven days: tasks and a gift bag for each, and the boxes that their score opens.</summary>
public sealed class SevenDayTargetDao : BaseDao<SevenDayTargetDao>
{
    /// <summary>The requests of <see cref="SevenDaySend"/>.</summary>
    public const int AskForAll = 1, ClaimTask = 3, ClaimBox = 4, BuyBag = 5;

    /// <summary>The tip is offered once in a session.</summary>
    bool isFirst = true;

    /// <summary>Empty until the server has sent it.</summary>
    public SevenDayAllData SevenDayAllData { get; private set; } = new();

    List<SevenDayTargetData> Days => SevenDayAllData.mSevenDayTargetDataList;

    List<SevenDayScoreRewardData> Boxes => SevenDayAllData.mSevenBoxList;

    /// <summary>
    /// The query runs anew at each loop, so tasks that CloseTasksOfPastDays has closed drop out,
    /// and those of days yet to come take no progress.
    /// </summary>
    IEnumerable<ItemTaskEventInfo> RunningTasks =>
        Days.Where(day => day.IsOpen).SelectMany(day => day.mSevenDayTaskDataList).Where(task => task.mTaskStatus == 0);

    public override void InitData()
    {
        On<SevenDayAllData>(Command_SevenDayAllData, SaveSevenDayAllData);
        OnAnswer<GetTaskReward>(Command_SevenDayRewardTask, RefreshSevenDayTaskData);
        OnAnswer<GetBoxReward>(Command_SevenDayRewardBox, RecBoxReward);
        OnAnswer<BuyGiftBag>(Command_SevenDayBuyGiftbag, BuySevenCurrDayGiftBag);
        Events.OnTaskEvent(OnEventHandle);
    }

    public override void Init() => SevenDaySend(AskForAll);

    public override void RstData()
    {
        SevenDayAllData = new();
        isFirst = true;
    }

    /// <summary>The latest day that is open; 0 for none.</summary>
    public int GetCurrDay() => Days.Where(day => day.IsOpen).Select(day => day.mId).DefaultIfEmpty().Max();

    public int GetCurrScore() => SevenDayAllData.mScore;

    public int GetTargetScore() => SevenDayAllData.mTargetScore;

    public List<SevenDayTargetData> GetSevenDayTargetDatas() => Days;

    /// <summary>The day with a number, or null.</summary>
    public SevenDayTargetData? GetSevenDayTargetData(int id) => Days.Find(day => day.mId == id);

    /// <summary>Whether the day with this number has come.</summary>
    public bool IsOpen(int id) => GetSevenDayTargetData(id) is { IsOpen: true };

    /// <summary>A task of a day, or null.</summary>
    public ItemTaskEventInfo? GetSevenDayTaskData(int day, int id) =>
        GetSevenDayTargetData(day)?.mSevenDayTaskDataList.Find(task => task.mId == id);

    /// <summary>The gift bag of a day, or null.</summary>
    public SevenCurrDayGiftBag? GetSevenCurrDayGiftBag(int day) => GetSevenDayTargetData(day)?.mSevenCurrDayGiftBag;

    /// <summary>Sends the request numbered <paramref name="x"/> about the task, box or gift bag <paramref name="y"/>.</summary>
    public void SevenDaySend(int x, int y = 0)
    {
        // The second number is ignored by AskForAll, and a request number without a case sends
        // nothing.
        var (hub, id) = (TaskEventDao.Instance, new NetIntValue(y));
        switch (x)
        {
            case AskForAll:
                GMDebug.Log("获取所有数据");
                hub.Ask(Command_SevenDayAllData);
                break;
            case ClaimTask: hub.Claim(Command_SevenDayRewardTask, id); break;
            case ClaimBox: hub.Claim(Command_SevenDayRewardBox, id); break;
            case BuyBag: hub.Claim(Command_SevenDayBuyGiftbag, id); break;
        }
    }

    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo info)
    {
        // The search stops at the first day whose list takes the task. A task that no day holds
        // causes no redraw, but the red dots are counted either way.
        if (Days.Exists(day => day.mSevenDayTaskDataList.Replace(info))) Push(EventId_SevenDayRefreshData, userData: info.mId);
        RefreshEnterRedPoint();
    }

    /// <summary>
    /// The order matters: the new data must be in place before the steps that read it through Days,
    /// and past days must be closed before RunningTasks is handed to CountUnreported, or closed
    /// tasks would be counted too.
    /// </summary>
    void SaveSevenDayAllData(SevenDayAllData data)
    {
        GMDebug.Log($"接收到七日狂欢所有数据，刷新页面:{data.mScore}/{data.mTargetScore}");
        TaskEventDao.CountQueued();
        SevenDayAllData = data;
        CloseTasksOfPastDays();
        TaskEventDao.Instance.CountUnreported(RunningTasks);
        Push(EventId_SavenDayRefreshAllData);
        Push(EventId_LoadingOpenForm, userData: UIFormId.SevenDayForm);
        CheckRankingStatus();
        RefreshEnterRedPoint();
    }

    void CloseTasksOfPastDays()
    {
        // With days 1 to 3 open, today is 3: unclaimed payment and sign-in tasks of days 1 and 2
        // are closed, and those of day 3 stay running. A task that was completed but not claimed
        // is closed as well; SevenDayTaskItemForm.IsMissed tells it from a missed one by its
        // State.
        var today = GetCurrDay();
        foreach (var task in Days.Where(day => day.IsOpen && day.mId < today).SelectMany(day => day.mSevenDayTaskDataList))
        {
            if (!task.mIsReward && SevenDayTargetData.EndsWithItsDay(task.Progress.mEventId))
                task.mTaskStatus = SevenDayTargetData.ClosedTask;
        }
    }

    void CheckRankingStatus()
    {
        // Both lists must hold something. The lock and the event go out at every full load, and an
        // open carnival form closes itself when the event says false.
        var runs = Days is not [] && Boxes is not [];
        SystemDao.Instance.SetLock(EnumSystemId.SevenDay, !runs);
        GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.ChangeSevenDayStatus, runs));
        if (!runs || !isFirst) return;

        // Used up only by data that runs, so an empty first answer does not cost the player the
        // tip. It is used up before the other conditions are checked, so if one of them fails, the
        // tip is not tried again until RstData.
        isFirst = false;
        if (SevenDayAllData.mMuseumListId is not [] && SystemDao.Instance.SystemIsOpen(EnumSystemId.SevenDay) && SevenDayReminder.IsDue)
            UiManager.Instance.AddAutoForm(UIFormId.SevenDayTipForm);
    }

    void RefreshEnterRedPoint()
    {
        // Counts of 0 are reported too, which replaces an earlier count after a claim. TakeWhile
        // ends at the first day that is not open, so it relies on the days being listed in order.
        var dots = RedDotDao.Instance;
        dots.RefreshRedDotData((int)EnumSystemId.SevenDayBox, Boxes.Count(box => box.State == ClaimState.Claimable));
        foreach (var day in Days.TakeWhile(day => day.IsOpen))
            dots.RefreshRedDotData((int)day.SystemId, day.mSevenDayTaskDataList.Count(task => task.State == ClaimState.Claimable));
    }

    void TakeScore(int score)
    {
        SevenDayAllData.mScore = score;
        // A box that is already complete stays so, whatever the score. With targets of 50 and 100,
        // a score of 60 completes the first box and leaves the second as it was.
        foreach (var box in Boxes) box.mIsComplete |= score >= box.mTarget;
    }

    void RefreshSevenDayTaskData(GetTaskReward data)
    {
        // The presence of the task decides, not mValue; without it nothing changes. The score is
        // taken before RefreshTaskData because that method also counts the claimable boxes. The
        // push for all data follows because the event for a single task redraws only its row, not
        // the score.
        if (data.mSevenDayTaskData is not { } task) return;

        TakeScore(data.mScore);
        RefreshTaskData(task);
        Push(EventId_SavenDayRefreshAllData);
    }

    void RecBoxReward(GetBoxReward data)
    {
        GMDebug.Log(data.mValue == NetValue.Refused ? "领取宝箱奖励失败" : "领取宝箱奖励成功");
        if (data.mSevenDayBoxData is not { } told) return;

        // The score is set without TakeScore, since the answer itself carries the flags of the
        // claimed box; the other boxes keep theirs.
        SevenDayAllData.mScore = data.mScore;
        foreach (var box in Boxes.Where(box => box.mId == told.mId))
        {
            box.mIsReward = told.mIsReward;
            box.mIsComplete = told.mIsComplete;
            Push(EventId_SavenDayGetBoxReward, userData: box.mId);
        }
        RefreshEnterRedPoint();
    }

    void BuySevenCurrDayGiftBag(BuyGiftBag data)
    {
        if (data.mGiftBag is not { } bag) return;

        TakeScore(data.mScore);
        // The whole bag is replaced, so the page must read it from the day again instead of
        // holding on to the old object.
        foreach (var day in Days.Where(day => day.mSevenCurrDayGiftBag.mId == bag.mId)) day.mSevenCurrDayGiftBag = bag;
        Push(EventId_SavenDayBuyGiftBag, userData: bag.mId);
        RefreshEnterRedPoint();
    }

    void OnEventHandle(GMEventInfo kind, EventPushData amount)
    {
        // Local progress stops once the end time has passed, even while the old data is still
        // held.
        if (Days is [] || GMTimeUtils.CurrentTimeMillis() > SevenDayAllData.mEndTimestamp) return;

        foreach (var task in RunningTasks)
        {
            if (!task.Advance(kind, amount)) continue;

            // Partial progress only redraws the row; completion also goes to TaskEventDao. The red
            // dots are not counted here but in RefreshTaskData.
            if (task.Progress.mIsComplete) TaskEventDao.Instance.PullTaskData(TaskEventDao.Carnival, task.mId, kind.Id);
            Push(EventId_SevenDayRefreshData, userData: task.mId);
        }
    }
}
