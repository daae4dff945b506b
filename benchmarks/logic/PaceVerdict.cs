using Tavoro.Tests;

namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

/// <summary>Says of each aim of the tables whether the weeks of a sensible player have met it.</summary>
sealed class PaceVerdict(SensiblePlayer player)
{
    /// <summary>A currency piles up when at least so many are left, and they are this share of all that came.</summary>
    const double Pile = 25, PileShare = 2.0 / 3;

    /// <summary>The highest stage of each evening over the planned one.</summary>
    readonly List<double> ratios = [];

    int defects;

    /// <summary>What is paid with, but for gold, which the client keeps: neither pieces of one mercenary, gems nor exhibits.</summary>
    public static IEnumerable<GMArticleInfo> Currencies =>
        ArticleDao.Instance.ArticleConfigs.Where(row => row.Id is (> (int)ArticleType.Money and < 12000) or (>= 12900 and < 13000));

    Ledger Ledger => player.Ledger;

    /// <summary>Takes note of where an evening has ended, and of the defects that it has logged.</summary>
    public void NoteEvening(int newDefects)
    {
        ratios.Add((double)BattleDao.Instance.mBattleData.mMaxMapLevel / PlannedPace.StageOn(player.Day));
        defects += newDefects;
    }

    /// <summary>Prints a line for each aim.</summary>
    public void Print()
    {
        var (hour, diamonds) = (player.MinutesTo(100) ?? 0, Ledger.Gained((int)ArticleType.Diamond) / player.Day);
        Say(IsNear(hour / TimeSpan.MinutesPerHour), $"stage 100 after an hour: {hour:0} minutes");
        Say(ratios.TrueForAll(IsNear), $"every day's stage near the plan: {ratios.Min():0.00} to {ratios.Max():0.00} of it");
        Say(IsNear(diamonds / PlannedPace.DiamondsADay), $"about {PlannedPace.DiamondsADay} diamonds a day: {diamonds:0}");

        var (longest, minutes) = player.TaskMinutes.MaxBy(task => task.Value);
        Forbid(
            $"no main task blocks for more than a day (the longest, {longest}, took {minutes:0} minutes of play)",
            player.Blocks.Select(block => $"{block.TaskId} on day {block.Day}"));
        Forbid("every currency has a source", Names(id => Ledger.Gained(id) == 0));
        Forbid("every currency has a use", Names(id => Ledger.Spent(id) == 0));
        Forbid("no currency piles up", Names(id => Ledger.Gained(id) - Ledger.Spent(id) >= Math.Max(Pile, PileShare * Ledger.Gained(id))));
        Forbid("nothing is refused", player.Refusals.Select(one => $"{one.Key.Command} ({one.Key.Error}) {one.Value} times"));
        Say(defects == 0, $"no defect is logged: {defects}");
    }

    static bool IsNear(double ratio) => ratio is >= 1 / PlannedPace.Tolerance and <= PlannedPace.Tolerance;

    static IEnumerable<string> Names(Func<int, bool> isMeant) =>
        Currencies.Where(row => isMeant(row.Id)).Select(row => $"{row.Id} {row.Name}");

    static void Forbid(string aim, IEnumerable<string> offenders)
    {
        var list = string.Join(", ", offenders);
        Say(list == "", list == "" ? aim : $"{aim}: {list}");
    }

    static void Say(bool isMet, string aim) => Console.WriteLine($"  {(isMet ? "met   " : "MISSED")}  {aim}");
}
