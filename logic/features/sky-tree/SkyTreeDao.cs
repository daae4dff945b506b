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
        On<SkyTreeData>(Command_SkyTreeData, RecTree);
        On(Command_SkyTreeGetReward, Init);
        On<ChangeRewardState>(Command_SkyTreeUnLock, RecStep);
        OnError(Command_SkyTreeUnLock, Init);
        On<ChangeSelectReward>(Command_SkyTreeSwitch, RecSwitch);
    }

    public override void Init() => SendData(AskTree);

    public override void RstData() => SkyTreeData = null;

    /// <summary>Sends the request of kind <paramref name="x"/>, about the node <paramref name="y"/> if it needs one.</summary>
    public void SendData(int x, int y = 0)
    {
        switch (x)
        {
            case AskTree:
                Send(Command_SkyTreeData);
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
    public bool ShowLine(int id) => GetLockInfo(id) is { mUnlock: true, mSelect: true };

    /// <summary>Whether there is something to claim.</summary>
    public bool GetButtonState() => SkyTreeData?.mReward.Exists(goods => goods.nums > 0) == true;

    /// <summary>Has the tree's red dot count the nodes whose next step is allowed.</summary>
    public void RefreshEnterRedPoint()
    {
        if (SkyTreeData is { } tree)
            RedDotDao.Instance.RefreshRedDotData((int)EnumSystemId.SkyTree, tree.SkyTreeItemList.Count(node => node.mUpgrade));
    }

    void RecTree(SkyTreeData tree)
    {
        SkyTreeData = tree;
        RefreshEnterRedPoint();
        Push(EventId_SkyTreeRefreshData);
    }

    // The record is still the one from before the step.
    void RecStep(ChangeRewardState reply)
    {
        if (reply.mValue == Succeeded && GetLockInfo(reply.mId) is { } node)
        {
            if (node.mGrade < 1) UiManager.Instance.ShowForm(UIFormId.SkyTreeUpgradeForm, node.mId);
            Push(node.mGrade < 1 ? EventId_SkyTreeUnLockEffect : EventId_SkyTreeUpgradeEffect, userData: node.mId);
        }
        SendData(AskTree);
    }

    void RecSwitch(ChangeSelectReward reply)
    {
        if (reply.mValue == Succeeded) UiManager.Instance.CloseFormIfOpen(UIFormId.SkyTreeUnLockForm);
        foreach (var branch in Branches) GetLockInfo(branch)?.mSelect = branch == reply.mId;
        Push(EventId_SkyTreeRefreshData);
    }
}
