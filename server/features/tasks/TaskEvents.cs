namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The one way to say that a role has done what tasks may count. It keeps the figures of the role's whole life.</summary>
static class TaskEvents
{
    const int LevelType = 2;

    /// <summary>Reports a <see cref="TaskEvent"/>: how much was done, or for a level where it stands. Nothing below 1 counts.</summary>
    public static void Report(Player player, int eventId, long amount = 1) => Report(player, eventId, amount, new(amount, 0));

    /// <summary>The same for gold and damage, which outgrow every integer.</summary>
    public static void Report(Player player, int eventId, BigNum amount) =>
        Report(player, eventId, long.CreateSaturating(Math.Round(BigNum.Parse(amount))), amount.Clone());

    /// <summary>The sum of all reports, or the highest level; it stops at the largest integer.</summary>
    public static long Lifetime(Player player, int eventId) => player.State<Figures>().Counts.GetValueOrDefault(eventId);

    /// <summary>The same without that limit.</summary>
    public static BigNum BigLifetime(Player player, int eventId) =>
        player.State<Figures>().Outgrown.TryGetValue(eventId, out var figure) ? figure : new(Lifetime(player, eventId), 0);

    [On]
    static void CountDay(Player player, DayPlayed _) => Report(player, TaskEvent.DaysPlayed);

    static void Report(Player player, int eventId, long amount, BigNum bigAmount)
    {
        var isLevel = player.Tables.Row<GMEventInfo>(eventId).EventType == LevelType;
        if (amount <= 0 || player.IsResident) return;

        var (progressed, figures) = (new Progressed(eventId, amount, bigAmount, isLevel), player.State<Figures>());
        var big = progressed.Advance(BigLifetime(player, eventId));
        figures.Counts[eventId] = progressed.Advance(Lifetime(player, eventId));
        if (figures.Outgrown.ContainsKey(eventId) || big != new BigNum(figures.Counts[eventId], 0)) figures.Outgrown[eventId] = big;
        player.Raise(progressed);
    }

    /// <summary>Both by the id of the event.</summary>
    [Saved("lifetime-figures")]
    sealed class Figures
    {
        public Dictionary<int, long> Counts = [];
        public Dictionary<int, BigNum> Outgrown = [];
    }
}

/// <summary>Raised for each report of a task event; the lifetime figure holds it already.</summary>
/// <param name="Amount">Above 0; it stops at the largest integer, where <paramref name="BigAmount"/> goes on.</param>
/// <param name="IsLevel">Whether the amount says where something stands, and not how much was added.</param>
sealed record Progressed(int EventId, long Amount, BigNum BigAmount, bool IsLevel)
{
    /// <summary>What a task's progress becomes by this report.</summary>
    public long Advance(long progress) => IsLevel ? Math.Max(progress, Amount) : long.CreateSaturating((Int128)progress + Amount);

    /// <inheritdoc cref="Advance(long)"/>
    public BigNum Advance(BigNum progress) => IsLevel ? BigNum.Max(progress, BigAmount) : progress + BigAmount;
}
