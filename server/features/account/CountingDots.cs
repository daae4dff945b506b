namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Raised whenever a role's red dots are counted: each feature adds to its own, and pays or pushes nothing.</summary>
public sealed class CountingDots
{
    readonly HashSet<int> invitations = [];

    internal Dictionary<int, int> Counts { get; } = [];

    /// <summary>Adds to a dot, and to the dot <paramref name="sum"/> of the entrance that leads to it.</summary>
    public void Add(int id, int count, int sum = 0)
    {
        Counts[id] = int.CreateSaturating((long)Counts.GetValueOrDefault(id) + count);
        if (sum > 0) Add(sum, count);
    }

    /// <inheritdoc cref="Add(int, int, int)"/>
    public void Add(EnumSystemId id, int count, EnumSystemId sum = EnumSystemId.Unkown) => Add((int)id, count, (int)sum);

    /// <inheritdoc cref="Add(int, int, int)"/>
    public void Add(EnumSystemId id, bool waits, EnumSystemId sum = EnumSystemId.Unkown) => Add(id, waits ? 1 : 0, sum);

    /// <summary>Marks a feature where something can be done, but nothing claimed. The buttons that lead there don't show it.</summary>
    public void Invite(EnumSystemId id, bool hasUse)
    {
        if (hasUse) invitations.Add((int)id);
    }

    /// <summary>Adds the invitations, once the claims have been summed up.</summary>
    internal Dictionary<int, int> Total()
    {
        foreach (var id in invitations) Add(id, 1);
        return Counts;
    }
}
