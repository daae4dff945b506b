namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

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
        MarkMilestones(player);

        if (preparing.Who == PreparedPlayer.Month) return;
        var begun = TaskRow.All(player, TaskKind.Carnival).Where(task => Carnival.DayOf(task) <= (int)preparing.Who);
        MarkMost(player, Carnival.Book(player), begun);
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

    static void MarkMilestones(Player player)
    {
        player.Ask(Command_MilepostOneData, new NetIntValue(1));
        var (chapters, book) = (Milestones.Whole(player).mMilepostItemDataList, Milestones.Book(player));
        foreach (var done in chapters.SkipLast(1))
            book.Claimed.UnionWith([done.mMilepostBoxData.mId, .. done.mTaskList.Select(task => task.mId)]);
        book.Claimed.UnionWith(Most(chapters[^1].mTaskList.Where(task => task.mIsComplete)).Select(task => task.mId));
    }
}
