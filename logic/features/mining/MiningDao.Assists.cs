using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using AssistData = Tavoro.Hotfix.MiningData.BattleInfoData.AssistData;

namespace Tavoro.Hotfix;

// The mercenary that the player lends to friends, and what that earns.
public sealed partial class MiningDao
{
    /// <summary>The mercenary that is marked, but not yet confirmed, as the one to lend.</summary>
    public MercenaryItemData? currBattleSelectItemData { get; set; }

    public int AssistDatasCount => Assists.mAssistDatas.Count;

    /// <summary>Whether the player is still below the cap of assist rewards.</summary>
    public bool IsCanGetBattleRecordReward => Assists.mAssistCount < MiningRules.MostAssists(HighestTier);

    MiningData.BattleInfoData Assists => Record.mBattleData;

    /// <summary>The mercenary that the player lends, or null.</summary>
    public MercenaryItemData? GetBattleMercenray() => MercenaryDao.Instance.GetMercenary(Assists.mConfigId);

    public AssistData? GetRecord(int index) => Assists.mAssistDatas.ElementAtOrDefault(index);

    public bool HasBattleRecordReward() => Assists.mAssistDatas.Exists(record => record.mStatus == AssistData.Waiting);

    /// <summary>The stones that one assist with a mercenary would earn.</summary>
    public int GetHelpYield(int mercenaryId) => Rules.HelpYield(mercenaryId, HighestTier);

    /// <summary>Names the mercenary to lend.</summary>
    public void ReqBattle(int id) => SendId(Command_MiningBattle, id);

    public void ReqBattleRecord() => Query(Command_MiningBattleRecord);

    /// <summary>Claims the reward of a record, or of <see cref="MiningRules.AllRecords"/>.</summary>
    public void ReqBattleGetReward(int id) => Send(Command_MiningBattleGetReward, new NetIntValue(id));

    void ListenToAssists()
    {
        On<NetIntValue>(Command_MiningBattle, RecBattle);
        On<MiningData.BattleInfoData>(Command_MiningBattleRecord, RecBattleRecord);
        On<NetArray<int>>(Command_MiningBattleGetReward, RecBattleGetReward);
    }

    void RecBattle(NetIntValue reply)
    {
        Assists.mConfigId = reply.Value;
        Push(EventId_Mining, MiningBattle);
    }

    void RecBattleRecord(MiningData.BattleInfoData reply)
    {
        Assists.mAssistDatas = reply.mAssistDatas;
        Push(EventId_Mining, MiningBattleRecord);
    }

    void RecBattleGetReward(NetArray<int> paid)
    {
        Assists.mAssistCount += paid.Count;
        foreach (var record in Assists.mAssistDatas.Where(record => paid.Items.Contains(record.mId))) record.mStatus = AssistData.Claimed;
        Push(EventId_Mining, MiningBattleReward);
    }
}
