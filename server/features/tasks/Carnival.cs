/*
 * Runs a timed activity whose counts and claims live in one TaskBook for each calendar window.
 * Count stores reports in that book, the three claiming commands pay through TaskBook.Claim, and
 * Whole sends the full state. Claimed tasks yield points, and their sum is the score that opens
 * the boxes. Book swaps in a fresh book when the window changes, and it refuses outside a window,
 * as Today does. Code that may run at any time therefore has to look at Calendar.Window first, as
 * Whole and Count do.
 */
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
        // The start tells one window from another; when it differs, the old counts, claims and
        // unclaimed rewards are dropped with the old book.
        if (state.Start != window.Start)
        {
            state.Start = window.Start;
            state.Book = new();
        }

        // Worked out anew at each call, so the flag is current only for a book fetched through
        // this method. With Days at 7, it is set from day 8 on.
        state.Book.IsOver = Today(player) > RulesOf(player).Days;
        return state.Book;
    }

    /// <summary>The day to which a task or a gift bag belongs: the hundreds of its id.</summary>
    public static int DayOf(int id) => id / 100 % 10;

    [Command(Command_SevenDayAllData, ReadOnly = true)]
    public static SevenDayAllData Whole(Player player)
    {
        // Has to come before Score, which would refuse the command outside a window; the client
        // gets an empty answer instead.
        if (Calendar.Window(player, Activity) is not { } window) return new();

        var (rules, score) = (RulesOf(player), Score(player));
        return new()
        {
            mScore = score,
            mOpen = 1,
            mTargetScore = rules.TargetScore,
            mStartTimestamp = window.Start,
            mEndTimestamp = window.End,
            mSevenBoxList = [.. TaskTable.Boxes(player, TaskKind.Carnival).Select(box => BoxOf(player, box, score))],
            mSevenDayTargetDataList = [.. player.Tables.All<GMCarnivalBagInfo>().Select(bag => DayWith(player, bag))],
            mMuseumListId = [rules.MuseumSet],
        };
    }

    [On]
    static void OpenDay(Player player, NewDay _) => player.Push(Command_SevenDayAllData, Whole(player));

    [Command(Command_SevenDayRewardTask)]
    static GetTaskReward ClaimTask(Player player, NetIntValue id)
    {
        var task = TaskTable.Named(player, id.Value, TaskKind.Carnival);
        DemandBegun(player, task.Id);
        var book = Book(player);
        return book.Claim(player, task.Id, task.Reward, book.IsComplete(player, task), result =>
            new GetTaskReward { mValue = result, mId = task.Id, mScore = Score(player), mSevenDayTaskData = Record(player, task) });
    }

    [Command(Command_SevenDayRewardBox)]
    static GetBoxReward ClaimBox(Player player, NetIntValue id)
    {
        // The score can be read before the claim and still hold for the answer, because only
        // claimed tasks carry points and a box adds none.
        var (box, score) = (TaskTable.NamedBox(player, id.Value, TaskKind.Carnival), Score(player));
        return Book(player).Claim(player, box.Id, box.Reward, score >= box.Points, result =>
            new GetBoxReward { mValue = result, mOpen = 1, mScore = score, mSevenDayBoxData = BoxOf(player, box, score) });
    }

    [Command(Command_SevenDayBuyGiftbag)]
    static BuyGiftBag Buy(Player player, NetIntValue id)
    {
        var bag = player.Tables.Demand<GMCarnivalBagInfo>(id.Value);
        DemandBegun(player, bag.Id);
        var book = Book(player);
        // A bag already bought costs nothing here, and Claim then refuses it. Bags, tasks and
        // boxes share the one Claimed set, so their ids must not overlap.
        if (!book.Claimed.Contains(bag.Id)) Inventory.Take(player, ArticleType.Diamond, bag.Price);
        return book.Claim(player, bag.Id, bag.Reward, isReached: true, result =>
            new BuyGiftBag { mValue = result, mScore = Score(player), mGiftBag = BagOf(player, bag) });
    }

    [On]
    static void Count(Player player, Progressed report)
    {
        if (Calendar.Window(player, Activity) is null) return;

        foreach (var task in TaskTable.Awaiting(player, TaskKind.Carnival, report))
        {
            // A task that counts since ever is stored even before its day, because once the book
            // is over Progress no longer reads the lifetime total and falls back on the stored
            // count.
            var hasBegun = DayOf(task.Id) <= Today(player);
            if (IsClosed(player, task) || !(hasBegun || task.CountsSinceEver)) continue;
            // Completes must stand first, since it also does the counting. A task completed before
            // its day is not announced; the client sees it in the lists that OpenDay pushes.
            if (Book(player).Completes(player, task, report) && hasBegun)
                TaskBook.Tell(player, TaskEventDao.Carnival, Record(player, task));
        }
    }

    static int Today(Player player) => Calendar.Demand(player, Activity).DayAt(player.Now);

    /// <summary>
    /// Closing stops the counting, not the claiming. A task whose event ends with its day is open
    /// on day 2 if it belongs to day 2, and closed from day 3.
    /// </summary>
    static bool IsClosed(Player player, GMBattleTaskInfo task) =>
        Book(player).IsOver || (SevenDayTargetData.EndsWithItsDay(task.EventId) && DayOf(task.Id) < Today(player));

    /// <summary>Refuses a command that names a task or a gift bag before its day.</summary>
    static void DemandBegun(Player player, int id)
    {
        Unlocks.Demand(player, EnumSystemId.SevenDay);
        // DayOf takes the hundreds digit, so an id such as 1305 gives 13, then 3, and is refused
        // until day 3.
        Refusal.Unless(DayOf(id) <= Today(player), ErrorCode.TooEarly);
    }

    static int Score(Player player) => Book(player).Points(TaskTable.All(player, TaskKind.Carnival));

    /// <summary>
    /// The bags define the days: each yields one entry, with the day as its id, and tasks of days
    /// still to come are listed too.
    /// </summary>
    static SevenDayTargetData DayWith(Player player, GMCarnivalBagInfo bag) => new()
    {
        mId = DayOf(bag.Id),
        mIsOpen = DayOf(bag.Id) <= Today(player) ? 1 : 0,
        mSevenCurrDayGiftBag = BagOf(player, bag),
        mSevenDayTaskDataList =
        [
            .. from task in TaskTable.All(player, TaskKind.Carnival)
               where DayOf(task.Id) == DayOf(bag.Id)
               select Record(player, task),
        ],
    };

    static ItemTaskEventInfo Record(Player player, GMBattleTaskInfo task)
    {
        var record = Book(player).Record(player, task, viewId: task.Form);
        // A claimed task keeps the status that the book's record gave it, even after it has
        // closed.
        if (IsClosed(player, task) && !record.mIsReward) record.mTaskStatus = SevenDayTargetData.ClosedTask;
        return record;
    }

    static SevenCurrDayGiftBag BagOf(Player player, GMCarnivalBagInfo bag) => new()
    {
        mId = bag.Id,
        mPrice = bag.Price,
        mOriginalPrice = bag.FormerPrice,
        mIsReward = Book(player).Claimed.Contains(bag.Id),
        mReward = bag.Reward,
    };

    static SevenDayScoreRewardData BoxOf(Player player, GMTaskBoxInfo box, int score) => new()
    {
        mId = box.Id,
        mTarget = box.Points,
        mIsReward = Book(player).Claimed.Contains(box.Id),
        mIsComplete = score >= box.Points,
        mReward = box.Reward,
    };

    // The second number, the days left for claiming, is part of the activity's window.
    static (int Days, int MuseumSet, int TargetScore) RulesOf(Player player)
    {
        // The parameter must hold at least four numbers, or the indexing below fails.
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
