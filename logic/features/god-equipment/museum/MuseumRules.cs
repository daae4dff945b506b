namespace Tavoro.Hotfix;

/// <summary>What a row of the museum's table means. Client and server share it.</summary>
public static class MuseumRules
{
    public const int PieceCount = 5, MaxSetLevel = 10;

    /// <summary>The groups whose pieces are not built in the museum: gifts, and finds.</summary>
    public const int GiftGroup = 5, FindGroup = 6;

    const int StagesPerGearLevel = 10, HighestGearLevel = 3000, HighestGearLevelInTest = 1000;

    /// <summary>The level of a piece that is taken along as gear.</summary>
    public static int GearLevel(int highestStage, bool isTestGroup) =>
        Math.Min(highestStage / StagesPerGearLevel, isTestGroup ? HighestGearLevelInTest : HighestGearLevel);

    extension(GMMuseumInfo set)
    {
        /// <summary>The five pieces as rows of the gear table.</summary>
        public int[] GearIds => Tavoro.StringUtils.GetArray<int>(set.EquipsId) ?? [];

        public bool IsBuildable => set.OrderId is not (GiftGroup or FindGroup);

        /// <summary>The jade for the next piece when so many stand.</summary>
        public int BuildPrice(int built) => set.Cost + built * set.UpNum;

        /// <summary>The jade for raising the set from a level; at the highest, what the last step cost.</summary>
        public int UpgradePrice(int level) => set.ForgeCost[Math.Min(level, MaxSetLevel - 1)];
    }
}
