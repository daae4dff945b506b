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
        MainTasks.Begin(player, TaskTable.All(player, TaskKind.Main).First(task => task.Stage >= stage).TaskSort);
        MarkMost(player, ActiveTasks.Book(player, ActiveTaskDao.Day), TaskTable.All(player, TaskKind.Daily));
        MarkMost(player, ActiveTasks.Book(player, ActiveTaskDao.Week), TaskTable.All(player, TaskKind.Weekly));
        MarkStars(player);
        MarkMilestones(player, stage);
        if (preparing.Who != PreparedPlayer.Month) MarkCarnival(player, day: (int)preparing.Who);
    }

    static void MarkMost(Player player, TaskBook book, IEnumerable<GMBattleTaskInfo> tasks) =>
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
        var (book, begun) = (Carnival.Book(player), TaskTable.All(player, TaskKind.Carnival).Where(task => Carnival.DayOf(task.Id) <= day));
        foreach (var task in begun) book.Counts[task.Id] = Math.Min(TaskEvents.Lifetime(player, task.EventId), task.EventNum);
        MarkMost(player, book, begun);
    }

    // The chapters whose stage lies behind are done; the box of the latest is left.
    static void MarkMilestones(Player player, int stage)
    {
        var (book, tasks) = (Milestones.Book(player), TaskTable.All(player, TaskKind.Milestone));
        var done = player.Tables.All<GMMilestoneInfo>().TakeWhile(chapter => chapter.NextStage > 0 && chapter.NextStage < stage).ToList();
        book.Claimed.UnionWith(tasks.Where(task => Milestones.ChapterOf(task.Id) <= done.Count).Select(task => task.Id));
        book.Claimed.UnionWith(done.SkipLast(1).Select(chapter => chapter.Id));
        MarkMost(player, book, tasks.Where(task => Milestones.ChapterOf(task.Id) == done.Count + 1));
    }
}
