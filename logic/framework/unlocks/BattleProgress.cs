namespace Tavoro.Hotfix;

/// <summary>What unlocks and parameters need to know of the battle.</summary>
public interface IBattleProgress
{
    /// <summary>The level being fought.</summary>
    int MapLevel { get; }

    /// <summary>The highest level ever reached.</summary>
    int MaxMapLevel { get; }

    /// <summary>The critical clicks that count.</summary>
    int SumCriticalClickCount { get; }
}

/// <summary>Where the battle makes its progress known to the code below the features.</summary>
public sealed class BattleProgress : Singleton<BattleProgress>
{
    /// <summary>The battle; none until its store is made.</summary>
    public IBattleProgress? Source { get; set; }
}
