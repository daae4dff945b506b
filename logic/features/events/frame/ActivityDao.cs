using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Which activities run, as the server says; from that follow the tabs of the hubs and the entrances of the home screen.</summary>
public sealed partial class ActivityDao : BaseDao<ActivityDao>
{
    const int FirstRecharge = 21;

    /// <summary>The records by id: those of the login in rising order, then those that came later. Null before the first login.</summary>
    public OrderedDictionary<int, ActivityItemData>? ActivityItemDataDict { get; private set; }

    IEnumerable<ActivityItemData> OpenActivities =>
        ActivityItemDataDict?.Values.Where(activity => activity.mStatus == ActivityItemData.Open) ?? [];

    public override void InitData() => On<ActivityItemData?>(Command_RefresActivityState, RefreshActivityData);

    /// <summary>Takes the section of a new snapshot.</summary>
    public void InitData(ActivityData? data)
    {
        ActivityItemDataDict = [];
        foreach (var activity in data?.mActivityItemDataList?.OrderBy(activity => activity.mId).ToList() ?? [])
            ActivityItemDataDict[activity.mId] = activity;

        if (ActivityItemDataDict.Count > 0) Fire(ActivityEventType.RefreshActivityEnter, 0);
    }

    public override void RstData() => ActivityItemDataDict?.Clear();

    /// <summary>Stores the record of one activity, and announces it and its entrance, unless a reconnect has only repeated it.</summary>
    public void RefreshActivityData(ActivityItemData? data)
    {
        if (ActivityItemDataDict is null || data is not { mId: > 0 } || data == Find(data.mId)) return;

        ActivityItemDataDict[data.mId] = data;
        Fire(ActivityEventType.RefreshActivityStatus, data.mId);
        Fire(ActivityEventType.RefreshActivityEnter, data.mEnter);
    }

    /// <summary>The record of an activity; null when the server has reported none.</summary>
    public ActivityItemData? Find(int id) => ActivityItemDataDict?.GetValueOrDefault(id);

    /// <summary>Whether an activity runs.</summary>
    public bool IsOpen(int id) => GetActivityState(id) == ActivityItemData.Open;

    /// <summary>The status of an activity; 0 for an unknown one.</summary>
    public int GetActivityState(int id) => Find(id)?.mStatus ?? 0;

    /// <summary>The entrance of an activity; -1 for an unknown one.</summary>
    public int GetAcitvityEnter(int id) => Find(id)?.mEnter ?? -1;

    /// <summary>Whether any activity of an entrance runs.</summary>
    public bool GetActivityEnterState(int enter) => OpenActivities.Any(activity => activity.mEnter == enter);

    /// <summary>The row of an activity, or null.</summary>
    public GMActivityDataInfo? GetActivityData(int id) => HotfixGameEntry.DataTable.Find<GMActivityDataInfo>(id);

    /// <summary>What the page of an activity says of it.</summary>
    public string RulesOf(int id) => GetActivityData(id)?.Context ?? "";

    /// <summary>When an activity ends, in milliseconds since 1970; null for one without an end.</summary>
    public long? EndOf(int id) => Find(id)?.mFinishTime is >= 1 and var seconds ? seconds * TimeSpan.MillisecondsPerSecond : null;

    /// <summary>The open activities of an entrance, in the order of their tabs.</summary>
    public List<ActivityInfo> ClickActivityEnter(int enter)
    {
        List<ActivityInfo> tabs = [];
        foreach (var activity in OpenActivities.Where(activity => activity.mEnter == enter))
        {
            if (activity.mId == SnatchTreasureDao.Activity && Tool.IsReviewAreaId) continue;

            if (GetActivityData(activity.mId) is { } row) tabs.Add(new(row));
            else GMDebug.LogWarning($"Activity {activity.mId} has no row in ActivityDataInfo.");
        }
        return [.. tabs.OrderBy(tab => tab.Sorting)];
    }

    /// <summary>Closes the first recharge ahead of the server's word, and tells nobody.</summary>
    public void CloseFirstRearchEnter() => Find(FirstRecharge)?.mStatus = ActivityItemData.Closed;

    /// <summary>The feature that names the tab of an activity.</summary>
    public EnumSystemId ToSystenId(int activityId) => activityId switch
    {
        SlotsDao.Activity => EnumSystemId.ActivitySlots,
        RewardDao.Activity => EnumSystemId.ActivityRewardPass,
        RechargeDao.Total or RechargeDao.SecondTotal => EnumSystemId.ActivityTotalRecharge,
        RechargeDao.Daily => EnumSystemId.ActivityDailyRecharge,
        RechargeDao.Continuous => EnumSystemId.ActivityContinuousRecharge,
        RechargeDao.StrengthenStones => EnumSystemId.ActivityStrengthenStone,
        RechargeDao.AdvanceStones => EnumSystemId.ActivityAdvanceStone,
        FestivalRechargeDao.Total => EnumSystemId.FestivalRechargeForm1,
        FestivalRechargeDao.Daily => EnumSystemId.FestivalRechargeForm2,
        FestivalExchangeDao.Spring => EnumSystemId.FestivalExchangeForm1,
        FestivalExchangeDao.Lantern => EnumSystemId.FestivalExchangeForm2,
        GameCenterDao.Boxing => EnumSystemId.BoxingGame,
        GameCenterDao.MergeFruit => EnumSystemId.MergeFruit,
        (int)EnumSystemId.EveryMonthRecharge or (int)EnumSystemId.FestivalTurntable or (int)EnumSystemId.FestivalSignIn =>
            (EnumSystemId)activityId,
        _ => EnumSystemId.ActivitySnatchTreasure,
    };

    void Fire(ActivityEventType kind, int id) => GMNotification.Fire(this, ActivityEventArgs.Create(kind, id));
}
