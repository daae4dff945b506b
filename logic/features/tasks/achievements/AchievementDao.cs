/*
 * Keeps the achievement record and star boxes in step with the server, and tells the page and the
 * red dot about changes. Server messages arrive in the Rec methods and player actions in
 * OnEventHandle; both change Record and then push an EventId_AchieveEvent. ShowAchData is a
 * separately sorted list, so a change to the membership or states in Record reaches it through
 * RefreshShowAchDatas. Box flags follow from the star count in the same way, through
 * RefreshAchStarDatas. Claims go out through TaskEventDao, and their results come back as answers.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's achievements, and the boxes that their stars open.</summary>
public sealed partial class AchievementDao : SectionDao<AchievementDao, AchievementData>
{
    /// <summary>The result of a claim that was paid.</summary>
    public const int Granted = 1;

    const string DataFailure = "成就数据出错：";

    /// <summary>The tasks in the order of the page, as of the last <see cref="RefreshShowAchDatas"/>.</summary>
    public IReadOnlyList<ItemTaskEventInfo> ShowAchData { get; private set; } = [];

    public List<AchStarRewardData> StarDatas => Record.mAchStarRewardDatas;

    /// <summary>The first box for which stars are lacking, if any.</summary>
    public AchStarRewardData? NextStarRewardData => StarDatas.Find(box => !box.mIsComplete);

    /// <summary>The stars of a full bar.</summary>
    public int MaxTargetStar => StarDatas.Select(box => box.mTargetStar).DefaultIfEmpty().Max();

    public override void InitData()
    {
        On<AchievementData>(Command_GetAchieveData, RecAllData, failure: DataFailure);
        On<List<ItemTaskEventInfo>>(Command_PushAchieveData, RecTasks, failure: DataFailure);
        OnAnswer<AchTaskData>(Command_AchieveReward, RecAchieveReward, failure: "领取成就任务奖励收到的回复数据出错：");
        OnAnswer<AchBoxData>(Command_AchieveStarReward, RecStarReward, failure: "领取成就宝箱奖励收到的回复数据出错：");
        Events.OnTaskEvent(OnEventHandle);
    }

    /// <summary>
    /// Recompute reads Record, so the base has to take in the section first.
    /// </summary>
    public override void InitData(AchievementData? section)
    {
        base.InitData(section);
        Recompute();
    }

    /// <summary>
    /// Amounts still held back are dropped, not delivered, so that they do not count towards the
    /// tasks loaded next.
    /// </summary>
    public override void RstData()
    {
        base.RstData();
        ShowAchData = [];
        DropCachedEvents();
    }

    public GMAchievementInfo AchieveInfoById(int id) => HotfixGameEntry.DataTable.Row<GMAchievementInfo>(id);

    public GMAchievementStarInfo? GetAchStarInfoById(int id) => HotfixGameEntry.DataTable.Find<GMAchievementStarInfo>(id);

    /// <summary>The task with an id, or null.</summary>
    public ItemTaskEventInfo? GetAchievementData(int id) => ShowAchData.FirstOrDefault(task => task.mId == id);

    /// <summary>Asks for the whole record.</summary>
    public void GetAllData() => TaskEventDao.Instance.Ask(Command_GetAchieveData);

    /// <summary>Claims an achievement.</summary>
    public void AchieveReward(int id) => TaskEventDao.Instance.Claim(Command_AchieveReward, new NetIntValue(id));

    /// <summary>Claims a box, if there are stars enough.</summary>
    public void StarReward(int id)
    {
        // Relies on the flag that RefreshAchStarDatas last worked out; an unknown id or a box
        // still short of stars sends nothing.
        if (StarDatas.Exists(box => box.mId == id && box.mIsComplete))
            TaskEventDao.Instance.Claim(Command_AchieveStarReward, new NetIntValue(id));
    }

    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo info)
    {
        // An empty list is taken to mean that the whole record has not come yet, so there is
        // nothing to replace.
        if (Record.mAchItemDatas is [])
        {
            Log.Error("同步数据过早，暂时没有数据");
            return;
        }

        Record.mAchItemDatas.Replace(info);
        Push(EventId_AchieveEvent, AchRefreshData, info.mId);
        Recompute();
    }

    /// <summary>Sorts the tasks for the page: by their states, then by their ids read as texts.</summary>
    public void RefreshShowAchDatas()
    {
        // Ordinal text order puts the ids 9, 10 and 100 as 10, 100, 9. SortBy is stable, so this
        // order survives within each state. ToList makes a copy, which leaves the order in Record
        // as it is.
        ShowAchData = Record.mAchItemDatas.OrderBy(task => $"{task.mId}", StringComparer.Ordinal).ToList().SortBy(task => task.State);
        RefreshEnterRedPoint();
    }

    /// <summary>Works out from the table which boxes the stars open.</summary>
    public void RefreshAchStarDatas()
    {
        foreach (var box in StarDatas)
        {
            // The flag is set afresh both ways, from the table's TargetStar and not from the box's
            // own mTargetStar. With 30 stars, a box at 20 is complete and one at 40 is not. A box
            // without a row keeps its flag and is logged.
            if (GetAchStarInfoById(box.mId) is { } row) box.mIsComplete = Record.mStarNum >= row.TargetStar;
            else GMDebug.LogError($"成就星星数据刷新出错：Box {box.mId} has no row in AchievementStarInfo.");
        }
        // Names the first box still short of stars; once every box is complete, this event is not
        // sent.
        if (NextStarRewardData is { } next) Push(EventId_AchieveEvent, AchieveStarUpdateUI, next.mId);
        RefreshEnterRedPoint();
    }

    /// <summary>Reports the tasks and boxes that can be claimed.</summary>
    public void RefreshEnterRedPoint() => RedDotDao.Instance.RefreshRedDotData(
        (int)EnumSystemId.ActiveTaskAchieve,
        ShowAchData.Count(task => task.State == ClaimState.Claimable) + StarDatas.Count(box => box.State == ClaimState.Claimable));

    /// <summary>
    /// The first step reports a red dot count that still rests on the old box flags. The second
    /// sets those flags and reports again, so the last count has both parts up to date.
    /// </summary>
    void Recompute()
    {
        RefreshShowAchDatas();
        RefreshAchStarDatas();
    }

    void RecAllData(AchievementData data)
    {
        TaskEventDao.CountQueued();
        TaskEventDao.Instance.CountUnreported(data.mAchItemDatas);
        InitData(data);
        Push(EventId_AchieveEvent, AchieveUpdateUI, 0);
    }

    /// <summary>
    /// Tasks whose ids are not in the record are ignored. The sorted list is not rebuilt here; an
    /// open AchievementForm does that in UpdateList when it hears the event.
    /// </summary>
    void RecTasks(List<ItemTaskEventInfo> tasks)
    {
        foreach (var task in tasks) Record.mAchItemDatas.Replace(task);
        Push(EventId_AchieveEvent, AchieveUpdateUI, 0);
    }

    void RecAchieveReward(AchTaskData data)
    {
        GMDebug.Log(data.mValue == Granted ? "成就奖励领取成功" : "成就奖励领取失败", TaskLists.LogColor);
        TaskEventDao.CountQueued();
        if (data.mValue == Granted) Record.mStarNum = data.mStarNum;
        // The successor is added only if the claimed task was really in the list, so an answer for
        // an unknown id adds nothing. An answer without a successor leaves the tasks alone. Its
        // place at the end does not matter, since Recompute sorts a copy for the page.
        if (data.mTaskEventData is { } successor && Record.mAchItemDatas.RemoveAll(task => task.mId == data.mId) > 0)
        {
            TaskEventDao.Instance.CountUnreported(successor);
            Record.mAchItemDatas.Add(successor);
        }

        Recompute();
        Push(EventId_AchieveEvent, AchieveUpdateUI, data.mId);
    }

    void RecStarReward(AchBoxData data)
    {
        GMDebug.Log(data.mValue == Granted ? "星星奖励领取成功" : "星星奖励领取失败", TaskLists.LogColor);
        // A null or empty box list ends here, before the star count is touched.
        if (data.mBoxData is not [var told, ..]) return;

        Record.mStarNum = data.mStarNum;
        // ConvertAll builds a new list, in which the told box stands in the old one's place.
        // RefreshAchStarDatas then works out its flag again from the new star count.
        Record.mAchStarRewardDatas = StarDatas.ConvertAll(box => box.mId == told.mId ? told : box);
        RefreshAchStarDatas();
        Push(EventId_AchieveEvent, AchieveStarUpdateUI, data.mId);
    }

    void OnEventHandle(GMEventInfo kind, EventPushData amount)
    {
        // Advances just the first task that waits for this event, and tells nobody when none waits
        // or Advance returns false.
        if (Record.mAchItemDatas.Find(task => task.WaitsFor(kind.Id)) is not { } task || !task.Advance(kind, amount)) return;

        Push(EventId_AchieveEvent, AchRefreshData, task.mId);
        if (!task.Progress.mIsComplete) return;

        // Reached only when this amount completes the task; smaller steps update the row without
        // sorting the list again.
        TaskEventDao.Instance.PullTaskData(TaskEventDao.Achievements, task.mId, kind.Id);
        RefreshShowAchDatas();
    }
}
