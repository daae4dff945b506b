using static Tavoro.Hotfix.BattleBoxSlotItemData;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The boxes that bosses leave behind. The server decides all but the moment at which a count-down is over.</summary>
public sealed class BattleBoxDao : SectionDao<BattleBoxDao, BattleBoxData>
{
    /// <summary>The advert places: for an hour off a box, and for the advert box.</summary>
    public const int SpeedUpPlace = 1008, AdvertBoxPlace = 1009;

    /// <summary>The server's word that no advert box was opened.</summary>
    public const int NoAdvertBox = -1;

    const string LogColor = "FFCC00";

    public IReadOnlyList<BattleBoxSlotItemData> Slots => Record.mBoxSlotItemDataDatas;

    /// <summary>Whether the contents of a box have been asked for and have yet to come.</summary>
    public bool AwaitsContents => IsUnanswered(Command_BattleBoxReward) || IsUnanswered(Command_BattleBoxDiamondOpen);

    public override void InitData()
    {
        OnSlot(Command_BattleBoxGet, "后端返回获得宝箱：", BattleBoxDrop, BattleBoxRefresh);
        OnSlot(Command_BattleBoxOpen, "后端返回开启宝箱完成：", BattleBoxRefresh);
        OnSlot(Command_BattleBoxReward, "后端返回领取奖励结果：", BattleBoxDrop, BattleBoxRefresh);
        OnSlot(Command_BattleBoxAdSpeedUp, "看广告加速宝箱完成：", BattleBoxRefresh);
        OnSlot(Command_BattleBoxDiamondOpen, "后端返回钻石开启宝箱完成：", BattleBoxRefresh, BattleBoxDrop);
        OnSlot(Command_BattleBoxUnlockSlot, "后端返回解锁槽位结果：", BattleBoxUnlockSlot);
        On<NetIntValue>(Command_BattleBoxDropNum, RecDropNum);
        On<NetIntValue>(Command_BattleBoxAdOpen, RecAdOpen);
    }

    /// <summary>The row of a kind of box, or null.</summary>
    public GMBattleBoxInfo? GetBoxInfoByType(int type) =>
        HotfixGameEntry.DataTable.All<GMBattleBoxInfo>().FirstOrDefault(row => row.BoxType == type);

    public BattleBoxSlotItemData? GetBoxSlotDataById(int id) => Record.mBoxSlotItemDataDatas.Find(slot => slot.mId == id);

    public int GetDropBoxNum() => Record.mBoxNum;

    /// <summary>The slots that hold a box.</summary>
    public int BoxNum() => Slots.Count(slot => slot.HoldsBox);

    /// <summary>Makes the boxes ready whose time has run out, and counts all that are.</summary>
    public int OpenedBoxNum()
    {
        var now = GMTimeUtils.CurrentTimeMillis();
        foreach (var slot in Slots)
        {
            if (slot is { HoldsBox: true, mBoxStatus: Opening, mEndTimestamp: not 0 } && slot.mEndTimestamp < now) slot.mBoxStatus = Ready;
        }
        return Slots.Count(slot => slot is { HoldsBox: true, mBoxStatus: Ready });
    }

    public bool CheckHaveOpeningBox() => Slots.Any(slot => slot.mBoxStatus == Opening);

    /// <summary>Replaces the slot of the same id; one that is not known is dropped.</summary>
    public void SetSlotItemData(BattleBoxSlotItemData data) =>
        Record.mBoxSlotItemDataDatas = Record.mBoxSlotItemDataDatas.ConvertAll(slot => slot.mId == data.mId ? data : slot);

    /// <summary>Starts the count-down of the box in a slot.</summary>
    public void ReqOpenBox(int boxId) => Request(Command_BattleBoxOpen, "开启宝箱（开始倒计时）开始：", boxId);

    /// <summary>Claims a box.</summary>
    public void ReqGetReward(int boxId) => RequestContents(Command_BattleBoxReward, "获得宝箱奖励开始：", boxId);

    public void ReqWatchAdSpeedUp(int boxId) => Request(Command_BattleBoxAdSpeedUp, "看广告加速宝箱开始：", boxId);

    /// <summary>Opens a box at once for diamonds.</summary>
    public void ReqDiamondOpen(int boxId) => RequestContents(Command_BattleBoxDiamondOpen, "钻石开启宝箱开始：", boxId);

    public void ReqUnlcokSlot(int boxId) => Request(Command_BattleBoxUnlockSlot, "解锁宝箱槽开始：", boxId);

    public void ReqWatchAdOpenBox()
    {
        GMDebug.Log("看广告开宝箱", LogColor);
        Query(Command_BattleBoxAdOpen);
    }

    void RequestContents(string command, string logLine, int slotId)
    {
        if (!IsUnanswered(command)) Request(command, logLine, slotId);
    }

    void Request(string command, string logLine, int slotId)
    {
        GMDebug.Log($"{logLine}{slotId}", LogColor);
        Send(command, new NetIntValue(slotId));
    }

    void OnSlot(string command, string logLine, params string[] eventKeys) => On<BattleBoxSlotItemData>(command, slot =>
    {
        GMDebug.Log($"{logLine}{slot.mId}", LogColor);
        SetSlotItemData(slot);
        foreach (var key in eventKeys) Push(EventId_BattleBox, key, slot.mId);
    });

    void RecDropNum(NetIntValue count)
    {
        Record.mBoxNum = count.Value;
        Push(EventId_BattleBox, BattleBoxDropNum, count.Value);
    }

    void RecAdOpen(NetIntValue result)
    {
        if (result.Value == NoAdvertBox) return;

        Record.mAdBox = true;
        Push(EventId_BattleBox, BattleBoxAdOpen);
        GMNotification.Fire(this, ActivityEventArgs.Create(ActivityEventType.AdBoxRefreshStatus));
    }
}
