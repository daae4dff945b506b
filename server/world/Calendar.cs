namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>When each activity is open. A feature keeps the window's start with its state, and begins anew when that differs.</summary>
static partial class Calendar
{
    /// <summary>The rows of the schedule that are no activities of the client.</summary>
    public const int League = 10701, WeeklyBoard = 20301;

    /// <summary>The present window of an activity for a role; null while it is closed.</summary>
    public static Period? Window(Player player, int activityId) =>
        OverrideOf(player.World, player.Role.AreaId, activityId) is { } ordered ? ordered.Window : Scheduled(player, activityId);

    /// <summary>The same by the schedule alone, whatever has set it aside.</summary>
    public static Period? Scheduled(Player player, int activityId)
    {
        var (world, role) = (player.World, player.Role);
        var row = player.Tables.Find<GMActivityScheduleInfo>(activityId);
        if (row is null || player.State<Finished>().Ids.Contains(activityId)) return null;
        if (row.Stage > 0 && Battle.Record(player).mMaxMapLevel < row.Stage) return null;

        var firstDay = row.Origin == Schedule.OfRole ? World.DateOf(role.CreatedAt) : FirstDay(world, role.AreaId);
        return Schedule.WindowOn(row, firstDay, world.Today);
    }

    /// <summary>The present window of an activity that a whole area shares; null while it is closed.</summary>
    public static Period? Window(World world, int areaId, int activityId) =>
        OverrideOf(world, areaId, activityId) is { } ordered
            ? ordered.Window
            : Schedule.WindowOn(world.Tables.Row<GMActivityScheduleInfo>(activityId), FirstDay(world, areaId), world.Today);

    /// <summary>The present window; the command is refused while the activity is closed.</summary>
    public static Period Demand(Player player, int activityId) => Window(player, activityId) ?? throw new Refusal(ErrorCode.ActivityClosed);

    /// <summary>The same for what a page asks. Pages ask unbidden, and once more after the end, so this refusal shows no tip.</summary>
    public static Period DemandToShow(Player player, int activityId) => Window(player, activityId) ?? throw new Refusal(ErrorCode.Silent);

    /// <summary>The day of a role's life, 1 being that of its creation.</summary>
    public static int RoleDay(Player player) => player.World.Today.DayNumber - World.DateOf(player.Role.CreatedAt).DayNumber + 1;

    /// <summary>Closes an activity for good for a role that has claimed all of it.</summary>
    public static void Finish(Player player, int activityId)
    {
        if (player.State<Finished>().Ids.Add(activityId)) Announce(player);
    }

    /// <summary>Sets the schedule of an area aside until a moment: the activity has this window, or is closed without one.</summary>
    public static void Override(World world, int areaId, int activityId, Period? window, long until)
    {
        world.Shared<Overrides>(areaId).ByActivity[activityId] = new(window, until);
        foreach (var player in world.OnlinePlayers.Where(player => player.Role.AreaId == areaId)) Announce(player);
    }

    // First: a settlement needs the figures as the period left them. Periods after the last played date had nobody in them.
    [On(Order = int.MinValue)]
    static void EndPeriods(World world, AreaNewDay day)
    {
        if (day.Previous is not { } lastPlayed) return;

        var firstDay = FirstDay(world, day.AreaId);
        foreach (var row in world.Tables.All<GMActivityScheduleInfo>().Where(row => row.Origin != Schedule.OfRole))
        {
            var ordered = world.Find<Overrides>(day.AreaId)?.ByActivity.GetValueOrDefault(row.Id)?.Window;
            Period?[] windows = [Schedule.WindowOn(row, firstDay, lastPlayed), ordered];
            foreach (var period in windows.OfType<Period>().DistinctBy(period => period.Start).Where(HasJustEnded))
                world.Raise(new PeriodEnded(day.AreaId, row.Id, period));
        }

        bool HasJustEnded(Period period) => World.DateOf(period.End - 1) is var lastDay && lastPlayed <= lastDay && lastDay < world.Today;
    }

    static DateOnly FirstDay(World world, int areaId) => Days.OfArea(world, areaId)?.First ?? world.Today;

    static Ordered? OverrideOf(World world, int areaId, int activityId) =>
        world.Find<Overrides>(areaId)?.ByActivity.GetValueOrDefault(activityId) is { } set && world.Now < set.Until ? set : null;

    sealed record Ordered(Period? Window, long Until);

    [Saved("calendar-overrides")]
    sealed class Overrides
    {
        public Dictionary<int, Ordered> ByActivity = [];
    }

    [Saved("finished-activities")]
    sealed class Finished
    {
        public HashSet<int> Ids = [];
    }
}

/// <summary>
/// Raised on the world, exactly once, for each window in which an area was played: at its first day after that window, before
/// anything else hears of that day. Not for the activities that count a role's own days.
/// </summary>
sealed record PeriodEnded(int AreaId, int ActivityId, Period Period);
