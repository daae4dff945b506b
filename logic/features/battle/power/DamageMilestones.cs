namespace Tavoro.Hotfix;

/// <summary>The damage of heroes and mercenaries leaps at the levels 10, 30, 50 and so on.</summary>
static class DamageMilestones
{
    const int First = 10, Gap = 20;

    /// <summary>The next milestone above a level.</summary>
    public static int After(int level) => (level + First) / Gap * Gap + First;

    /// <summary>The last milestone that a level has reached, or 0.</summary>
    public static int Reached(int level) => Math.Max(0, After(level) - Gap);

    /// <summary>The factor to show for the next milestone above a level.</summary>
    public static float NextFactor(int level) => Factor(After(level), Reached(level));

    /// <summary>The factor to show for going up from <paramref name="level2"/> to <paramref name="level1"/>.</summary>
    public static float Factor(int level1, int level2)
    {
        return Crossed(2, Gap, -First) * Crossed(2, 100) * Crossed(12.5f, 1000) * Crossed(2, 2000);

        float Crossed(float each, int gap, int first = First) =>
            Math.Max(1, each * ((level1 - first) / gap - (level2 - first) / gap));
    }
}
