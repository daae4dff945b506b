using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The road of layers. The server pushes it at the login, and then each milestone that changes.</summary>
public sealed class AlluviumDao : BaseDao<AlluviumDao>
{
    /// <summary>The kinds of <see cref="SendData"/>.</summary>
    public const int AskRoad = 1, AskMilestone = 2, ClaimArrival = 3, ClaimQuest = 4;

    const int BeyondTheEnd = 100, RowsAboveCurrent = 3;
    const string LogColor = "FFCC00";

    /// <summary>The road; null until it has been pushed.</summary>
    public AlluviumData? AlluviumGuideData { get; private set; }

    /// <summary>The milestones in their order; none without a road.</summary>
    public List<AlluviumGuideInfo> Milestones => AlluviumGuideData?.mAlluviumGuideInfoList ?? [];

    static IReadOnlyList<GMGuideQuestInfo> infos => HotfixGameEntry.DataTable.All<GMGuideQuestInfo>();

    static int Layer => BattleDao.Instance.mBattleData.mMaxMapLevel;

    /// <summary>The index of the last row that has been reached; that of the first while none has.</summary>
    static int LastReached => Math.Max(0, infos.TakeWhile(row => row.Unlock <= Layer).Count() - 1);

    public override void InitData()
    {
        On<AlluviumData>(Command_GuideAlluviumData, RecRoad);
        On<AlluviumGuideInfo>(Command_GuideAlluviumInfo, RecMilestone);
        On<RewardData>(Command_GuideAlluviumGetUnLockReward, RecUnLockReward);
        On<RewardData>(Command_GuideAlluviumGetEventReward, RecEventReward);
    }

    public override void Init() => SendData(AskRoad);

    public override void RstData() => AlluviumGuideData = null;

    /// <summary>Sends the request of kind <paramref name="x"/> about the milestone <paramref name="y"/>; the road comes unasked.</summary>
    public void SendData(int x, int y = 0)
    {
        if (x == AskRoad) GMDebug.Log("获取冲层之路页面数据".WrapColor(LogColor));
        else if (x == AskMilestone) Query(Command_GuideAlluviumInfo, new NetIntValue(y));
        else if (x == ClaimArrival) Send(Command_GuideAlluviumGetUnLockReward, new NetIntValue(y));
        else if (x == ClaimQuest) Send(Command_GuideAlluviumGetEventReward, new NetIntValue(y));
    }

    /// <summary>Announces whether a quest's reward waits.</summary>
    public void IsShowRedPoint() =>
        Push(EventId_GuideAlluviumShowRedPoint,
            userData: Milestones.Exists(each => each.mAllowGetEventReward == AlluviumGuideInfo.Claimable));

    public MilestoneStatus GetStatus(int id)
    {
        var place = Milestones.FindIndex(each => each.mId == id);
        if (place < 0 || Layer < Milestones[place].mUnLock) return MilestoneStatus.Locked;

        return Milestones.ElementAtOrDefault(place + 1)?.mUnLock <= Layer ? MilestoneStatus.Passed : MilestoneStatus.Current;
    }

    public AlluviumGuideInfo? GetData(int id) => Milestones.Find(each => each.mId == id);

    public GMGuideQuestInfo? GetInfo(int id) => HotfixGameEntry.DataTable.Find<GMGuideQuestInfo>(id);

    /// <summary>Whether the road ends at this milestone.</summary>
    public bool IsEnd(int id) => Milestones is [.., var last] && id >= last.mId;

    /// <summary>The first milestone that lies ahead; the last one when all are reached.</summary>
    public GMGuideQuestInfo GetNextInfo() => infos.FirstOrDefault(row => row.Unlock > Layer) ?? infos[^1];

    /// <summary>The last milestone that has been reached; the first one while none has.</summary>
    public GMGuideQuestInfo GetCurrInfo() => infos[LastReached];

    /// <summary>The stage at which the road next changes.</summary>
    public int GetCurrLockLayer() => GetNextInfo().Unlock is var next && next > Layer ? next : Layer + BeyondTheEnd;

    /// <summary>The row that belongs at the top of the list, so that the current milestone is in view.</summary>
    public int GetCurrPos() => LastReached == infos.Count - 1 ? LastReached : Math.Max(0, LastReached - RowsAboveCurrent);

    /// <summary>Whether the road is open.</summary>
    public bool GetCurrStatus() => AlluviumGuideData is { mIsOpen: true };

    /// <summary>Whether any quest's reward has yet to be claimed.</summary>
    public bool IsShowForm() => Milestones.Exists(each => each.mAllowGetEventReward < AlluviumGuideInfo.Claimed);

    /// <summary>Closes the road, with its ball, once it has nothing more to give.</summary>
    public void CheckStatus()
    {
        if (IsShowForm()) return;

        AlluviumGuideData?.mIsOpen = false;
        GMDebug.Log("关闭冲层之路页面".WrapColor(LogColor));
        UiManager.Instance.CloseFormIfOpen(UIFormId.AlluviumFloatingBallForm);
        UiManager.Instance.CloseFormIfOpen(UIFormId.AlluviumGuideForm);
    }

    void RecRoad(AlluviumData road)
    {
        AlluviumGuideData = road;
        Push(EventId_GuideAlluvium, EventId_GuideAlluviumData, 0);
        IsShowRedPoint();
    }

    void RecMilestone(AlluviumGuideInfo milestone)
    {
        GMDebug.Log("后端主动同步数据".WrapColor(LogColor));
        if (Milestones.FindIndex(each => each.mId == milestone.mId) is >= 0 and var place)
        {
            Milestones[place] = milestone;
            Push(EventId_GuideAlluvium, EventId_GuideAlluviumData, milestone.mId);
        }
        IsShowRedPoint();
    }

    void RecUnLockReward(RewardData reply)
    {
        if (reply.mValue < 0) UiManager.Instance.ShowTips("领取冲层之路解锁奖励失败");
        else if (GetData(reply.mId) != null) Push(EventId_GuideAlluvium, EventId_GuideAlluviumGetUnLockReward, reply.mId);
    }

    void RecEventReward(RewardData reply)
    {
        if (reply.mValue < 0)
        {
            UiManager.Instance.ShowTips("领取冲层之路任务奖励失败");
        }
        else if (GetData(reply.mId) is { } milestone)
        {
            milestone.mAllowGetEventReward = AlluviumGuideInfo.Claimed;
            Push(EventId_GuideAlluvium, EventId_GuideAlluviumGetEventReward, reply.mId);
        }
        IsShowRedPoint();
    }
}
