namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>
/// The taps and kills of each day, and after the other shares the claims. Those are only marked, as the rewards are spent long since;
/// every list keeps something to claim.
/// </summary>
static class TaskShare
{
    const int AfterTheDeeds = 90;

    /// <summary>Of the things that are reached, every third is left to claim.</summary>
    const int LeftToClaim = 3;

    [On]
    static void Fight(Player player, PreparedDay _)
    {
        TaskEvents.Report(player, TaskEvent.Taps, 1400);
        TaskEvents.Report(player, TaskEvent.CriticalHits, 110);
        TaskEvents.Report(player, TaskEvent.EnemiesBeaten, 620);
        TaskEvents.Report(player, TaskEvent.BoxEnemiesOpened, 12);
    }

    [On(Order = AfterTheDeeds)]
    static void Claim(Player player, Preparing preparing)
    {
        var stage = HeroShare.StageOf(preparing.Who);
        MainTasks.Begin(player, TaskRow.All(player, TaskKind.Main).First(task => task.Stage >= stage).Info.TaskSort);
        MarkMost(player, ActiveTasks.Book(player, ActiveTaskDao.Day), TaskRow.All(player, TaskKind.Daily));
        MarkMost(player, ActiveTasks.Book(player, ActiveTaskDao.Week), TaskRow.All(player, TaskKind.Weekly));
        MarkStars(player);
        MarkMilestones(player, stage);
        if (preparing.Who != PreparedPlayer.Month) MarkCarnival(player, day: (int)preparing.Who);
    }

    static void MarkMost(Player player, TaskBook book, IEnumerable<TaskRow> tasks) =>
        book.Claimed.UnionWith(Most(tasks.Where(task => book.IsComplete(player, task))).Select(task => task.Id).ToList());

    static IEnumerable<T> Most<T>(IEnumerable<T> reached) => reached.Where((_, index) => index % LeftToClaim != 0);

    static void MarkStars(Player player)
    {
        var honours = player.State<Achievements.Honours>();
        var reached = player.Tables.All<GMAchievementInfo>().Where(star => Achievements.IsReached(player, star));
        var chains = reached.ToLookup(star => star.TaskType);
        foreach (var chain in chains) honours.Stars[chain.Key] = chain.Count() - 1;
        foreach (var chain in Most(chains)) honours.Stars[chain.Key]++;

        var opened = player.Tables.All<GMAchievementStarInfo>().Where(box => box.TargetStar <= honours.Stars.Values.Sum());
        honours.Boxes.UnionWith(opened.SkipLast(1).Select(box => box.Id));
    }

    // The other shares do their deeds on the last evening, when a carnival may be over.
    static void MarkCarnival(Player player, int day)
    {
        var (book, begun) = (Carnival.Book(player), TaskRow.All(player, TaskKind.Carnival).Where(task => Carnival.DayOf(task) <= day));
        foreach (var task in begun) book.Counts[task.Id] = Math.Min(TaskEvents.Lifetime(player, task.Info.EventId), task.Goal);
        MarkMost(player, book, begun);
    }

    // The chapters whose stage lies behind are done; the box of the latest is left.
    static void MarkMilestones(Player player, int stage)
    {
        var (book, tasks) = (Milestones.Book(player), TaskRow.All(player, TaskKind.Milestone));
        var done = TaskRow.All(player, TaskKind.Chapter).TakeWhile(chapter => chapter.Goal > 0 && chapter.Goal < stage).ToList();
        var claimed = tasks.Where(task => Milestones.ChapterOf(task) <= done.Count).Concat(done.SkipLast(1));
        book.Claimed.UnionWith(claimed.Select(row => row.Id));
        MarkMost(player, book, tasks.Where(task => Milestones.ChapterOf(task) == done.Count + 1));
    }
}
