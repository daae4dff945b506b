using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.EnumGuideSystemRewardStatus;

namespace Tavoro.Hotfix;

/// <summary>The showcases that present a newly opened feature: it claims their rewards, and shows one at each new highest level.</summary>
public sealed class GuideShowDao : BaseDao<GuideShowDao>
{
    const float RetrySeconds = 0.5f;

    readonly Dictionary<int, EnumGuideSystemRewardStatus> dicSystem = [];

    /// <summary>The rows that have been queued since the login.</summary>
    readonly HashSet<int> queued = [];

    /// <summary>The highest level that has been looked at; surplus damage may pass several at once.</summary>
    int seenLevel;

    Job? retry;

    /// <summary>The showcases that are yet to be shown.</summary>
    public Queue<GMGuideWindowInfo> NeedOpenForm { get; } = [];

    static int MaxLevel => BattleDao.Instance.mBattleData.mMaxMapLevel;

    static bool IsOff => Tool.IsReviewAreaId || GuideHooks.Instance.IsHeldBack;

    public override void InitData()
    {
        On<NetArray<GuideShowData.SystemData>>(Command_GuideSystemInfo, RecInfo);
        On<IntKeyIntValue>(Command_GuideSystemGetReward, RecGetReward);
        Events.On(Constant.Notification.EventId_BattleMaxLevelUpdate, EventFunction);
    }

    public override void Init() => seenLevel = MaxLevel;

    public override void RstData()
    {
        dicSystem.Clear();
        queued.Clear();
        NeedOpenForm.Clear();
    }

    /// <summary>Asks where the rewards of all showcases stand.</summary>
    public void ReqInfo() => Query(Command_GuideSystemInfo);

    /// <summary>Claims the reward of a showcase, unless that waits for its answer already.</summary>
    public void ReqGetReward(int configId)
    {
        var wish = new NetIntValue(configId);
        if (configId > 0 && !IsUnanswered(Command_GuideSystemGetReward, wish)) Send(Command_GuideSystemGetReward, wish);
    }

    /// <summary>Shows the first showcase of the queue, as soon as the screen is free.</summary>
    public void ShowForm()
    {
        retry?.Cancel();
        if (IsOff || NeedOpenForm.Count == 0) return;

        if (!Foreground.IsFree)
        {
            retry = Timers.After(Scope.Session, RetrySeconds, ShowForm);
            return;
        }

        UiManager.Instance.ShowForm(UIFormId.GuideShowForm);
        GuideDao.Instance.HoldWhileOpen(UIFormId.GuideShowForm);
    }

    void RecInfo(NetArray<GuideShowData.SystemData> value)
    {
        foreach (var entry in value.Items) dicSystem[entry.mConfigId] = (EnumGuideSystemRewardStatus)entry.mStatus;
    }

    void RecGetReward(NetKeyValue<int, int> value)
    {
        if (value.mKey > 0) dicSystem[value.mKey] = (EnumGuideSystemRewardStatus)value.mValue;
    }

    void EventFunction()
    {
        var due = HotfixGameEntry.DataTable.All<GMGuideWindowInfo>().Where(IsDue).ToList();
        seenLevel = MaxLevel;
        if (IsOff) return;

        foreach (var row in due)
        {
            if (queued.Add(row.Id)) NeedOpenForm.Enqueue(row);
            ReqGetReward(row.Id);
        }

        ShowForm();
    }

    bool IsDue(GMGuideWindowInfo row) => dicSystem.GetValueOrDefault(row.Id) switch
    {
        Received => false,
        Receive => true,
        _ => row.Unlock <= MaxLevel && (row.Unlock > seenLevel || queued.Contains(row.Id)),
    };
}
