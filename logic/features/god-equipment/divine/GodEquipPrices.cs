namespace Tavoro.Hotfix;

/// <summary>What digging and smashing cost, and how many levels a stock buys. Client and server share it.</summary>
public static class GodEquipPrices
{
    const int TestGroupPrices = 260;
    const double FirstDig = 2, DigGrowth = 1.1;
    const int LastSmashRow = 9;

    /// <summary>Beyond so many levels, their count is estimated.</summary>
    const double ManyLevels = 100000;

    /// <summary>Of the largest power of two below that.</summary>
    const int ManyLevelsExponent = 16;

    /// <summary>The relic stone for a dig after so many, and for a recast; what is charged is this without its fraction.</summary>
    public static double Dig(ITableSource tables, int digs, bool isTestGroup)
    {
        if (!isTestGroup) return digs == 0 ? FirstDig : Math.Pow(2, DigGrowth * digs) * digs;

        var prices = new ParamDao(tables).GetArrayValue<double>(TestGroupPrices);
        var index = Math.Min(digs, tables.All<GMGodEquipInfo>().Count - 1);
        return index < prices.Length
            ? prices[index]
            : throw new FormatException($"Row {TestGroupPrices} of the table ParamInfo is too short.");
    }

    /// <summary>The row of the first, second, ... smash; the last row serves all later ones.</summary>
    public static GMGodSmashInfo Smash(ITableSource tables, int ordinal) => tables.Row<GMGodSmashInfo>(Math.Min(ordinal, LastSmashRow));

    /// <summary>The levels that a stock buys below the highest one. A very large count is an estimate, and need not be whole.</summary>
    public static double CanUpgradeLevel(int type, double nowLevel, double curStone, double maxLevel)
    {
        var (room, many) = (maxLevel - nowLevel, BindGodEquipDao.UpgradeNum(ManyLevels, type, nowLevel));
        if (many > curStone) return Math.Min(room, BindGodEquipDao.CanUpgradeLevel(type, nowLevel, curStone, maxLevel));
        if (many == curStone) return Math.Min(room, ManyLevels);

        var cubeFactor = type switch { 1 => 6, 2 => 1.5, 3 => 1, 4 => 3, _ => 0 };
        var estimate = Math.Pow(cubeFactor * (BindGodEquipDao.CurUpgradeNum(type, nowLevel) + curStone), 1.0 / 3) - nowLevel;
        if (estimate >= ManyLevels) return Math.Min(room, estimate);

        var search = new GodLevelSearch(type, nowLevel, curStone, room);
        return Math.Min(room, search.FromPowerOfTwo(ManyLevelsExponent) ?? search.Refine(estimate, ManyLevelsExponent - 1));
    }
}
