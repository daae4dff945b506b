namespace Tavoro.Benchmarks;

using Tavoro.Tests;

static class CurveBenchmarks
{
    const int MostMinutes = 120;

    /// <summary>What the tables were balanced for: a hero alone who lands four taps a second and shops every fifteen seconds.</summary>
    static readonly Arrival[] Plan =
    [
        new(2, 0.3, 1, 0), new(5, 0.9, 3, 0), new(10, 2.4, 9, 0), new(15, 3.9, 21, 0), new(20, 6.0, 38, 0), new(25, 8.8, 60, 0),
        new(30, 13.1, 81, 0), new(35, 23.2, 110, 2), new(40, 29.7, 130, 3), new(45, 47.6, 162, 5), new(50, 71.2, 191, 7),
    ];

    /// <summary>How far the whole game lets a player get, and when, who taps five times a second and spends every coin.</summary>
    [Benchmark]
    public static void HeroAlone()
    {
        using var game = Game.LoggedIn();
        var player = new EagerPlayer(game);

        var took = Measure.Milliseconds(() =>
            player.PlayUntil(() => player.Arrivals.LastOrDefault().Level >= Plan[^1].Level || player.Minutes >= MostMinutes));

        Console.WriteLine("  level   minutes (plan)   hero level (plan)   bosses lost (plan)");
        foreach (var (real, plan) in player.Arrivals.Join(Plan, real => real.Level, plan => plan.Level, (real, plan) => (real, plan)))
        {
            Console.WriteLine($"  {real.Level,5}   {real.Minutes,7:0.0} ({plan.Minutes,4:0.0})   {real.HeroLevel,10} ({plan.HeroLevel,4})"
                + $"   {real.BossesLost,11} ({plan.BossesLost,4})");
        }

        Console.WriteLine($"  bosses lost at levels {string.Join(", ", player.LostBosses)}");
        Console.WriteLine($"  longest time without a purchase: {player.LongestSaving:0} s");
        Console.WriteLine($"  {player.Minutes:0} minutes of play took {took / 1000:0.0} s");
    }
}
