namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// Chapters of tasks, each with a box. Once a chapter is done and its stage reached, the next opens at a login or when the form asks.
/// </summary>
static class Milestones
{
    /// <summary>A chapter and its tasks have ids in one hundred, counted from here.</summary>
    const int IdBeforeChapters = 2000;

    public static TaskBook Book(Player player) => player.State<Road>().Book;

    /// <summary>The number of the chapter that has this id, or to which the task with this id belongs.</summary>
    public static int ChapterOf(int id) => (id - IdBeforeChapters) / 100;

    [Command(Command_MilepostAllData, ReadOnly = true)]
    public static MilepostData Whole(Player player) => new()
    {
        mCurrMilepostId = player.State<Road>().Chapter,
        mMilepostItemDataList = [.. OpenChapters(player).Select(chapter => Record(player, chapter))],
    };

    [On]
    static void MoveOnAtLogin(Player player, LoggingIn _) => MoveOn(player);

    [Command(Command_MilepostOneData)]
    static MilepostItemData Current(Player player, NetIntValue known)
    {
        MoveOn(player);

        // The answer holds one chapter: a client that is further behind needs those in between too.
        if (known.Value < player.State<Road>().Chapter - 1) player.Push(Command_MilepostAllData, Whole(player));
        return Record(player, OpenChapters(player).Last());
    }

    [Command(Command_MilepostTaskReward)]
    static GetMilepostTaskData ClaimTask(Player player, NetKeyValue<int, int> chapterAndTask)
    {
        var (task, book) = (TaskTable.Named(player, chapterAndTask.mValue, TaskKind.Milestone), Book(player));
        DemandOpen(player, task.Id);
        return book.Claim(player, task.Id, task.Reward, book.IsComplete(player, task), result =>
            new GetMilepostTaskData { mValue = result, mId = task.Id, mTaskData = book.Record(player, task, ChapterOf(task.Id)) });
    }

    [Command(Command_MilepostBoxReward)]
    static GetMilepostBoxData ClaimBox(Player player, NetIntValue id)
    {
        var chapter = player.Tables.Demand<GMMilestoneInfo>(id.Value);
        DemandOpen(player, chapter.Id);
        return Book(player).Claim(player, chapter.Id, chapter.Reward, IsDone(player, chapter), result =>
            new GetMilepostBoxData { mValue = result, mId = chapter.Id, mBoxData = BoxOf(player, chapter) });
    }

    // The client counts no milestones, so it is told of every change.
    [On]
    static void Count(Player player, Progressed report)
    {
        foreach (var task in TaskTable.Awaiting(player, TaskKind.Milestone, report))
        {
            var road = player.State<Road>();
            if (ChapterOf(task.Id) == road.Chapter && road.Book.Count(player, task, report))
                TaskBook.Tell(player, TaskEventDao.MilestoneRewards, road.Book.Record(player, task, road.Chapter));
        }
    }

    static void MoveOn(Player player)
    {
        var road = player.State<Road>();
        foreach (var chapter in player.Tables.All<GMMilestoneInfo>().SkipLast(1))
        {
            if (ChapterOf(chapter.Id) == road.Chapter && Battle.Record(player).mMaxMapLevel >= chapter.NextStage && IsDone(player, chapter))
                road.Chapter++;
        }
    }

    static bool IsOpen(Player player, int id) => ChapterOf(id) <= player.State<Road>().Chapter;

    static IEnumerable<GMMilestoneInfo> OpenChapters(Player player) =>
        player.Tables.All<GMMilestoneInfo>().Where(chapter => IsOpen(player, chapter.Id));

    static IEnumerable<GMBattleTaskInfo> TasksOf(Player player, GMMilestoneInfo chapter) =>
        TaskTable.All(player, TaskKind.Milestone).Where(task => ChapterOf(task.Id) == ChapterOf(chapter.Id));

    static bool IsDone(Player player, GMMilestoneInfo chapter) =>
        TasksOf(player, chapter).All(task => Book(player).IsComplete(player, task));

    /// <summary>Refuses a command that names a chapter, or a task of one, before that has opened.</summary>
    static void DemandOpen(Player player, int id)
    {
        Unlocks.Demand(player, EnumSystemId.MilepostForm);
        Refusal.Unless(IsOpen(player, id), ErrorCode.PrerequisiteMissing);
    }

    static MilepostItemData Record(Player player, GMMilestoneInfo chapter) => new()
    {
        mId = ChapterOf(chapter.Id),
        mName = chapter.Name,
        mContent = chapter.Story,
        mLockLevel = chapter.NextStage,
        mMilepostBoxData = BoxOf(player, chapter),
        mTaskList = [.. TasksOf(player, chapter).Select(task => Book(player).Record(player, task, ChapterOf(chapter.Id)))],
    };

    static MilepostBoxData BoxOf(Player player, GMMilestoneInfo chapter) => new()
    {
        mId = chapter.Id,
        mReward = chapter.Reward,
        mIsReward = Book(player).Claimed.Contains(chapter.Id),
        mIsComplete = IsDone(player, chapter),
    };

    [Saved("milestones")]
    sealed class Road
    {
        /// <summary>The number of the latest chapter that is open.</summary>
        public int Chapter = 1;

        public TaskBook Book = new();
    }
}
