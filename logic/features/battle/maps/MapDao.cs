using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The maps that the levels are grouped into: which one the player is on, what it is called, and its rewards.</summary>
public sealed class MapDao : BaseDao<MapDao>
{
    const float RewardCheckDelaySeconds = 0.1f;
    const int MapsPerRewardCheck = 2;

    readonly MapTable table = new(HotfixGameEntry.DataTable);
    readonly RangeHistory history = new();

    /// <summary>The current map, from 0; -1 before the first login.</summary>
    public int MapId { get; private set; } = -1;

    /// <summary>The levels of the current map.</summary>
    public LevelRange CurRange { get; private set; }

    /// <summary>The current map's row of the table MapInfo.</summary>
    public int MapIndex => IdToIndex(MapId);

    /// <summary>The rows of the table MapInfo.</summary>
    public int MapCount => HotfixGameEntry.DataTable.Table<GMMapInfo>().Count;

    static BattleData Progress => BattleDao.Instance.mBattleData;

    static string RestartLevelKey => $"LastReliveLevel_{UserDao.Instance.UserData.mRoleId}";

    static bool HasRewardDot => RedDotDao.Instance.GetRedPointData((int)EnumSystemId.MapForm) != 0;

    int FrontierMapSize => table.RowOfLevel(Progress.mMaxMapLevel).Interval;

    ReliveLayout Layout { get => field ??= NewLayout(); set; }

    public override void InitData()
    {
        On(Command_CheckMapReward, (ServerReply reply) => Push(EventId_Map, Constant.Notification.CheckMapReward, ReadRewards(reply)));
        On(Command_GetMapReward, () => Push(EventId_Map, Constant.Notification.GetMapReward));
    }

    public override void RstData() => history.Clear();

    /// <summary>Lays the maps out for the records of a login or a relive.</summary>
    public override void Init()
    {
        Layout = NewLayout();
        RefreshMap(isInit: true);
        Layout.LastReliveMapId = Layout.LastReliveLevel < CurRange.x ? LevelToMap(Layout.LastReliveLevel) : MapId;
        if (!HasRewardDot) CheckMapReward();
        history.Clear();
    }

    /// <summary>Begins a new run at a level.</summary>
    public void SetReliveLevel(int level)
    {
        history.Clear();
        KeepRestartLevel(level);
        GMDebug.Log("SetReliveLevel Save");
        Init();
    }

    /// <summary>Follows the battle's level, and announces another map.</summary>
    public void RefreshMap(bool isInit)
    {
        var level = Progress.mMapLevel;
        isInit |= level < CurRange.x;
        if (!isInit && level <= CurRange.y) return;

        var mapId = LevelToMap(level);
        if (!isInit && mapId == MapId) return;

        var isRewardDue = level == Progress.mMaxMapLevel && mapId / MapsPerRewardCheck > MapId / MapsPerRewardCheck;
        if (isRewardDue && !HasRewardDot) Timers.After(Scope.Session, RewardCheckDelaySeconds, CheckMapReward);

        Layout.BaseMapLevel = FrontierMapSize;
        CurRange = GetMapRange(mapId);
        MapId = mapId;
        if (!CurRange.Contains(level)) Rebuild(level);
        Push(EventId_Home, ChangeBgImage);
    }

    /// <summary>The map of a level in this run.</summary>
    public int LevelToMap(int level) => Layout.MapOf(level);

    /// <summary>The levels of a map in this run.</summary>
    public LevelRange GetMapRange(int mapId)
    {
        if (history.TryGet(mapId, out var known)) return known;

        var range = history.Add(mapId, Layout.LevelsOf(mapId), MapId);
        GMDebug.Log($"GetMapRange {mapId} {Layout.LastReliveMapId} {range}");
        return range;
    }

    /// <summary>The map that follows the one of a level, as the table has them.</summary>
    public int CheckNextNewMap(int level) => table.MapOf(level) + 1;

    /// <summary>The levels of a map as the table has them.</summary>
    public LevelRange GetNewMapRange(int mapId) => table.LevelsOf(mapId);

    /// <summary>The range of equal maps that holds a level.</summary>
    public GMBossForecastLayInfo GetIntervalInfoFromLevel(int level) => table.RowOfLevel(level);

    /// <summary>The range of equal maps that holds a map.</summary>
    public GMBossForecastLayInfo GetIntervalInfoFromId(int mapId) => table.RowOfMap(mapId);

    /// <summary>A map's row of the table MapInfo: the maps go through the rows and begin again.</summary>
    public int IdToIndex(int mapId) => mapId % MapCount + 1;

    /// <summary>A map's name; each pass through the rows has names of its own.</summary>
    public string IdToName(int mapId)
    {
        var names = GetConfig(IdToIndex(mapId)).Name;
        return names[mapId / MapCount % names.Length];
    }

    /// <summary>The number in the names of a map's pictures.</summary>
    public int ResourceOf(int mapId) => GetConfig(IdToIndex(mapId)).ResourceId;

    /// <summary>A row of the table MapInfo.</summary>
    public GMMapInfo GetConfig(int id) => HotfixGameEntry.DataTable.Row<GMMapInfo>(id);

    /// <summary>Asks what the maps reached so far have yet to pay.</summary>
    public void CheckMapReward() => Query(Command_CheckMapReward);

    /// <summary>Claims it.</summary>
    public void GetMapReward() => Send(Command_GetMapReward);

    static NetArray<RewardData>? ReadRewards(ServerReply reply)
    {
        try
        {
            return Tool.DeSerialize<NetArray<RewardData>>(reply.Data);
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }

    static void KeepRestartLevel(int level)
    {
        GameEntryBase.Setting.SetInt(RestartLevelKey, level);
        GameEntryBase.Setting.Save();
    }

    ReliveLayout NewLayout()
    {
        var (restartLevel, reliveLevel) = (GameEntryBase.Setting.GetInt(RestartLevelKey, 1), UserDao.Instance.UserData.mReliveLevel);
        if (restartLevel > Progress.mMapLevel)
        {
            GMDebug.LogWarning($"lastReliveLevel > mMapLevel !!!!!!\nlastReliveLevel:{restartLevel}  maxReliveLevel:{reliveLevel}");
            KeepRestartLevel(restartLevel = Progress.mMapLevel);
        }
        GMDebug.Log($"SetReliveLevel CalculaDiff {restartLevel}");

        // A player who has never relived has the relive level 0, which lies on no map.
        return new(table, Math.Max(reliveLevel, 1), restartLevel, FrontierMapSize);
    }

    void Rebuild(int level)
    {
        var mistaken = Position();
        history.Clear();
        MapId = LevelToMap(level);
        CurRange = GetMapRange(MapId);
        GMDebug.LogError($"CurMapRangeError:{mistaken}\nRecalcule:{Position()}");

        string Position() => $"  curlevel:{level}  CurRange{CurRange} mapId:{MapId}";
    }
}
