using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The chapters of milestones. Only the server counts them, and it tells of every change.</summary>
public sealed class MilepostDao : BaseDao<MilepostDao>
{
    /// <summary>The requests of <see cref="SendData"/>.</summary>
    public const int AskForAll = 1, ClaimTask = 2, ClaimBox = 3, AskForChapter = 4;

    /// <summary>The two conditions of <see cref="GetCurrLevelTask"/>.</summary>
    public const int StageCondition = 0, TaskCondition = 1;

    const string MetColor = "#009933", UnmetColor = "#4B5B73";

    /// <summary>Empty until the server has sent it.</summary>
    public MilepostData NewMilepostData { get; private set; } = new();

    List<MilepostItemData> Chapters => NewMilepostData.mMilepostItemDataList;

    MilepostItemData Current => GetShowData(GetCurrUnLockLevel()) ?? new();

    /// <summary>How a milestone's reward stands.</summary>
    public static ClaimState StateOf(ItemTaskEventInfo task) => ClaimState.Of(task.mIsReward, task.mIsComplete);

    public override void InitData()
    {
        On<MilepostData>(Command_MilepostAllData, RecAllData);
        On<MilepostItemData>(Command_MilepostOneData, RecChapter);
        OnAnswer<GetMilepostTaskData>(Command_MilepostTaskReward, RecTaskReward);
        OnAnswer<GetMilepostBoxData>(Command_MilepostBoxReward, RecBoxReward);
    }

    public override void Init() => SendData(AskForAll);

    public override void RstData() => NewMilepostData = new();

    /// <summary>Sends the request numbered <paramref name="x"/>: about a box, or about a chapter and one of its tasks.</summary>
    public void SendData(int x, int y = 0, int z = 0)
    {
        var hub = TaskEventDao.Instance;
        switch (x)
        {
            case AskForAll: hub.Ask(Command_MilepostAllData, new NetIntValue(y)); break;
            case ClaimTask: hub.Claim(Command_MilepostTaskReward, new NetKeyValue<int, int>(y, z)); break;
            case ClaimBox: hub.Claim(Command_MilepostBoxReward, new NetIntValue(y)); break;
            case AskForChapter: hub.Ask(Command_MilepostOneData, new NetIntValue(GetCurrUnLockLevel())); break;
        }
    }

    /// <summary>The number of the current chapter; 0 before the first data.</summary>
    public int GetCurrUnLockLevel() => NewMilepostData.mCurrMilepostId;

    /// <summary>The chapter with a number, or null.</summary>
    public MilepostItemData? GetShowData(int id) => Chapters.Find(chapter => chapter.mId == id);

    /// <summary>A task of a chapter, or null.</summary>
    public ItemTaskEventInfo? GetTaskInfo(int view, int id) => GetShowData(view)?.mTaskList.Find(task => task.mId == id);

    /// <summary>Whether a chapter has an arrow on this side.</summary>
    public bool GetButtonStatus(bool left, int currId) => left ? currId > 1 : currId < GetCurrUnLockLevel() || GetLockStatus(currId);

    /// <summary>Whether the chapter after this one is yet to open.</summary>
    public bool GetLockStatus(int currId) => currId == GetCurrUnLockLevel() && Current.mLockLevel > 0;

    /// <summary>Whether something can be claimed in the chapters on this side.</summary>
    public bool GetButtonRed(bool left, int currId) =>
        Chapters.Exists(chapter => (left ? chapter.mId < currId : chapter.mId > currId) && ClaimableIn(chapter) > 0);

    /// <summary>The share of a chapter's tasks that are complete.</summary>
    public float GetMileposLevelSlider(int currId)
    {
        if (currId < GetCurrUnLockLevel()) return 1;
        return GetShowData(currId)?.mTaskList is [_, ..] tasks ? (float)tasks.Count(task => task.mIsComplete) / tasks.Count : 0;
    }

    /// <summary>One condition of the next chapter, in the colour that says whether it is met.</summary>
    public string GetCurrLevelTask(int x)
    {
        var (text, isMet) = x == StageCondition
            ? ($"到达{Current.mLockLevel}层数", BattleDao.Instance.mBattleData.mMaxMapLevel >= Current.mLockLevel)
            : ("完成本章任务", IsDone(Current));
        return $"<color={(isMet ? MetColor : UnmetColor)}>{text}</color>";
    }

    /// <summary>Puts a list into the order of the form.</summary>
    public List<ItemTaskEventInfo> Sort(List<ItemTaskEventInfo> list) => list.SortBy(StateOf);

    /// <summary>Takes the server's word on one task of the current chapter.</summary>
    public void RefreshTaskData(ItemTaskEventInfo data)
    {
        if (!Current.mTaskList.Replace(data)) return;

        Current.mMilepostBoxData.mIsComplete = IsDone(Current);
        Announce();
    }

    /// <summary>Reports the tasks and boxes that can be claimed.</summary>
    public void RefreshEnterRedPoint() => RedDotDao.Instance.RefreshRedDotData((int)EnumSystemId.Milepost, Chapters.Sum(ClaimableIn));

    static bool IsDone(MilepostItemData chapter) => chapter.mTaskList.TrueForAll(task => task.mIsComplete || task.mEventList is []);

    static int ClaimableIn(MilepostItemData chapter) =>
        chapter.mTaskList.Select(StateOf).Append(chapter.mMilepostBoxData.State).Count(state => state == ClaimState.Claimable);

    void Announce()
    {
        Chapters.Sort((a, b) => a.mId.CompareTo(b.mId));
        foreach (var chapter in Chapters) Sort(chapter.mTaskList);
        Push(EventId_MilepostAllData);
        RefreshEnterRedPoint();
    }

    void RecAllData(MilepostData data)
    {
        NewMilepostData = data;
        Announce();
    }

    void RecChapter(MilepostItemData chapter)
    {
        Chapters.RemoveAll(held => held.mId == chapter.mId);
        Chapters.Add(chapter);
        NewMilepostData.mCurrMilepostId = Math.Max(GetCurrUnLockLevel(), chapter.mId);
        Announce();
    }

    void RecTaskReward(GetMilepostTaskData reply)
    {
        GMDebug.Log(reply.mValue == NetValue.Refused ? "领取任务奖励失败" : "领取任务奖励成功");
        if (reply.mTaskData is { } task && Chapters.Exists(chapter => chapter.mTaskList.Replace(task))) Announce();
    }

    void RecBoxReward(GetMilepostBoxData reply)
    {
        GMDebug.Log(reply.mValue == NetValue.Refused ? "领取宝箱奖励失败" : "领取宝箱奖励成功");
        if (reply.mBoxData is not { } box) return;

        foreach (var chapter in Chapters.Where(chapter => chapter.mMilepostBoxData.mId == reply.mId)) chapter.mMilepostBoxData = box;
        Announce();
        if (reply.mValue != NetValue.Refused) Push(EventId_MilepostBoxData);
    }
}
