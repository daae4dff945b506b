using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.MiningData;

namespace Tavoro.Hotfix;

// The mines of other players.
public sealed partial class MiningDao
{
    /// <summary>The targets on show: everybody's first mine, then everybody's second, and so on.</summary>
    public MiningPillageItemData[] canPillageDatas { get; private set; } = [];

    public int PillageDatasCount => canPillageDatas.Length;
    public int MaxPillageRefreshCount => Rules.Params.MinePillageRefreshCount;
    public int UsePillageRefreshCount => Math.Min(Record.mPillageRefreshCount, MaxPillageRefreshCount);
    public int LeftPillageRefreshCount => MaxPillageRefreshCount - UsePillageRefreshCount;
    public int MaxPillageCount => Rules.Params.MinePillageCount;
    public int UsePillageCount => Math.Min(Record.mPillageCount, MaxPillageCount);
    public int LeftPillageCount => MaxPillageCount - UsePillageCount;
    public int DiamondPillagCost => MiningRules.PillagePrice(Record.mDiamondPillageCount);

    public MiningPillageItemData? GetPillageByIndex(int index) => canPillageDatas.ElementAtOrDefault(index);

    public MiningPillageItemData? GetPillageByRoleId(long roleId) => Array.Find(canPillageDatas, target => target.roleId == roleId);

    /// <summary>Whether targets have been asked for that have yet to come.</summary>
    public bool IsSearching => IsUnanswered(Command_MiningPillageData);

    /// <summary>Asks for the day's first list of targets, or for another.</summary>
    public void ReqPillageData()
    {
        if (!IsUnanswered(Command_MiningPillageData)) Send(Command_MiningPillageData);
    }

    /// <summary>
    /// Pillages a mine, and says whether the server was asked: not while others are unanswered that may change the price.
    /// </summary>
    public bool ReqPillage(long roleId, int queueId)
    {
        var underWay = Unanswered<NetKeyValue<long, int>>(Command_MiningPillage).Count();
        if (roleId < 1 || queueId < 1 || (underWay > 0 && underWay >= LeftPillageCount)) return false;

        Send(Command_MiningPillage, new NetKeyValue<long, int>(roleId, queueId));
        return true;
    }

    void ListenToPillages()
    {
        On<RecPillageData>(Command_MiningPillageData, RecPillageData);
        On<RecPillageData>(Command_MiningPillage, RecPillage);
        OnError(Command_MiningPillage, RecPillageRefused);
    }

    void RecPillageData(RecPillageData reply)
    {
        Record.mPillageDatas = reply.mPillageDatas;
        Record.mPillageRefreshCount = reply.mCount;
        UpdateCanPillageData();
        if (PillageDatasCount == 0) UiManager.Instance.ShowTips("暂无可掠夺矿产");
        Push(EventId_Mining, MiningBattlePillageData);
    }

    void RecPillage(RecPillageData reply)
    {
        MarkPillaged(reply);
        if (LeftPillageCount > 0) Record.mPillageCount++;
        else Record.mDiamondPillageCount++;
        Push(EventId_Mining, MiningBattlePillage);
        PushTaskEvent(TaskEvent.MinesRaided, 1);
    }

    // A refusal names the mine if there is nothing left in it.
    void RecPillageRefused(ServerReply refusal)
    {
        MarkPillaged(refusal.Read<RecPillageData>());
        Push(EventId_Mining, MiningRenewed);
    }

    void MarkPillaged(RecPillageData reply)
    {
        var owner = Array.Find(Record.mPillageDatas, each => each.mRoleId == reply.mRoleId);
        owner?.mMineDatas.FirstOrDefault(mine => mine.mId == reply.mMineData?.mId)?.mIsPillaged = true;
    }

    void UpdateCanPillageData() => canPillageDatas =
    [
        .. Record.mPillageDatas
            .SelectMany(owner => owner.mMineDatas.Select((mine, round) => (Round: round, Target: TargetOf(owner, mine))))
            .OrderBy(each => each.Round)
            .Take(MiningRules.TargetCount)
            .Select(each => each.Target),
    ];

    MiningPillageItemData TargetOf(PillageData owner, PillageData.MineData mine) =>
        new(owner.mRoleId, owner.mName, Rules.Params.GetRoleHead(owner.mIcon), mine);
}
