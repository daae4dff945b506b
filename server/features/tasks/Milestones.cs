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

    /// <summary>The number of the chapter to which a task or a box belongs.</summary>
    public static int ChapterOf(TaskRow row) => (row.Id - IdBeforeChapters) / 100;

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
        var (task, book) = (Named(player, chapterAndTask.mValue, TaskKind.Milestone), Book(player));
        return book.Claim(player, task, book.IsComplete(player, task), result =>
            new GetMilepostTaskData { mValue = result, mId = task.Id, mTaskData = book.Record(player, task, ChapterOf(task)) });
    }

    [Command(Command_MilepostBoxReward)]
    static GetMilepostBoxData ClaimBox(Player player, NetIntValue id)
    {
        var chapter = Named(player, id.Value, TaskKind.Chapter);
        return Book(player).Claim(player, chapter, IsDone(player, chapter), result =>
            new GetMilepostBoxData { mValue = result, mId = chapter.Id, mBoxData = BoxOf(player, chapter) });
    }

    // The client counts no milestones, so it is told of every change.
    [On]
    static void Count(Player player, Progressed report)
    {
        foreach (var task in TaskRow.Awaiting(player, TaskKind.Milestone, report))
        {
            var road = player.State<Road>();
            if (ChapterOf(task) == road.Chapter && road.Book.Count(player, task, report))
                TaskBook.Tell(player, TaskEventDao.MilestoneRewards, road.Book.Record(player, task, road.Chapter));
        }
    }

    static void MoveOn(Player player)
    {
        var road = player.State<Road>();
        foreach (var chapter in TaskRow.All(player, TaskKind.Chapter).SkipLast(1))
        {
            if (ChapterOf(chapter) == road.Chapter && Battle.Record(player).mMaxMapLevel >= chapter.Goal && IsDone(player, chapter))
                road.Chapter++;
        }
    }

    static bool IsOpen(Player player, TaskRow row) => ChapterOf(row) <= player.State<Road>().Chapter;

    static IEnumerable<TaskRow> OpenChapters(Player player) =>
        TaskRow.All(player, TaskKind.Chapter).Where(chapter => IsOpen(player, chapter));

    static IEnumerable<TaskRow> TasksOf(Player player, TaskRow chapter) =>
        TaskRow.All(player, TaskKind.Milestone).Where(task => ChapterOf(task) == ChapterOf(chapter));

    static bool IsDone(Player player, TaskRow chapter) => TasksOf(player, chapter).All(task => Book(player).IsComplete(player, task));

    /// <summary>The task or chapter that a client names; the command is refused before that chapter has opened.</summary>
    static TaskRow Named(Player player, int id, TaskKind kind)
    {
        Unlocks.Demand(player, EnumSystemId.MilepostForm);
        var row = TaskRow.Named(player, id, kind);
        Refusal.Unless(IsOpen(player, row), ErrorCode.PrerequisiteMissing);
        return row;
    }

    static MilepostItemData Record(Player player, TaskRow chapter)
    {
        var nameAndStory = chapter.Info.Desc.Split('|');
        return new()
        {
            mId = ChapterOf(chapter),
            mName = nameAndStory[0],
            mContent = nameAndStory[^1],
            mLockLevel = chapter.Goal,
            mMilepostBoxData = BoxOf(player, chapter),
            mTaskList = [.. TasksOf(player, chapter).Select(task => Book(player).Record(player, task, ChapterOf(chapter)))],
        };
    }

    static MilepostBoxData BoxOf(Player player, TaskRow chapter) => new()
    {
        mId = chapter.Id,
        mReward = chapter.Info.Reward,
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
