namespace Tavoro.Hotfix;

/// <summary>An absence, and what of its earnings depends on its length alone. Client and server share it.</summary>
public sealed class TimeAway(long milliseconds, ParamDao parameters)
{
    /// <summary>The shares of gold and eggs that every player gets.</summary>
    public const int BaseShares = 1;

    /// <summary>The shares that each privilege card adds.</summary>
    public static readonly IReadOnlyList<(VIPCardType Card, int Shares)> CardShares =
        [(VIPCardType.RechargeMonth, 2), (VIPCardType.RechargeSuperMonth, 3), (VIPCardType.RechargeLife, 5)];

    const int LeastSeconds = 1860, SecondsPerRound = 1800;
    const int FirstStep = 6, LevelsPerExtraStep = 450;

    /// <summary>All of it.</summary>
    public TimeSpan Span => TimeSpan.FromMilliseconds(Math.Max(milliseconds, 0));

    /// <summary>Whether it was long enough to earn anything.</summary>
    public bool Pays => CountedSeconds >= LeastSeconds;

    public int Eggs => Math.Min(parameters.OfflineMaxEggs, CountedSeconds / (int)TimeSpan.SecondsPerHour / parameters.OfflineHoursPerEgg);

    int CountedSeconds => (int)Math.Min(Span.TotalSeconds, parameters.OfflineMaxHours * TimeSpan.SecondsPerHour);

    /// <summary>The levels of each half hour, and the kills that pay gold, for a party that could reach so far.</summary>
    public static int Step(int reachableLevel) => reachableLevel / LevelsPerExtraStep + FirstStep;

    /// <summary>The levels gained from <paramref name="level"/> on by a party that could reach so far.</summary>
    public int Levels(int level, int reachableLevel) =>
        Math.Max(0, Math.Min(Step(reachableLevel) * (CountedSeconds / SecondsPerRound), reachableLevel - level));
}
