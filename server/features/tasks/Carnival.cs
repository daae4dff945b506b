namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The targets of a role's first days. Each day opens its tasks and its gift bag, and they stay open to the last; what follows of the
/// activity's window is only for claiming.
/// </summary>
static class Carnival
{
    const int Activity = 30800, RulesParam = 2101;

    /// <summary>The book of the present window; the command is refused outside one.</summary>
    public static TaskBook Book(Player player)
    {
        var (state, window) = (player.State<Festivities>(), Calendar.Demand(player, Activity));
        if (state.Start != window.Start)
        {
            state.Start = window.Start;
            state.Book = new();
        }

        state.Book.IsOver = Today(player) > RulesOf(player).Days;
        return state.Book;
    }

    /// <summary>The day to which a task or a gift bag belongs: the hundreds of its id.</summary>
    public static int DayOf(TaskRow row) => row.Id / 100 % 10;

    [Command(Command_SevenDayAllData, ReadOnly = true)]
    public static SevenDayAllData Whole(Player player)
    {
        if (Calendar.Window(player, Activity) is not { } window) return new();

        var (rules, score) = (RulesOf(player), Score(player));
        return new()
        {
            mScore = score,
            mOpen = 1,
            mTargetScore = rules.TargetScore,
            mStartTimestamp = window.Start,
            mEndTimestamp = window.End,
            mSevenBoxList = [.. TaskRow.All(player, TaskKind.CarnivalBox).Select(box => BoxOf(player, box, score))],
            mSevenDayTargetDataList = [.. TaskRow.All(player, TaskKind.CarnivalBag).Select(bag => DayWith(player, bag))],
            mMuseumListId = [rules.MuseumSet],
        };
    }

    [On]
    static void OpenDay(Player player, NewDay _) => player.Push(Command_SevenDayAllData, Whole(player));

    [Command(Command_SevenDayRewardTask)]
    static GetTaskReward ClaimTask(Player player, NetIntValue id)
    {
        var (task, book) = (Named(player, id.Value, TaskKind.Carnival), Book(player));
        return book.Claim(player, task, book.IsComplete(player, task), result =>
            new GetTaskReward { mValue = result, mId = task.Id, mScore = Score(player), mSevenDayTaskData = Record(player, task) });
    }

    [Command(Command_SevenDayRewardBox)]
    static GetBoxReward ClaimBox(Player player, NetIntValue id)
    {
        var (box, score) = (TaskRow.Named(player, id.Value, TaskKind.CarnivalBox), Score(player));
        return Book(player).Claim(player, box, score >= box.Goal, result =>
            new GetBoxReward { mValue = result, mOpen = 1, mScore = score, mSevenDayBoxData = BoxOf(player, box, score) });
    }

    [Command(Command_SevenDayBuyGiftbag)]
    static BuyGiftBag Buy(Player player, NetIntValue id)
    {
        var (bag, book) = (Named(player, id.Value, TaskKind.CarnivalBag), Book(player));
        if (!book.Claimed.Contains(bag.Id)) Inventory.Take(player, ArticleType.Diamond, bag.Goal);
        return book.Claim(player, bag, isReached: true, result =>
            new BuyGiftBag { mValue = result, mScore = Score(player), mGiftBag = BagOf(player, bag) });
    }

    [On]
    static void Count(Player player, Progressed report)
    {
        if (Calendar.Window(player, Activity) is null) return;

        foreach (var task in TaskRow.Awaiting(player, TaskKind.Carnival, report))
        {
            var hasBegun = DayOf(task) <= Today(player);
            if (IsClosed(player, task) || !(hasBegun || task.CountsSinceEver)) continue;
            if (Book(player).Completes(player, task, report) && hasBegun)
                TaskBook.Tell(player, TaskEventDao.Carnival, Record(player, task));
        }
    }

    static int Today(Player player) => Calendar.Demand(player, Activity).DayAt(player.Now);

    static bool IsClosed(Player player, TaskRow task) =>
        Book(player).IsOver || (SevenDayTargetData.EndsWithItsDay(task.Info.EventId) && DayOf(task) < Today(player));

    /// <summary>The task or gift bag that a client names; the command is refused before its day.</summary>
    static TaskRow Named(Player player, int id, TaskKind kind)
    {
        Unlocks.Demand(player, EnumSystemId.SevenDay);
        var row = TaskRow.Named(player, id, kind);
        Refusal.Unless(DayOf(row) <= Today(player), ErrorCode.TooEarly);
        return row;
    }

    static int Score(Player player) =>
        Book(player).Points(TaskRow.All(player, TaskKind.Carnival).Concat(TaskRow.All(player, TaskKind.CarnivalBag)));

    static SevenDayTargetData DayWith(Player player, TaskRow bag) => new()
    {
        mId = DayOf(bag),
        mIsOpen = DayOf(bag) <= Today(player) ? 1 : 0,
        mSevenCurrDayGiftBag = BagOf(player, bag),
        mSevenDayTaskDataList =
            [.. TaskRow.All(player, TaskKind.Carnival).Where(task => DayOf(task) == DayOf(bag)).Select(task => Record(player, task))],
    };

    static ItemTaskEventInfo Record(Player player, TaskRow task)
    {
        var record = Book(player).Record(player, task, viewId: task.Form);
        if (IsClosed(player, task) && !record.mIsReward) record.mTaskStatus = SevenDayTargetData.ClosedTask;
        return record;
    }

    static SevenCurrDayGiftBag BagOf(Player player, TaskRow bag) => new()
    {
        mId = bag.Id,
        mPrice = bag.Goal,
        mOriginalPrice = bag.Level,
        mIsReward = Book(player).Claimed.Contains(bag.Id),
        mReward = bag.Info.Reward,
    };

    static SevenDayScoreRewardData BoxOf(Player player, TaskRow box, int score) => new()
    {
        mId = box.Id,
        mTarget = box.Goal,
        mIsReward = Book(player).Claimed.Contains(box.Id),
        mIsComplete = score >= box.Goal,
        mReward = box.Info.Reward,
    };

    // The second number, the days left for claiming, is part of the activity's window.
    static (int Days, int MuseumSet, int TargetScore) RulesOf(Player player)
    {
        var numbers = player.Params.GetArrayValue<int>(RulesParam);
        return (numbers[0], numbers[2], numbers[3]);
    }

    [Saved("carnival")]
    sealed class Festivities
    {
        /// <summary>That of the window to which the book belongs.</summary>
        public long Start;

        public TaskBook Book = new();
    }
}
