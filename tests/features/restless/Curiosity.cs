namespace Tavoro.Tests;

/// <summary>Remembers what each control has brought into reach, and so finds the way to those that were never worked.</summary>
sealed class Curiosity(Random whim)
{
    const int OneIdleTapIn = 6;

    readonly Dictionary<string, string[]> revealedBy = [];

    /// <summary>How many different controls have been worked.</summary>
    public int Worked => revealedBy.Count;

    /// <summary>The first step on the shortest known way to something new; now and then, and without such a way, any control.</summary>
    public Reach Choose(List<Reach> inReach)
    {
        var shuffled = inReach.ToArray();
        whim.Shuffle(shuffled);
        if (whim.Next(OneIdleTapIn) == 0) return shuffled[0];

        var ways = new Queue<(Reach First, string End)>(shuffled.Select(reach => (reach, reach.Name)));
        var seen = shuffled.Select(reach => reach.Name).ToHashSet();
        while (ways.TryDequeue(out var way))
        {
            if (!revealedBy.TryGetValue(way.End, out var further)) return way.First;
            foreach (var name in further.Where(seen.Add)) ways.Enqueue((way.First, name));
        }
        return shuffled[0];
    }

    public void Learn(Reach worked, List<Reach> before, List<Reach> after) =>
        revealedBy[worked.Name] = [.. after.Select(reach => reach.Name).Except(before.Select(reach => reach.Name))];
}
