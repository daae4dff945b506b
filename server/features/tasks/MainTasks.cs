namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The one task on the home screen: a chain, and at its end a few tasks that come round for ever.</summary>
static class MainTasks
{
    [Snapshot(nameof(AllData.mTaskData))]
    public static TaskData Section(Player player) => new() { mTaskItemData = Book(player).Record(player, Current(player)) };

    /// <summary>Makes the task at a place of the chain the current one, from zero.</summary>
    public static void Begin(Player player, int sort)
    {
        var chain = player.State<Chain>();
        chain.TaskId = TaskFrom(player, sort).Id;
        chain.Sort = sort;
        chain.Book = new();
    }

    /// <summary>Lets the current task count as done.</summary>
    public static void Complete(Player player)
    {
        var (book, task) = (Book(player), Current(player));
        book.Counts[task.Id] = task.EventNum;
        TaskBook.Tell(player, TaskEventDao.MainTask, book.Record(player, task));
    }

    [Command(Command_TaskReward)]
    static TaskRecData Claim(Player player)
    {
        var task = Current(player);
        Refusal.Unless(Book(player).IsComplete(player, task), ErrorCode.NotClaimable, Answer(player, NetValue.Refused));

        // The answer is made before the reward is given: should that count for the next task, the client adds it by itself.
        Begin(player, task.TaskSort + 1);
        var answer = Answer(player, TaskBook.Granted);
        Rewards.Give(player, task.Reward, RewardShow.Flight);
        return answer;
    }

    [On]
    static void Count(Player player, Progressed report)
    {
        var (book, task) = (Book(player), Current(player));
        if (task.EventId == report.EventId && book.Completes(player, task, report))
            TaskBook.Tell(player, TaskEventDao.MainTask, book.Record(player, task));
    }

    static TaskRecData Answer(Player player, int result) => new() { mValue = result, mTaskItemData = Section(player).mTaskItemData };

    static TaskBook Book(Player player) => player.State<Chain>().Book;

    static GMBattleTaskInfo Current(Player player)
    {
        var chain = player.State<Chain>();
        return player.Tables.Find<GMBattleTaskInfo>(chain.TaskId) ?? TaskFrom(player, chain.Sort);
    }

    // The content check keeps the chain in the order of the table.
    static GMBattleTaskInfo TaskFrom(Player player, int sort)
    {
        var chain = player.Tables.All<GMBattleTaskInfo>().Where(row => row.Kind == TaskKind.Main);
        return chain.FirstOrDefault(row => row.TaskSort >= sort) ?? chain.First(row => row.IsLoop == 1);
    }

    [Saved("main-task")]
    sealed class Chain
    {
        /// <summary>The current task, whose place moves when others are put before it.</summary>
        public int TaskId;

        /// <summary>Without such a row, the current task is the first from this place on.</summary>
        public int Sort;

        public TaskBook Book = new();
    }
}
