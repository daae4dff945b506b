namespace Tavoro.Hotfix;

/// <summary>A box of any list, as its bar shows it.</summary>
/// <param name="Goal">The points that open it.</param>
sealed record Chest(int Id, int Goal, ClaimState State, string? Reward)
{
    /// <summary>Where it stands on its bar, from 0 to 1.</summary>
    public float Place { get; init; }

    /// <summary>The last box of a bar is the big one.</summary>
    public bool IsLast { get; init; }
}
