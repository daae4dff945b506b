using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The sky tree. The server works out all that it yields, so every step and claim is followed by a new record.</summary>
public sealed class SkyTreeDao : BaseDao<SkyTreeDao>
{
    /// <summary>The kinds of <see cref="SendData"/>.</summary>
    public const int AskTree = 1, Claim = 2, Step = 3, Switch = 5;

    /// <summary>The outcomes that the replies name.</summary>
    public const int Succeeded = 1, Failed = -1;

    /// <summary>The advert that doubles a harvest.</summary>
    public const int AdPlace = 1017;

    const string LogColor = "FFCC00";

    /// <summary>The nodes of which only one yields at a time.</summary>
    public static IReadOnlyList<int> Branches { get; } = [3, 4, 5];

    /// <summary>The last record; null until the first has come.</summary>
    public SkyTreeData? SkyTreeData { get; private set; }

    static ITableSource Tables => HotfixGameEntry.DataTable;

    /// <summary>The row that tells the stones of an hour at a map level; none outside the table, whose last row only ends it.</summary>
    public static GMSkyTreeStrengthenStoneInfo? GetSkyTreeStrengthenStoneInfo(ITableSource tables, int level)
    {
        var bands = tables.All<GMSkyTreeStrengthenStoneInfo>();
        return level < bands[^1].UnLock ? bands.LastOrDefault(band => band.UnLock <= level) : null;
    }

    public override void InitData()
    {
        OnLogged<SkyTreeData>(Command_SkyTreeData, "天空之树数据：", RecTree);
        OnLogged<NetIntValue>(Command_SkyTreeGetReward, "天空之树领取奖励：", RecClaim);
        OnLogged<ChangeRewardState>(Command_SkyTreeUnLock, "天空之树解锁/升级：", RecStep);
        OnLogged<ChangeSelectReward>(Command_SkyTreeSwitch, "天空之树切换奖励：", RecSwitch);
        OnError(Command_SkyTreeUnLock, Init);
    }

    public override void Init() => SendData(AskTree);

    public override void RstData() => SkyTreeData = null;

    /// <summary>Sends the request of kind <paramref name="x"/>, about the node <paramref name="y"/> if it needs one.</summary>
    public void SendData(int x, int y = 0)
    {
        switch (x)
        {
            case AskTree:
                Query(Command_SkyTreeData);
                break;
            case Claim:
                Send(Command_SkyTreeGetReward);
                break;
            case Step:
                Send(Command_SkyTreeUnLock, new NetIntValue(y));
                break;
            case Switch:
                Push(EventId_SkyTreeRefreshData);
                Send(Command_SkyTreeSwitch, new NetIntValue(y));
                break;
        }
    }

    /// <summary>The record of a node, or null.</summary>
    public SkyTreeItemData? GetLockInfo(int id) => SkyTreeData?.SkyTreeItemList.Find(node => node.mId == id);

    public GMSkyTreeInfo? GetSkyTreeInfo(int id) => Tables.Find<GMSkyTreeInfo>(id);

    /// <summary>The rows of a node at a level.</summary>
    public List<GMSkyTreeProfitInfo> GetSkyTreeProfitInfo(int id, int grade) =>
        [.. Tables.All<GMSkyTreeProfitInfo>().Where(row => row.Corresponding == id && row.Level == grade)];

    /// <summary>Whether the line to a node is lit.</summary>
    public bool ShowLine(int id)
    {
        if (SkyTreeData is not { SkyTreeItemList.Count: > 0 }) GMDebug.LogError("天空之树数据有问题");
        return GetLockInfo(id) is { mUnlock: true, mSelect: true };
    }

    /// <summary>Whether there is something to claim.</summary>
    public bool GetButtonState() => SkyTreeData?.mReward.Exists(goods => goods.nums > 0) == true;

    /// <summary>Has the tree's red dot count the nodes whose next step is allowed.</summary>
    public void RefreshEnterRedPoint()
    {
        if (SkyTreeData is { } tree)
            RedDotDao.Instance.RefreshRedDotData((int)EnumSystemId.SkyTree, tree.SkyTreeItemList.Count(node => node.mUpgrade));
    }

    void OnLogged<TRecord>(string command, string prefix, Action<TRecord> handler) => On(command, reply =>
    {
        GMDebug.Log((prefix + reply.Data).WrapColor(LogColor));
        handler(reply.Read<TRecord>());
    });

    void RecTree(SkyTreeData tree)
    {
        SkyTreeData = tree;
        RefreshEnterRedPoint();
        Push(EventId_SkyTreeRefreshData);
    }

    void RecClaim(NetIntValue reply)
    {
        if (reply.Value == Failed) GMDebug.Log("领取奖励失败，前端主动刷新奖励数据");
        SendData(AskTree);
    }

    void RecStep(ChangeRewardState reply)
    {
        var succeeded = reply.mValue == Succeeded;
        GMDebug.Log(succeeded ? "解锁/升级奖励成功，前端主动刷新奖励数据" : "解锁/升级奖励失败，前端主动刷新奖励数据");
        if (succeeded && GetLockInfo(reply.mId) is { } node) Celebrate(node);
        SendData(AskTree);
    }

    // The record is still the one from before the step.
    void Celebrate(SkyTreeItemData node)
    {
        var wasLocked = node.mGrade < 1;
        GMDebug.Log(wasLocked ? $"解锁成功：{node.mId}".WrapColor(LogColor) : $"升级成功：{node.mId}");
        if (wasLocked) Foreground.ShowAnswer(() => UiManager.Instance.ShowForm(UIFormId.SkyTreeUpgradeForm, node.mId));
        Push(wasLocked ? EventId_SkyTreeUnLockEffect : EventId_SkyTreeUpgradeEffect, userData: node.mId);
    }

    void RecSwitch(ChangeSelectReward reply)
    {
        GMDebug.Log(reply.mValue == Succeeded ? "切换奖励成功" : "切换奖励失败");
        if (reply.mValue == Succeeded) UiManager.Instance.CloseFormIfOpen(UIFormId.SkyTreeUnLockForm);
        foreach (var branch in Branches) GetLockInfo(branch)?.mSelect = branch == reply.mId;
        Push(EventId_SkyTreeRefreshData);
    }
}
