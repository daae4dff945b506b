namespace Tavoro.Server;

/// <summary>
/// Judges a fight by taps. The player's clock, which stands still while the link is away, says how long it took, and the server's
/// how long it can have taken.
/// </summary>
static class TapJudge
{
    /// <summary>The grade of a lost fight; those of a win count from 1, the best.</summary>
    public const int Lost = 0;

    /// <summary>The seconds that the two messages of a fight may take on their way.</summary>
    const double TravelSeconds = 0.5;

    public static double SecondsSince(Player player, long start) => (double)(player.Now - start) / TimeSpan.MillisecondsPerSecond;

    /// <summary>Whether so many taps fit into so many seconds.</summary>
    public static bool Fit(long taps, double seconds, double interval) => taps >= 0 && taps <= (seconds + TravelSeconds) / interval + 1;

    /// <summary>The grade of a report. A win is never worse than the lowest grade, however late it seems.</summary>
    /// <param name="told">The seconds on the player's clock, if they are told.</param>
    /// <param name="limits">The most seconds for each grade, the best first; the last is the length of the fight.</param>
    public static int Grade(Player player, long start, float? told, int taps, long tapsToWin, IReadOnlyList<int> limits)
    {
        var seconds = Math.Min(told ?? double.MaxValue, SecondsSince(player, start));
        var isWin = taps >= tapsToWin && Fit(taps, Math.Min(seconds, limits[^1]), player.Params.HeroClickInterval);
        return isWin ? Math.Min(limits.Count(limit => seconds > limit + TravelSeconds) + 1, limits.Count) : Lost;
    }
}
