namespace Tavoro.Hotfix;

/// <summary>
/// The maps of one run. Above the level of the last relive they are the table's. Below it they grow, one by one, towards the
/// level of the restart, so that the stretch which the player races through has few of them.
/// </summary>
sealed class ReliveLayout
{
    /// <summary>Where the restart's map and the one before it begin, as shares of the restart level.</summary>
    const float NearShare = 0.8f, FarShare = 0.4f;

    readonly MapTable table;
    readonly int reliveLevel;

    /// <summary>The first map that the relive has left as it is.</summary>
    readonly int firstTableMap;

    readonly int firstTableLevel;

    /// <summary>The levels that each map has more than the one above it.</summary>
    readonly int diff;

    public ReliveLayout(MapTable table, int reliveLevel, int restartLevel, int baseMapLevel)
    {
        (this.table, this.reliveLevel, LastReliveLevel, BaseMapLevel) = (table, reliveLevel, restartLevel, baseMapLevel);
        firstTableMap = table.MapOf(reliveLevel) + 1;
        firstTableLevel = table.LevelsOf(firstTableMap).x;

        var levels = firstTableLevel - restartLevel - 1;
        var maps = Ceiling(levels / (2f * Math.Max(baseMapLevel / 2, reliveLevel / 40)));
        diff = maps < 1 ? 0 : Ceiling(Math.Max(0, levels - baseMapLevel * maps) * 2f / maps / (maps + 1));
    }

    /// <summary>The level at which this run began.</summary>
    public int LastReliveLevel { get; }

    /// <summary>The map on which this run began.</summary>
    public int LastReliveMapId { get; set; }

    /// <summary>The size of a map at the player's frontier, and of the highest of the growing maps.</summary>
    public int BaseMapLevel { get; set; }

    /// <summary>The levels of <paramref name="n"/> maps that begin with <paramref name="a1"/> levels and grow evenly.</summary>
    static int Arithmetic(int a1, int diff, int n) => n * (diff * (n - 1) + 2 * a1) / 2;

    /// <summary>How many such maps <paramref name="s"/> levels make.</summary>
    static float InverseArithmetic(int a1, int diff, int s)
    {
        if (diff == 0) return (float)s / a1;

        var half = diff * 0.5f;
        var offset = a1 - half;
        return (MathF.Sqrt(4 * half * s + offset * offset) - offset) / diff;
    }

    static int Ceiling(float value) => (int)MathF.Ceiling(value);

    public int MapOf(int level)
    {
        if (level >= reliveLevel) return table.MapOf(level);
        if (level >= LastReliveLevel) return firstTableMap - Ceiling(InverseArithmetic(BaseMapLevel, diff, firstTableLevel - level));

        var mapsBack = level > Share(NearShare) ? 0 : level > Share(FarShare) ? 1 : 2;
        return Math.Max(LastReliveMapId - mapsBack, 0);
    }

    public LevelRange LevelsOf(int mapId)
    {
        if (mapId >= firstTableMap) return table.LevelsOf(mapId);

        var mapsAbove = firstTableMap - mapId - 1;
        var last = firstTableLevel - Arithmetic(BaseMapLevel, diff, mapsAbove) - 1;
        var first = last - BaseMapLevel - diff * mapsAbove + 1;
        (first, last) = (LastReliveMapId - mapId) switch
        {
            0 => (Math.Max(first, Share(NearShare) + 1), last),
            1 => (Math.Max(first, Share(FarShare) + 1), Math.Max(last, Share(NearShare))),
            2 => (Math.Max(first, 1), Math.Max(last, Share(FarShare))),
            _ => (first, last),
        };
        return new(mapId == 0 ? 1 : first, last);
    }

    int Share(float share) => (int)(share * LastReliveLevel);
}
