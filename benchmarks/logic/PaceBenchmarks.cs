/*
 * Plays a simulated player's evenings on a logged-in game and prints one row for each, then the
 * ledger's totals and the verdict on the aims. FiveWeeks drives the loop: an evening is played,
 * its row printed and its defects handed to the verdict before the player sleeps. The player's
 * ledger only accumulates, so a day's figures come from differences.
 */
using System.Diagnostics;
using Tavoro.Tests;

namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

/// <summary>
/// Five weeks of a sensible free player, beside the planned pace. PACE_DAYS shortens the run, PACE_SEED changes its luck, and
/// PACE_PLAYER names another of the <see cref="PacePlayers"/>.
/// </summary>
static class PaceBenchmarks
{
    const int Diamond = (int)ArticleType.Diamond;

    [Benchmark]
    public static void FiveWeeks()
    {
        // A variable that is set but is no whole number throws before anything is played.
        var (days, seed, clock) = (Setting("PACE_DAYS", 35), Setting("PACE_SEED", 1), Stopwatch.StartNew());
        var kind = Environment.GetEnvironmentVariable("PACE_PLAYER") ?? PacePlayers.Sensible;
        using var game = Game.LoggedIn();
        // Seeded after the login but before the player is made, so whatever the login has drawn
        // doesn't shift the luck of the weeks.
        Stage.Dice = new(seed);
        var player = PacePlayers.Named(kind, game);
        var verdict = new PaceVerdict(player, isPlanned: kind == PacePlayers.Sensible);

        Console.WriteLine("  day   stage (plan)  ratio  relives  diamonds (plan)   held  main task (its stage)   power in decades");
        for (var earned = 0.0; ; player.Sleep())
        {
            player.PlayEvening();
            PrintDay(player, player.Ledger.Gained(Diamond) - earned);
            // With 500 gained by one evening and 620 by the next, the next row shows 120. What
            // comes between two evenings counts for the later one.
            earned = player.Ledger.Gained(Diamond);
            // A message repeated within an evening is printed and counted once.
            var defects = game.Log.TakeDefects().DistinctBy(defect => defect.Message).ToList();
            foreach (var defect in defects) Console.WriteLine($"  defect: {defect}");
            verdict.NoteEvening(defects.Count);
            // Leaves before another Sleep, so the ledger and verdict show the state right after
            // the last evening.
            if (player.Day == days) break;
        }

        PrintLedger(player.Ledger);
        Console.WriteLine($"  {days * player.MinutesADay / 60} hours of play took {clock.Elapsed.TotalSeconds:0} s");
        verdict.Print();
    }

    static int Setting(string name, int usual) => Environment.GetEnvironmentVariable(name) is { } text ? int.Parse(text) : usual;

    static void PrintDay(SensiblePlayer player, double diamonds)
    {
        var (progress, plan) = (BattleDao.Instance.mBattleData, PlannedPace.StageOn(player.Day));
        var (stage, task) = (progress.mMaxMapLevel, TaskDao.Instance.TaskInfoById(SensiblePlayer.MainTask));
        Console.WriteLine(
            $"  {player.Day,3}   {stage,5} ({plan,4})  {(double)stage / plan,5:0.00}  {progress.mReliveNum,7}"
            + $"  {diamonds,8:0} ({PlannedPace.DiamondsADay,4})  {ArticleDao.Instance.Diamond,5:0}  {task.Id,9} ({task.Stage,4})"
            + $"   {PowerSources.Describe()}");
    }

    static void PrintLedger(Ledger ledger)
    {
        foreach (var row in PaceVerdict.Currencies)
        {
            Console.WriteLine($"  {row.Id} {row.Name}: +{ledger.Gained(row.Id):0} ({List(ledger.SourcesOf(row.Id))})"
                + $" -{ledger.Spent(row.Id):0} ({List(ledger.UsesOf(row.Id))})");
        }
    }

    static string List(IEnumerable<(string Cause, double Amount)> entries) =>
        string.Join(", ", entries.Select(one => $"{one.Cause} {one.Amount:0}"));
}
