using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The ranking events. The first answer of a session brings all of them; later ones bring some up to date.</summary>
public sealed class RushRankingDao : BaseDao<RushRankingDao>
{
    const int FirstEvent = 1, FirstPull = 1;

    int mPullNumber;

    /// <summary>Null until the first answer.</summary>
    public RushRankingData? RushRankingData { get; private set; }

    List<RushRankingItemData> Items => RushRankingData?.mRushRankingItemDatas ?? [];

    public override void InitData()
    {
        On(Command_RushRankingData, RushRankingDataRec);
        On<RushRankingItemData>(Command_RushRankingAdd, RushRankingDataAdd);
    }

    public override void Init() => PullRushRankingData(FirstEvent);

    public override void RstData()
    {
        RushRankingData = null;
        mPullNumber = 0;
    }

    /// <summary>Asks for the standings of an event.</summary>
    public void PullRushRankingData(int id)
    {
        // A first answer that was lost is asked for again.
        mPullNumber = RushRankingData is null ? FirstPull : mPullNumber + 1;
        GMDebug.Log($"获取冲榜数据:{id} {mPullNumber}");
        Query(Command_RushRankingData, new PushRushRankingItemData(id, mPullNumber));
    }

    public RushRankingItemData? GetItemData(int id) => Items.Find(item => item.mId == id);

    /// <summary>The events that are open.</summary>
    public List<RushRankingItemData> GetAllRushRankingItemData() => Items.FindAll(item => item.mIsOpen);

    /// <summary>What a rank brings in an event; null for nothing.</summary>
    public RushRankingRewardInfo? GetRankReward(int rank, int type) =>
        RushRankingData?.mRushRankingRewardInfos.Find(reward => reward.mType == type && reward.Covers(rank));

    /// <summary>The rows of an event's list.</summary>
    public IEnumerable<RushRankingItemInfo> RowsOf(RushRankingItemData item) =>
        item.mRankingDatas.Select(place => RowOf(place, item.mId, isOwn: false));

    /// <summary>The row that is set apart for the player.</summary>
    public RushRankingItemInfo OwnRowOf(RushRankingItemData item) => RowOf(item.mMyRankingData, item.mId, isOwn: true);

    /// <summary>Whether any event is open.</summary>
    public bool ShowRankingForm() => Items.Exists(item => item.mIsOpen);

    /// <summary>Whether this event is open.</summary>
    public bool ShowRankignItemForm(int id) => GetItemData(id) is { mIsOpen: true };

    /// <summary>The first open event; -1 for none.</summary>
    public int RushRankingDeafultOpenId() => Items.Find(item => item.mIsOpen)?.mId ?? -1;

    /// <summary>Closes an event whose end has passed.</summary>
    public void RushRankingDel(int id)
    {
        GetItemData(id)?.mIsOpen = false;
        Push(EventId_RushRankingDataRemove, userData: id);
    }

    RushRankingItemInfo RowOf(RankingData place, int id, bool isOwn) => new(place, id, isOwn, GetRankReward(place.mSequence, id)?.mReward);

    void RushRankingDataRec(ServerReply reply)
    {
        GMDebug.Log($"收到冲榜数据：{reply.Data}");
        if (Tool.DeSerialize<RushRankingData>(reply.Data) is { mRushRankingItemDatas: [var first, ..] } answer)
        {
            if (mPullNumber == FirstPull || RushRankingData is null) RushRankingData = answer;
            else answer.mRushRankingItemDatas.ForEach(Replace);
            RushRankingData.mRushRankingItemDatas = [.. Items.OrderBy(item => item.mPos)];
            Push(EventId_RushRankingDataRec, userData: first.mId);
            Push(EventId_LoadingOpenForm, userData: (int)UIFormId.RushRankingForm);
        }

        CheckRankingStatus();
    }

    void RushRankingDataAdd(RushRankingItemData item)
    {
        Replace(item);
        Push(EventId_RushRankingDataAdd, userData: item.mId);
        CheckRankingStatus();
    }

    void Replace(RushRankingItemData item)
    {
        if (Items.FindIndex(held => held.mId == item.mId) is >= 0 and var place) Items[place] = item;
    }

    void CheckRankingStatus()
    {
        SystemDao.Instance.SetLock(EnumSystemId.RushRankingForm, false);
        GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.ChangeRushRankingStatus, ShowRankingForm()));
    }
}
