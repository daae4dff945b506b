using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// The counts behind the red dots. Most come from the server; the red points, which the table RedPointInfo groups under parents,
/// are reported by their features. Every change is announced with <see cref="PullRedDotData"/> and the dot's id.
/// </summary>
public sealed class RedDotDao : BaseDao<RedDotDao>
{
    /// <summary>Counts of the client's, each of which stands in for a dot of the server while that is 0.</summary>
    public const int FestivalCompanion = 319011, WelfareCompanion = 408001, DiamondTabCompanion = 408031;

    const float PullSeconds = 60;

    /// <summary>A red point that belongs to no feature.</summary>
    const int LoosePoint = 10800;

    /// <summary>A feature and its pages differ in the last two digits of their ids only.</summary>
    const int IdsOfFeature = 100;

    /// <summary>The buildings whose dots the city's tab shows; the first that has one gives the count.</summary>
    static readonly EnumSystemId[] mCityRed =
    [
        EnumSystemId.Pet, EnumSystemId.Friend, EnumSystemId.Talent, EnumSystemId.Museum, EnumSystemId.Union, EnumSystemId.UnionBuild,
        EnumSystemId.SkyTree,
    ];

    static readonly (int Id, int Companion)[] Pairs =
    [
        ((int)EnumSystemId.FestivalForm, FestivalCompanion), ((int)EnumSystemId.WelfareForm, WelfareCompanion),
        ((int)EnumSystemId.WelfareForm3, DiamondTabCompanion),
    ];

    readonly Dictionary<int, int> mRedDotItemDataMap = [];
    readonly Dictionary<int, int> mRedPointDataDict = [];
    ILookup<int, int>? mParentRedPointDataDict;
    Job? pull;

    public override void InitData()
    {
        On<RedDotData>(Command_PullRedDot, data => RecRedDot(data.mRedDotItemDatas));
        On<RedDotData>(Command_PullOneRedDot, data => RecRedDot(data.mRedDotItemDatas));
    }

    /// <summary>Takes the section of a new snapshot, and asks for the server's dots once a minute from now on.</summary>
    public void InitData(RedDotData? data)
    {
        foreach (var item in data?.mRedDotItemDatas ?? []) mRedDotItemDataMap[item.mId] = item.mCount;
        mParentRedPointDataDict ??= InitRedPointData();
        pull?.Cancel();
        pull = Timers.Every(Scope.Session, PullSeconds, GetRedDotPointData);
    }

    public override void RstData()
    {
        mRedDotItemDataMap.Clear();
        mRedPointDataDict.Clear();
    }

    /// <summary>The count of the dot with this id, from whichever side keeps it.</summary>
    public int RedDotCount(int systemId) => systemId switch
    {
        < 1 => 0,
        (int)EnumSystemId.MainCity => CityCount(),
        _ => IsRedPoint(systemId) ? GetRedPointData(systemId) : ServerCount(systemId),
    };

    /// <summary>The count of a red point; for a parent, its own and those of its children.</summary>
    public int GetRedPointData(int id)
    {
        if (mParentRedPointDataDict?.Contains(id) == true) return mParentRedPointDataDict[id].Sum(mRedPointDataDict.GetValueOrDefault);
        if (mRedPointDataDict.TryGetValue(id, out var count)) return count;

        GMDebug.Log("红点表里没有对应的子红点");
        return 0;
    }

    /// <summary>The parent of a red point; 0 when it has none.</summary>
    public int GetParentId(int childId) => HotfixGameEntry.DataTable.Find<GMRedPointInfo>(childId) is { } row ? ParentOf(row) : 0;

    /// <summary>Takes a feature's count of a red point. Before the first login there is nowhere to put it.</summary>
    public void RefreshRedDotData(int redId, int count)
    {
        if (mParentRedPointDataDict is null || !Store(mRedPointDataDict, redId, count)) return;

        Announce(redId);
        if (GetParentId(redId) is > 0 and var parent) Announce(parent);
    }

    /// <summary>Sets a count among the server's, ahead of the server. Only a companion is announced, as its partner.</summary>
    public void RefreshGuideRedData(int redDotId, int count)
    {
        mRedDotItemDataMap[redDotId] = count;
        foreach (var pair in Pairs.Where(pair => pair.Companion == redDotId)) Announce(pair.Id);
    }

    /// <summary>Stores one dot of the server, and announces it if its count is new.</summary>
    public void RefreshRedDot(RedDotItemData data)
    {
        if (Store(mRedDotItemDataMap, data.mId, data.mCount)) Announce(data.mId);
    }

    /// <summary>Stores and announces dots of the server; those that are not named stay as they are.</summary>
    public void RecRedDot(List<RedDotItemData> data)
    {
        foreach (var item in data)
        {
            mRedDotItemDataMap[item.mId] = item.mCount;
            Announce(item.mId);
        }

        if (data.Exists(item => (EnumSystemId)item.mId is not EnumSystemId.SkyTree and var id && mCityRed.Contains(id)))
            Push(EventId_System, RefreshMainCityBtnStatus);
    }

    /// <summary>Tells the server that so many of the new things behind a dot have been seen.</summary>
    public void ClearRedDot(int RedDotId, int RedDotNum) => Send(Command_ClearRedDot, new RedData { mId = RedDotId, mValue = RedDotNum });

    /// <summary>Tells the server that all behind a dot has been seen, if the dot has a count.</summary>
    public void RedClaer(int redDotId)
    {
        if (RedDotCount(redDotId) != 0) ClearRedDot(redDotId, 0);
    }

    /// <summary>Asks for all dots of the server.</summary>
    public void GetRedDotPointData() => Query(Command_PullRedDot);

    static bool IsRedPoint(int id) =>
        id == LoosePoint
        || id / IdsOfFeature is (int)EnumSystemId.ActiveTaskForm / IdsOfFeature or (int)EnumSystemId.VIPSystem / IdsOfFeature
        || (EnumSystemId)id is (>= EnumSystemId.SevenDay and <= EnumSystemId.SevenDayBox)
            or EnumSystemId.EveryDayRechargeForm or EnumSystemId.EveryDayRecharge
            or EnumSystemId.MilepostForm or EnumSystemId.Milepost or EnumSystemId.ActiveTaskMilepost
            or EnumSystemId.PropsDelivery or EnumSystemId.FirstRecharge;

    static int ParentOf(GMRedPointInfo row) => row.ParentsId.Length == 0 ? 0 : int.Parse(row.ParentsId);

    // The tree has two levels, and a parent counts towards itself.
    static ILookup<int, int> InitRedPointData()
    {
        var rows = HotfixGameEntry.DataTable.Table<GMRedPointInfo>().Rows;
        var parents = rows.Where(row => ParentOf(row) == 0).Select(row => row.Id).ToHashSet();
        return rows.Select(row => (Parent: parents.Contains(row.Id) ? row.Id : ParentOf(row), row.Id))
            .Where(point => parents.Contains(point.Parent))
            .ToLookup(point => point.Parent, point => point.Id);
    }

    /// <summary>Says whether the count is another than before.</summary>
    static bool Store(Dictionary<int, int> counts, int id, int count)
    {
        var isNew = !counts.TryGetValue(id, out var known) || known != count;
        counts[id] = count;
        return isNew;
    }

    int CityCount() => mCityRed.Select(id => (int)id).Where(SystemDao.Instance.SystemIsShowRed)
        .Select(id => mRedDotItemDataMap.GetValueOrDefault(id)).FirstOrDefault(count => count > 0);

    int ServerCount(int id)
    {
        if (!mRedDotItemDataMap.TryGetValue(id, out var count) || count > 0) return count;
        return mRedDotItemDataMap.GetValueOrDefault(Pairs.FirstOrDefault(pair => pair.Id == id).Companion, count);
    }

    void Announce(int id) => Push(EventId_RedDot, PullRedDotData, id);
}
