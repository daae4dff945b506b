namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The kinds of row in the table BattleTaskInfo that the task lists are made of.</summary>
enum TaskKind
{
    Main = 1,
    Daily = 2,
    Weekly = 3,
    Milestone = 4,
    Carnival = 5,
    DailyBox = 12,
    WeeklyBox = 13,
    Chapter = 14,
    CarnivalBox = 15,
    CarnivalBag = 16,
}

/// <summary>A row of the table BattleTaskInfo, with names for the numbers of its cell "Levels".</summary>
readonly record struct TaskRow(GMBattleTaskInfo Info)
{
    public int Id => Info.Id;

    public TaskKind Kind => (TaskKind)Info.TaskType;

    /// <summary>For a box the points that open it, for a gift bag its price, for a chapter the stage that opens the next.</summary>
    public int Goal => Info.EventNum;

    /// <summary>The stage from which a daily or weekly task is given.</summary>
    public int Stage => Info.Levels[0];

    /// <summary>Where its go button leads, with <see cref="Page"/>.</summary>
    public int Form => Info.Levels[1];

    public int Page => Info.Levels[2];

    /// <summary>What its claim adds towards the boxes of its list.</summary>
    public int Points => Info.Levels[3];

    /// <summary>Whether the role's whole life counts, and not only what it does while it has the task.</summary>
    public bool CountsSinceEver => Info.Levels[4] == 1;

    /// <summary>For a task of the carnival its stars, for a gift bag its former price.</summary>
    public int Level => Info.Levels[5];

    /// <summary>The rows of a kind, in their order.</summary>
    public static IEnumerable<TaskRow> All(Player player, TaskKind kind) =>
        player.Tables.All<GMBattleTaskInfo>().Where(row => row.TaskType == (int)kind).OrderBy(row => row.TaskSort).Select(Of);

    /// <summary>The rows of a kind that a report advances.</summary>
    public static List<TaskRow> Awaiting(Player player, TaskKind kind, Progressed report) =>
        [.. player.Tables.All<GMBattleTaskInfo>().Where(row => row.EventId == report.EventId && row.TaskType == (int)kind).Select(Of)];

    /// <summary>The row that a client names; the command is refused unless it is of one of these kinds.</summary>
    public static TaskRow Named(Player player, int id, params TaskKind[] kinds) =>
        player.Tables.Find<GMBattleTaskInfo>(id) is { } row && kinds.Contains((TaskKind)row.TaskType)
            ? Of(row)
            : throw new Refusal(TaskBook.NoSuchTask);

    static TaskRow Of(GMBattleTaskInfo info) => new(info);
}
