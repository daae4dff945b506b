namespace Tavoro.Hotfix;

/// <summary>The ranges shown lately. They stay as they are when the layout shifts, and new ones are fitted between.</summary>
sealed class RangeHistory
{
    /// <summary>The levels left free for each map between two known ones.</summary>
    const int SmallestMap = 2;

    /// <summary>So many maps behind the current one are remembered.</summary>
    const int MapsBehind = 2;

    readonly SortedList<int, LevelRange> HistoryRange = [];

    public bool TryGet(int mapId, out LevelRange range) => HistoryRange.TryGetValue(mapId, out range);

    /// <summary>Cuts a range so that it overlaps no neighbour, and remembers it.</summary>
    public LevelRange Add(int mapId, LevelRange range, int currentMapId)
    {
        var (ids, ranges) = (HistoryRange.Keys, HistoryRange.Values);
        var next = ids.Count(id => id < mapId);
        if (next > 0) range = range with { x = Math.Max(range.x, ranges[next - 1].y + Room(ids[next - 1], mapId) + 1) };
        if (next < ids.Count) range = range with { y = Math.Min(range.y, ranges[next].x - Room(mapId, ids[next]) - 1) };

        HistoryRange.Add(mapId, range);
        if (ids[0] < currentMapId - MapsBehind) HistoryRange.RemoveAt(0);
        return range;
    }

    public void Clear() => HistoryRange.Clear();

    static int Room(int lowerMap, int higherMap) => SmallestMap * (higherMap - lowerMap - 1);
}
