namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The daily and the weekly tasks. A task is given from its stage on, and counts all that was done in its day or week.</summary>
static class ActiveTasks
{
    const int Day = ActiveTaskDao.Day, Week = ActiveTaskDao.Week;

    /// <summary>A claim from before midnight may arrive so many milliseconds behind it, with a reconnect in between.</summary>
    const long SlowestClaim = 2 * TimeSpan.MillisecondsPerMinute;

    static readonly int[] Views = [Day, Week];

    /// <summary>The book of the present day or week; what was not claimed in the one before lapses.</summary>
    public static TaskBook Book(Player player, int view)
    {
        var (books, start) = (player.State<Books>().ByView, PeriodOf(player, view).Start);
        var dated = books.GetValueOrDefault(view);
        if (dated?.Start != start)
        {
            dated?.Book.IsOver = true;
            books[view] = dated = new(start, new(), Last: dated?.Book);
        }

        return dated.Book;
    }

    /// <summary>Lets all of today's tasks count as done.</summary>
    public static void CompleteDay(Player player)
    {
        foreach (var task in Given(player, Day)) Book(player, Day).Counts[task.Id] = task.EventNum;
        PushLists(player);
    }

    /// <summary>
    /// Sends every list of tasks anew. The client asks for it after a reconnect, once it has counted the deeds of the answers that it had
    /// missed; a feature calls it when a deed counts that the client can't have seen.
    /// </summary>
    [Command(Command_PushActiveTaskData, ReadOnly = true)]
    public static void PushAllLists(Player player)
    {
        PushLists(player);
        TaskBook.Tell(player, TaskEventDao.MainTask, MainTasks.Section(player).mTaskItemData!);
        player.Push(Command_GetAchieveData, Achievements.Section(player));
        player.Push(Command_SevenDayAllData, Carnival.Whole(player));
        player.Push(Command_MilepostAllData, Milestones.Whole(player));
    }

    [On]
    static void Renew(Player player, NewDay _) => PushLists(player);

    [Command(Command_ActiveTaskData, ReadOnly = true)]
    static ActiveTaskData Page(Player player, NetIntValue view) => ListOf(player, view.Value == Day ? Day : Week);

    [Command(Command_GetActiveTaskAward)]
    static ActiveTaskAward ClaimTask(Player player, NetIntValue id)
    {
        var task = TaskTable.Named(player, id.Value, TaskKind.Daily, TaskKind.Weekly);
        Refusal.Unless(IsGiven(player, task), TaskBook.NoSuchTask);

        var view = task.Kind == TaskKind.Daily ? Day : Week;
        var book = Book(player, view);
        if (task.Id == ActiveTaskDao.AdvertTask && !book.IsComplete(player, task))
        {
            book.Counts[task.Id] = book.Progress(player, task) + 1;
            if (!book.IsComplete(player, task)) return Answer(TaskBook.Granted);
        }

        var answer = Claim(player, view, task.Id, task.Reward, claimed => claimed.IsComplete(player, task), Answer);
        if (view == Day) TaskEvents.Report(player, TaskEvent.DailyTasksClaimed);
        return answer;

        ActiveTaskAward Answer(int result) =>
            new() { mValue = result, mId = task.Id, mActive = Points(player, view), mTaskData = book.Record(player, task, view) };
    }

    [Command(Command_GetActiveTaskBox)]
    static ActiveBoxAward ClaimBox(Player player, NetIntValue id)
    {
        var box = TaskTable.NamedBox(player, id.Value, TaskKind.Daily, TaskKind.Weekly);
        var view = box.TaskType == (int)TaskKind.Daily ? Day : Week;
        return Claim(player, view, box.Id, box.Reward, claimed => PointsIn(player, view, claimed) >= box.Points, result =>
            new ActiveBoxAward { mValue = result, mId = box.Id, mBoxData = BoxOf(Book(player, view), box, Points(player, view)) });
    }

    /// <summary>Pays by the present book, or by the last one if the claim is from before midnight.</summary>
    static TAnswer Claim<TAnswer>(
        Player player, int view, int id, string reward, Func<TaskBook, bool> isReached, Func<int, TAnswer> answer) where TAnswer : class
    {
        var book = Book(player, view);
        var isRecent = player.Now - PeriodOf(player, view).Start < SlowestClaim;
        if (isRecent && !isReached(book) && player.State<Books>().ByView[view].Last is { } last)
        {
            book = last;
            if (!isReached(book)) throw new Refusal(ErrorCode.Expired, answer(NetValue.Refused));
        }

        return book.Claim(player, id, reward, isReached(book), answer);
    }

    [On]
    static void Count(Player player, Progressed report)
    {
        foreach (var view in Views)
        {
            foreach (var task in TaskTable.Awaiting(player, TasksOf(view), report))
            {
                var book = Book(player, view);
                if (book.Completes(player, task, report) && IsGiven(player, task))
                    TaskBook.Tell(player, view == Day ? TaskEventDao.Daily : TaskEventDao.Weekly, book.Record(player, task, view));
            }
        }
    }

    [On]
    static void GiveNewTasks(Player player, Progressed report)
    {
        if (report.EventId != TaskEvent.HighestStage) return;

        var books = player.State<Books>();
        var given = Views.Sum(view => Given(player, view).Count());
        if (given != books.TasksGiven) PushLists(player);
        books.TasksGiven = given;
    }

    static void PushLists(Player player)
    {
        // Behind the reply, with which the client counts what the command has done.
        foreach (var view in Views) player.PushAfterReply(Command_ActiveTaskData, ListOf(player, view));
    }

    static ActiveTaskData ListOf(Player player, int view)
    {
        var (book, period, points) = (Book(player, view), PeriodOf(player, view), Points(player, view));
        var boxes = TaskTable.Boxes(player, TasksOf(view));
        return new()
        {
            mId = view,
            mStartTime = period.Start,
            mFinishTime = period.End,
            mCurrActive = points,
            mTargetActive = boxes[^1].Points,
            mTaskList = [.. Given(player, view).Select(task => book.Record(player, task, view))],
            mBoxList = boxes.ConvertAll(box => BoxOf(book, box, points)),
        };
    }

    static ActiveTaskBoxData BoxOf(TaskBook book, GMTaskBoxInfo box, int points) => new()
    {
        mId = box.Id,
        mActive = box.Points,
        mReward = box.Reward,
        mIsReward = book.Claimed.Contains(box.Id),
        mIsComplete = points >= box.Points,
    };

    static TaskKind TasksOf(int view) => view == Day ? TaskKind.Daily : TaskKind.Weekly;

    static IEnumerable<GMBattleTaskInfo> Given(Player player, int view) =>
        TaskTable.All(player, TasksOf(view)).Where(task => IsGiven(player, task));

    static bool IsGiven(Player player, GMBattleTaskInfo task) => Battle.Record(player).mMaxMapLevel >= task.Stage;

    static int Points(Player player, int view) => PointsIn(player, view, Book(player, view));

    static int PointsIn(Player player, int view, TaskBook book) => book.Points(TaskTable.All(player, TasksOf(view)));

    static Period PeriodOf(Player player, int view) =>
        view == Day ? Period.DayOf(player.World.Today) : Period.WeekOf(player.World.Today);

    /// <param name="Last">The book before, from which only a late claim is paid.</param>
    sealed record DatedBook(long Start, TaskBook Book, TaskBook? Last = null);

    [Saved("active-tasks")]
    sealed class Books
    {
        public Dictionary<int, DatedBook> ByView = [];

        /// <summary>How many tasks both lists held at the last report of the stage.</summary>
        public int TasksGiven;
    }
}
