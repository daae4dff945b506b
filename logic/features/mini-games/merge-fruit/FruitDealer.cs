namespace Tavoro.Hotfix;

/// <summary>Picks the fruits of one game: the more have been handed out, the larger they may be.</summary>
sealed class FruitDealer
{
    const int HighestLevel = 5;

    /// <summary>What has been handed out, counted in fruits of level 0.</summary>
    int expectation;

    /// <summary>The highest level that may come.</summary>
    public int Level { get; private set; }

    /// <summary>The level of the next fruit.</summary>
    public int Next()
    {
        var level = Stage.Dice.Next(Level + 1);
        if (Level < HighestLevel && (expectation += 1 << level) > 2 << Level) Level++;
        return level;
    }
}
