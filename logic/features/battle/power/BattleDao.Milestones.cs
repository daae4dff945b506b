namespace Tavoro.Hotfix;

// The damage of heroes and mercenaries leaps at the levels 10, 30, 50 and so on.
public sealed partial class BattleDao
{
    const int FirstMilestone = 10;
    const int MilestoneGap = 20;

    /// <summary>The next milestone above a level.</summary>
    public int GetLevelMax(int level) => (level + FirstMilestone) / MilestoneGap * MilestoneGap + FirstMilestone;

    /// <summary>The last milestone that a level has reached, or 0.</summary>
    public int GetLevelMin(int level) => Math.Max(0, GetLevelMax(level) - MilestoneGap);

    /// <summary>The factor to show for going up from <paramref name="level2"/> to <paramref name="level1"/>.</summary>
    public float GetRangeMultiple(int level1, int level2)
    {
        return Factor(2, MilestoneGap, -FirstMilestone) * Factor(2, 100) * Factor(12.5f, 1000) * Factor(2, 2000);

        float Factor(float each, int gap, int first = FirstMilestone) =>
            Math.Max(1, each * ((level1 - first) / gap - (level2 - first) / gap));
    }

    /// <summary>The factor to show for the next milestone above a level.</summary>
    public float GetNextMultiple(int level) => GetRangeMultiple(GetLevelMax(level), GetLevelMin(level));
}
