namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What a role has claimed or bought within one window of an activity, by row id. Every window begins empty.</summary>
sealed class ActivityTally(Player player, int activityId, long windowStart)
{
    public static ActivityTally Of(Player player, int activityId, Period window) => new(player, activityId, window.Start);

    /// <summary>The tally of an activity that is met once in a role's life.</summary>
    public static ActivityTally Ever(Player player, int activityId) => new(player, activityId, 0);

    Dictionary<int, Window> Windows => player.State<Tallies>().ByActivity;

    Window? Current => Windows.GetValueOrDefault(activityId) is { } kept && kept.Start == windowStart ? kept : null;

    public int Count(int id) => Current?.Counts.GetValueOrDefault(id) ?? 0;

    public bool Has(int id) => Count(id) > 0;

    public void Add(int id)
    {
        var window = Windows[activityId] = Current ?? new(windowStart, []);
        window.Counts[id] = Count(id) + 1;
    }

    /// <summary>Notes the one claim of a row, or refuses the command and tells the player why.</summary>
    public void Claim(int id, bool isReached)
    {
        Refusal.Unless(!Has(id), ErrorCode.AlreadyClaimed);
        Refusal.Unless(isReached, ErrorCode.NotClaimable);
        Add(id);
    }

    sealed record Window(long Start, Dictionary<int, int> Counts);

    [Saved("activity-tallies")]
    sealed class Tallies
    {
        public Dictionary<int, Window> ByActivity = [];
    }
}
