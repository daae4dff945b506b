namespace Tavoro.Hotfix;

/// <summary>The table of the treasures' levels. Client and server share it.</summary>
public static class ArtifactLevels
{
    const int TreasureKind = 46;
    const int KeysPerTreasure = 10000, KeyOffset = 1_100_000_000;

    /// <summary>The articles that are treasures.</summary>
    public static IEnumerable<GMArticleInfo> Treasures(ITableSource tables) =>
        tables.All<GMArticleInfo>().Where(article => article.MainType == TreasureKind);

    /// <summary>The key of the row of a treasure at a level.</summary>
    public static int KeyOf(int id, int level) => unchecked(id * KeysPerTreasure + level - KeyOffset);

    /// <summary>The price of the level above this one; empty where none is for sale.</summary>
    public static List<RewardData> PriceAbove(ITableSource tables, int id, int level) =>
        Tool.GetRewards(tables.Find<GMArtifactInfo>(KeyOf(id, level + 1))?.Cost);

    /// <summary>What a row gives; nothing for a missing one.</summary>
    public static IEnumerable<(int Id, BigNum Value)> PropertiesOf(GMArtifactInfo? row) => Enumerable
        .Range(0, row?.PropertyIdCount ?? 0)
        .Where(column => row!.GetPropertyIdAt(column) > 0)
        .Select(column => (row!.GetPropertyIdAt(column), new BigNum(row.GetPropertyValueAt(column))));
}
