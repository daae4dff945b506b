namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The lists to which the rows of the table BattleTaskInfo belong.</summary>
enum TaskKind
{
    Main = 1,
    Daily = 2,
    Weekly = 3,
    Milestone = 4,
    Carnival = 5,
}

/// <summary>Finds tasks, and the boxes that their points open.</summary>
static class TaskTable
{
    extension(GMBattleTaskInfo task)
    {
        public TaskKind Kind => (TaskKind)task.TaskType;

        /// <summary>Whether the role's whole life counts, and not only what it does while it has the task.</summary>
        public bool CountsSinceEver => task.SinceEver == 1;
    }

    /// <summary>The tasks of a kind, in their order.</summary>
    public static IEnumerable<GMBattleTaskInfo> All(Player player, TaskKind kind) =>
        player.Tables.All<GMBattleTaskInfo>().Where(task => task.Kind == kind).OrderBy(task => task.TaskSort);

    /// <summary>The tasks of a kind that a report advances.</summary>
    public static List<GMBattleTaskInfo> Awaiting(Player player, TaskKind kind, Progressed report) =>
        [.. player.Tables.All<GMBattleTaskInfo>().Where(task => task.EventId == report.EventId && task.Kind == kind)];

    /// <summary>The task that a client names; the command is refused unless it is of one of these kinds.</summary>
    public static GMBattleTaskInfo Named(Player player, int id, params TaskKind[] kinds) =>
        player.Tables.Find<GMBattleTaskInfo>(id) is { } task && kinds.Contains(task.Kind) ? task : throw new Refusal(TaskBook.NoSuchTask);

    /// <summary>The boxes that the points of a kind of task open, in their order.</summary>
    public static List<GMTaskBoxInfo> Boxes(Player player, TaskKind kind) =>
        [.. player.Tables.All<GMTaskBoxInfo>().Where(box => box.TaskType == (int)kind)];

    /// <summary>The box that a client names; the command is refused unless tasks of one of these kinds open it.</summary>
    public static GMTaskBoxInfo NamedBox(Player player, int id, params TaskKind[] kinds) =>
        player.Tables.Find<GMTaskBoxInfo>(id) is { } box && kinds.Contains((TaskKind)box.TaskType)
            ? box
            : throw new Refusal(TaskBook.NoSuchTask);
}
