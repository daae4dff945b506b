namespace Tavoro.Hotfix;

/// <summary>What client and server both work out about the tower.</summary>
public static class DragonTowerRules
{
    /// <summary>The one grade that opens the next floor.</summary>
    public const int BestGrade = 1;

    const int HealthPerLevel = 9000;

    public static int HealthOf(int level) => level * HealthPerLevel;

    /// <summary>The row that covers a floor; above the top, the last.</summary>
    public static GMDragonTowerInfo RowOf(ITableSource tables, int level) =>
        tables.All<GMDragonTowerInfo>().FirstOrDefault(row => row.Level >= level) ?? tables.All<GMDragonTowerInfo>()[^1];

    /// <summary>The diamonds that one stamina costs after so many purchases of the day.</summary>
    public static int StaminaPrice(ParamDao rules, int purchases) =>
        rules.DragonTowerPowerBasicsCost + rules.DragonTowerPowerAddCost * purchases;
}
