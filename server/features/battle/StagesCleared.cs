namespace Tavoro.Server;

/// <summary>Raised when a role's saved level has risen: the boss of every level from the old one on has fallen.</summary>
/// <param name="FormerHighest">The highest level before the rise.</param>
sealed record StagesCleared(int From, int To, int FormerHighest)
{
    /// <summary>The level of each of these bosses, and whether it fell for the first time.</summary>
    public IEnumerable<(int Level, bool IsFirst)> Bosses =>
        Enumerable.Range(From, To - From).Select(level => (level, level >= FormerHighest));
}
