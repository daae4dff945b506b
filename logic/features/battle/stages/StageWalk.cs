namespace Tavoro.Hotfix;

/// <summary>Where a run stands. A level is a row of small stages with one enemy each, the last of them the boss.</summary>
sealed class StageWalk(BattleData progress)
{
    const int FirstSmallStages = 6;
    const int LevelsPerExtraStage = 450;
    const int FewestSmallStages = 2;

    public int Level => progress.mMapLevel;

    public int SmallStage { get => progress.mSmallStage; private set => progress.mSmallStage = value; }

    /// <summary>The small stages of this level, the boss's included.</summary>
    public int MaxSmallStage { get; private set; }

    /// <summary>Whether the boss was lost or left: the level's other enemies repeat until it is challenged again.</summary>
    public bool FailMode { get; private set; }

    /// <summary>Whether this small stage is the boss's.</summary>
    public bool BossStage => SmallStage >= MaxSmallStage && !FailMode;

    /// <summary>Lays the level out, without the small stages that the player's power spares.</summary>
    public void Measure()
    {
        var spared = (int)BattleTotals.Fresh(EnumPropertyType.FewerSmallStages);
        MaxSmallStage = Math.Max(Level / LevelsPerExtraStage + FirstSmallStages - spared, FewestSmallStages);
    }

    /// <summary>Lays the level out for a start, which is never at the boss.</summary>
    public void Begin()
    {
        Measure();
        SmallStage = Math.Clamp(SmallStage, 1, MaxSmallStage - 1);
    }

    /// <summary>Goes on to the next enemy; in fail mode, round again behind the last. At the end of the level it goes nowhere.</summary>
    /// <returns>Whether there was a way on.</returns>
    public bool Step()
    {
        if (SmallStage < MaxSmallStage) SmallStage++;
        else if (FailMode) SmallStage = 1;
        else return false;

        return true;
    }

    /// <summary>Passes levels, won or skipped, and lays out the one that follows them.</summary>
    /// <returns>Whether the player has never been so far before.</returns>
    public bool Pass(int levels)
    {
        progress.mMapLevel += levels;
        SmallStage = 1;
        FailMode = false;
        Measure();
        if (Level <= progress.mMaxMapLevel) return false;

        progress.mMaxMapLevel = Level;
        return true;
    }

    /// <summary>Passes some levels, but none that the player has yet to reach.</summary>
    /// <returns>How many.</returns>
    public int Jump(int levels)
    {
        var jump = Math.Max(Math.Min(levels, progress.mMaxMapLevel - Level), 0);
        if (jump > 0) Pass(jump);
        return jump;
    }

    /// <summary>Goes as far as a surplus of damage carries.</summary>
    public void Leap(OverflowLeap leap)
    {
        // The new place is reckoned in the old level's small stages.
        var smallStage = leap.SmallStage > MaxSmallStage ? MaxSmallStage - 1 : leap.SmallStage;
        if (leap.Levels > 0) Pass(leap.Levels);
        SmallStage = smallStage;
    }

    /// <summary>Halves this level. A player who is past the boss's new place is spared the boss.</summary>
    public void Halve() => MaxSmallStage = Math.Max(MaxSmallStage / 2, FewestSmallStages);

    /// <summary>Goes straight to the boss.</summary>
    public void Challenge()
    {
        FailMode = false;
        SmallStage = MaxSmallStage;
    }

    /// <summary>Goes back to the first small stage, for rounds without the boss.</summary>
    public void Retreat()
    {
        FailMode = true;
        SmallStage = 1;
    }
}
