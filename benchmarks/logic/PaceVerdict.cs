using Tavoro.Tests;

namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

/// <summary>Says of each aim of the tables whether the weeks of a player have met it.</summary>
/// <param name="isPlanned">Whether the planned pace is this player's: all others are only to get stuck nowhere.</param>
sealed class PaceVerdict(SensiblePlayer player, bool isPlanned)
{
    /// <summary>A currency piles up when at least so many are left, and they are this share of all that came.</summary>
    const double Pile = 25, PileShare = 2.0 / 3;

    const int DaysAWeek = 7;

    /// <summary>The highest stage at the end of each evening.</summary>
    readonly List<int> stages = [];

    int defects;

    /// <summary>What is paid with, but for gold, which the client keeps: neither pieces of one mercenary, gems nor exhibits.</summary>
    public static IEnumerable<GMArticleInfo> Currencies =>
        ArticleDao.Instance.ArticleConfigs.Where(row => row.Id is (> (int)ArticleType.Money and < 12000) or (>= 12900 and < 13000));

    Ledger Ledger => player.Ledger;

    /// <summary>Takes note of where an evening has ended, and of the defects that it has logged.</summary>
    public void NoteEvening(int newDefects)
    {
        stages.Add(BattleDao.Instance.mBattleData.mMaxMapLevel);
        defects += newDefects;
    }

    /// <summary>Prints a line for each aim.</summary>
    public void Print()
    {
        if (isPlanned) PrintPlan();

        var (longest, minutes) = player.TaskMinutes.MaxBy(task => task.Value);
        Forbid(
            $"no main task blocks for more than {Days(player.PatientDays)} (the longest, {longest}, took {minutes:0} minutes of play)",
            player.Blocks.Select(block => $"{block.TaskId} on day {block.Day}"));
        Forbid(
            "no week passes without a higher stage",
            Enumerable.Range(0, stages.Count).Where(day => day >= DaysAWeek && stages[day] == stages[day - DaysAWeek])
                .Select(day => $"stage {stages[day]} on day {day + 1}"));
        Forbid("nothing is refused", player.Refusals.Select(one => $"{one.Key.Command} ({one.Key.Error}) {one.Value} times"));
        Say(defects == 0, $"no defect is logged: {defects}");
    }

    void PrintPlan()
    {
        var (hour, diamonds) = (player.MinutesTo(100) ?? 0, Ledger.Gained((int)ArticleType.Diamond) / player.Day);
        var ratios = stages.Select((stage, day) => (double)stage / PlannedPace.StageOn(day + 1)).ToList();
        Say(IsNear(hour / TimeSpan.MinutesPerHour), $"stage 100 after an hour: {hour:0} minutes");
        Say(ratios.TrueForAll(IsNear), $"every day's stage near the plan: {ratios.Min():0.00} to {ratios.Max():0.00} of it");
        Say(IsNear(diamonds / PlannedPace.DiamondsADay), $"about {PlannedPace.DiamondsADay} diamonds a day: {diamonds:0}");
        Forbid("every currency has a source", Names(id => Ledger.Gained(id) == 0));
        Forbid("every currency has a use", Names(id => Ledger.Spent(id) == 0));
        Forbid("no currency piles up", Names(id => Ledger.Gained(id) - Ledger.Spent(id) >= Math.Max(Pile, PileShare * Ledger.Gained(id))));
    }

    static bool IsNear(double ratio) => ratio is >= 1 / PlannedPace.Tolerance and <= PlannedPace.Tolerance;

    static string Days(int count) => count == 1 ? "a day" : $"{count} days";

    static IEnumerable<string> Names(Func<int, bool> isMeant) =>
        Currencies.Where(row => isMeant(row.Id)).Select(row => $"{row.Id} {row.Name}");

    static void Forbid(string aim, IEnumerable<string> offenders)
    {
        var list = string.Join(", ", offenders);
        Say(list == "", list == "" ? aim : $"{aim}: {list}");
    }

    static void Say(bool isMet, string aim) => Console.WriteLine($"  {(isMet ? "met   " : "MISSED")}  {aim}");
}
