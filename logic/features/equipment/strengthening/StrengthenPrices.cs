namespace Tavoro.Hotfix;

/// <summary>What strengthening costs before any discount. Client and server share it.</summary>
public static class StrengthenPrices
{
    /// <summary>The step out of every multiple of this is an advance.</summary>
    public const int LevelsPerAdvance = 100;

    /// <summary>The most levels of one request.</summary>
    public const int MostLevels = 10;

    public static bool IsAdvance(int level) => level >= 1 && level % LevelsPerAdvance == 0;

    /// <summary>The strengthening stones for so many steps from a level on.</summary>
    public static int Stones(int level, int steps) => Enumerable.Range(level, steps).Sum(from => 4 * (from / 2) + 1);

    /// <summary>The advanced stones that the advances among these steps take besides.</summary>
    public static int AdvancedStones(int level, int steps) =>
        Enumerable.Range(level, steps).Where(IsAdvance).Sum(from => from / LevelsPerAdvance + 2);
}
