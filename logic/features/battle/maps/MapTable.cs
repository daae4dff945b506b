namespace Tavoro.Hotfix;

/// <summary>The maps as the table lays them out: ranges of levels, each cut into maps of one size. Client and server share it.</summary>
public sealed class MapTable(ITableSource tables)
{
    readonly IReadOnlyList<GMBossForecastLayInfo> ranges = tables.All<GMBossForecastLayInfo>();

    /// <summary>The last level that the table speaks of.</summary>
    public int LastLevel => ranges[^1].Max;

    /// <summary>The range that holds a level.</summary>
    public GMBossForecastLayInfo RowOfLevel(int level) => ranges.LastOrDefault(row => row.Min < level) ?? ranges[^1];

    /// <summary>The range that holds a map.</summary>
    public GMBossForecastLayInfo RowOfMap(int mapId) => ranges.LastOrDefault(row => row.StartId <= mapId) ?? ranges[^1];

    /// <summary>The map that holds a level; the first map is 0.</summary>
    public int MapOf(int level)
    {
        var row = RowOfLevel(level);
        return row.StartId + (level - row.Min - 1) / row.Interval;
    }

    public LevelRange LevelsOf(int mapId)
    {
        var row = RowOfMap(mapId);
        var before = row.Min + row.Interval * (mapId - row.StartId);
        return new(before + 1, before + row.Interval);
    }
}
