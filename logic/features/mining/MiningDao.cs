using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.MiningData;

namespace Tavoro.Hotfix;

/// <summary>The mines and the teams that dig in them. Nothing changes here before the server has answered.</summary>
public sealed partial class MiningDao : SectionDao<MiningDao, MiningData>
{
    public MiningRules Rules { get; } = new(HotfixGameEntry.DataTable);

    /// <summary>The queue that the mine page shows.</summary>
    public int CurrQueueId { get; set; } = 1;

    /// <summary>The mercenaries chosen for the next dig, in their order.</summary>
    public List<int> selects { get; } = [];

    /// <summary>The helper chosen for the next dig, or null.</summary>
    public HelpData? currHelpData { get; set; }

    /// <summary>Whether a mine has been asked for that has yet to be shown.</summary>
    public bool IsDrawing => IsUnanswered(Command_MiningOpenOrRefresh);

    public int UseMineRefreshCount => Record.mMineRefreshCount;
    public int MaxMineRefreshCount => Rules.Params.MiningMineRefreshCount;
    public int LeftMineRefreshCount => MaxMineRefreshCount - UseMineRefreshCount;
    public int MineDiamondRefreshCost => MiningRules.DrawPrice(Record.mMineDiamondRefreshCount);
    public int HelpCount => Record.mHelpDatas.Length;

    /// <summary>Every queue, the locked ones too.</summary>
    public IEnumerable<QueueData> Queues => Enumerable.Range(1, Rules.Params.MiningQueueCount).Select(id => GetQueue(id)!);

    static int HighestTier => MercenaryDao.Instance.MaxReincarnation;

    /// <summary>The teams that have been sent to a queue, while the server has yet to say that they dig.</summary>
    static IEnumerable<ReqStartData> Departing => Unanswered<ReqStartData>(Command_MiningStart);

    public override void InitData()
    {
        On<MiningData>(Command_MiningData, RecRecord);
        On<NetIntValue>(Command_MiningUnLock, RecUnlock);
        On<RecRefreshData>(Command_MiningOpenOrRefresh, RecOpenOrRefresh);
        On<NetArray<HelpData>>(Command_MiningHelp, RecHelpData);
        On<RecStartData>(Command_MiningStart, RecStart);
        OnError(Command_MiningStart, () => Push(EventId_Mining, MiningRenewed));
        On<NetIntValue>(Command_MiningSpeed, reply => Complete(reply.Value));
        On<NetIntValue>(Command_MiningMiningGetReward, RecMiningGetReward);
        ListenToAssists();
        ListenToPillages();
    }

    public override void InitData(MiningData? section)
    {
        base.InitData(section);
        UpdateCanPillageData();
    }

    public override void RstData()
    {
        base.RstData();
        CurrQueueId = 1;
        canPillageDatas = [];
        currBattleSelectItemData = null;
        ClearChoice();
    }

    /// <summary>A queue by its number; null for a number that none has.</summary>
    public QueueData? GetQueue(int id)
    {
        if (id < 1 || id > Rules.Params.MiningQueueCount) return null;
        if (Record.mQueueDatas.Find(queue => queue.mId == id) is { } known) return known;

        Record.mQueueDatas.Add(new() { mId = id });
        return Record.mQueueDatas[^1];
    }

    /// <summary>Whether a queue is the next that can be bought.</summary>
    public bool IsForSale(QueueData queue) =>
        queue.Status == EnumMiningQueueStatus.Lock && GetQueue(queue.mId - 1) is { Status: not EnumMiningQueueStatus.Lock };

    /// <summary>Whether a team has been sent to a queue, and the server has yet to say that it digs.</summary>
    public bool IsDeparting(int queueId) => Departing.Any(team => team.mValue == queueId);

    /// <summary>Whether a mercenary is busy in a queue whose stones have yet to be collected, or on the way there.</summary>
    public bool MercenaryIsBattle(int configId) =>
        Departing.Any(team => team.mConfigIds!.Contains(configId)) || Record.mQueueDatas.Exists(queue =>
            queue.Status is EnumMiningQueueStatus.Mining or EnumMiningQueueStatus.Unclaimed && queue.mBattles.Contains(configId));

    /// <summary>Whether a mercenary can be sent to dig.</summary>
    public bool CanDig(int configId) => MercenaryDao.Instance.GetMercenary(configId)?.mLevel > 0 && !MercenaryIsBattle(configId);

    public HelpData? GetHelp(int index) => Record.mHelpDatas.ElementAtOrDefault(index);

    public HelpData? GetHelpByRoleId(long roleId) => Array.Find(Record.mHelpDatas, helper => helper.mRoleId == roleId);

    /// <summary>The stones of a mine without its diggers.</summary>
    public int GetMineYield(GMMiningInfo mine) => MiningRules.YieldOf(mine, HighestTier);

    /// <summary>The seconds that the chosen mercenaries add to a dig.</summary>
    public int GetSelectTime() => Rules.SecondsOf(selects);

    /// <summary>The stones that the chosen diggers add; <paramref name="add"/> is what the gear adds through them.</summary>
    public int GetSelectYield(out int add)
    {
        var diggers = selects.ConvertAll(id => (Id: id, Tier: MercenaryDao.Instance.GetMercenary(id)?.mReincarnation ?? 0));
        if (currHelpData is { mConfigId: > 0 } helper) diggers.Add((helper.mConfigId, helper.mReincarnation));

        add = diggers.Count * MiningRules.BonusPerHead(EquipDao.Instance.GetAverageStrengthenLevel());
        return diggers.Sum(digger => Rules.StonesOf(digger.Id, digger.Tier));
    }

    /// <summary>Forgets who was chosen for the next dig.</summary>
    public void ClearChoice()
    {
        selects.Clear();
        currHelpData = null;
    }

    /// <summary>Marks the digs whose time is over. The store keeps no clock: whoever shows the queues calls this.</summary>
    public void CompleteDueDigs()
    {
        foreach (var queue in Record.mQueueDatas)
        {
            if (queue is { Status: EnumMiningQueueStatus.Mining, LeftTime: <= 0 }) Complete(queue.mId);
        }
    }

    public void ReqUnlock(int id) => SendId(Command_MiningUnLock, id);

    /// <summary>Asks for a mine for a queue, in place of any that it has found.</summary>
    public void ReqOpenOrRefresh(int id)
    {
        if (!IsUnanswered(Command_MiningOpenOrRefresh)) SendId(Command_MiningOpenOrRefresh, id);
    }

    public void ReqHelpData() => Query(Command_MiningHelp);

    /// <summary>Starts a dig with a whole team, and with the helper of a friend unless <paramref name="roleId"/> is 0.</summary>
    public void ReqStart(int queueId, int[] configIds, long roleId)
    {
        if (configIds.Length == MiningRules.TeamSize)
            Send(Command_MiningStart, new ReqStartData(queueId, configIds, roleId));
    }

    public void ReqSpeed(int id) => SendId(Command_MiningSpeed, id);

    public void ReqMiningGetReward(int id) => SendId(Command_MiningMiningGetReward, id);

    void SendId(string command, int id)
    {
        if (id >= 1) Send(command, new NetIntValue(id));
    }

    void Change(int id, string announcement, Action<QueueData> change)
    {
        if (GetQueue(id) is not { } queue) return;

        change(queue);
        Push(EventId_Mining, announcement, id);
    }

    void Complete(int id) => Change(id, MiningComplete, queue => queue.Status = EnumMiningQueueStatus.Unclaimed);

    void RecRecord(MiningData record)
    {
        record.mHelpDatas = Record.mHelpDatas;
        InitData(record);
        Push(EventId_Mining, MiningRenewed);
    }

    void RecUnlock(NetIntValue reply) => Change(reply.Value, MiningUnlock, queue => queue.Status = EnumMiningQueueStatus.Free);

    void RecOpenOrRefresh(RecRefreshData reply)
    {
        Record.mMineRefreshCount = reply.mCount;
        Record.mMineDiamondRefreshCount = reply.mDiamondCount;
        Change(reply.mQueueId, MiningOpenOrRefresh, queue => queue.mLevel = reply.mLevel);
    }

    void RecHelpData(NetArray<HelpData> reply)
    {
        Record.mHelpDatas = [.. reply.Items.OrderByDescending(helper => (helper.mReincarnation, helper.mConfigId))];
        currHelpData = GetHelpByRoleId(currHelpData?.mRoleId ?? 0);
        Push(EventId_Mining, MiningHelpData);
    }

    void RecStart(RecStartData reply)
    {
        var dig = reply.mQueueData;
        Change(dig.mId, MiningStart, queue =>
        {
            queue.Status = EnumMiningQueueStatus.Mining;
            queue.mTimestamp = dig.mTimestamp;
            queue.mBattles = dig.mBattles;
            queue.mRoleId = dig.mRoleId;
            queue.mCount = dig.mCount;
        });
        PushTaskEvent(TaskEvent.MinesStarted, 1);
    }

    void RecMiningGetReward(NetIntValue reply) => Change(reply.Value, MiningGetReward, queue =>
    {
        queue.Status = EnumMiningQueueStatus.Free;
        queue.mTimestamp = 0;
        queue.mLevel = 0;
        queue.mBattles = [];
    });
}
