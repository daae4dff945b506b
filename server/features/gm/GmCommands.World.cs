/*
 * Bends the calendar, the clock and the speech of others for a test. Most activity commands work
 * out a window and hand it to Order, which overrides the calendar for the tester's area and tells
 * everybody online there that their events are stale. The league is moved through its own method,
 * and a board is settled by raising the event that ends its period. Begun finds the window which
 * the others stretch or shift.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

// The commands that other players feel too. All but the clock stay within the tester's area.
static partial class GmCommands
{
    const int HoursOfYear = 365 * 24, MinutesOfYear = HoursOfYear * 60;

    /// <summary>
    /// The tester types these values as numbers, so their order is part of the command: here they
    /// run from 0 to 2, in LeaguePhase from 1 to 3.
    /// </summary>
    enum WorldBossPhase { Over, Descent, Sealing }

    enum LeaguePhase { NotBegun = 1, SignUp, Running }

    static void RunMarquee(Player player, GmArgument text)
    {
        foreach (var reader in OnlineInArea(player)) Notices.Marquee(reader, text.Words());
    }

    static void AdvanceClock(Player player, GmArgument minutes)
    {
        GameClock.Advance(player.World, TimeSpan.FromMinutes(minutes.Number(1, MinutesOfYear)));
        // The clock is shared by the whole world, so players of other areas must log in again too.
        foreach (var online in player.World.OnlinePlayers) AskToLogInAgain(online);
    }

    static void OpenActivity(Player player, GmArgument argument)
    {
        var (id, hours) = argument;
        var (activityId, end) = (ActivityOf(player, id), player.Now + hours.Number(1, HoursOfYear) * TimeSpan.MillisecondsPerHour);
        Order(player, activityId, WindowUntil(player, activityId, end), end);
    }

    static void CloseActivity(Player player, GmArgument id)
    {
        var activityId = ActivityOf(player, id);
        // No window means closed. The override lasts just until the running window would have
        // ended.
        Order(player, activityId, null, Calendar.Demand(player, activityId).End);
    }

    // Until midnight, when the schedule takes over again.
    static void SetWorldBossPhase(Player player, GmArgument argument)
    {
        var phase = (WorldBossPhase)argument.Number((int)WorldBossPhase.Over, (int)WorldBossPhase.Sealing);
        // Both activities are set each time, so choosing one phase closes the other, and Over
        // closes both.
        Set(WorldBossDao.Descent, phase == WorldBossPhase.Descent);
        Set(WorldBossDao.Sealing, phase == WorldBossPhase.Sealing);

        void Set(int activityId, bool isOpen) =>
            Order(player, activityId, isOpen ? Calendar.Scheduled(player, activityId) ?? Today(player) : null, Today(player).End);
    }

    static void SetLeaguePhase(Player player, GmArgument argument)
    {
        var phase = (LeaguePhase)argument.Number((int)LeaguePhase.NotBegun, (int)LeaguePhase.Running);
        var season = Begun(player, Calendar.League) ?? throw new Refusal(ErrorCode.ActivityClosed);
        // Sign-up begins at today's midnight. For Running, the start is put back by the sign-up
        // time, so that sign-up ended at that midnight.
        var start = Today(player).Start - (phase == LeaguePhase.Running ? League.SignUpTime(player) : 0);
        // The season keeps its length: one from 100 to 400 that is moved to 250 ends at 250 + 400
        // - 100 = 550.
        var moved = season with { Start = start, End = start + season.End - season.Start };
        League.Reschedule(player.World, player.Role.AreaId, season, phase == LeaguePhase.NotBegun ? null : moved);
    }

    static void SettleBoard(Player player, GmArgument type)
    {
        // Called for its check alone: the board of stages is the one type accepted.
        type.Number(RankData.Stages, RankData.Stages);
        // The period is cut off at this moment for the event only; the calendar is not overridden.
        var soFar = Calendar.Demand(player, Calendar.WeeklyBoard) with { End = player.Now };
        player.World.Raise(new PeriodEnded(player.Role.AreaId, Calendar.WeeklyBoard, soFar));
    }

    static void Mute(Player player, GmArgument argument)
    {
        var (role, minutes) = argument;
        var speaker = RoleNames.ByIdOrName(player.World, role.Text);
        // The pattern also fails on null, so an unknown name and a resident get the same refusal.
        Refusal.Unless(speaker is { IsResident: false }, ErrorCode.NoSuchRole);
        Speech.Mute(player.World.Reach(speaker.RoleId), minutes.Number(0, MinutesOfYear));
    }

    /// <summary>
    /// An activity needs a row in both tables; one without a schedule is refused like an unknown
    /// id.
    /// </summary>
    static int ActivityOf(Player player, GmArgument id) => id.Row<GMActivityDataInfo>(player).Id is var activityId
        && player.Tables.Find<GMActivityScheduleInfo>(activityId) is not null ? activityId : throw new Refusal(ErrorCode.NoSuchRow);

    // One that has begun keeps its start, and with it all that was done in it.
    static Period WindowUntil(Player player, int activityId, long end) =>
        (Begun(player, activityId) ?? new(player.Now, end)) with { End = end, IsEndless = false };

    /// <summary>
    /// The window in force goes first, as an earlier command may have moved it; the schedule is
    /// asked only if there is none.
    /// </summary>
    static Period? Begun(Player player, int activityId) => Calendar.Window(player, activityId) ?? Calendar.Scheduled(player, activityId);

    static Period Today(Player player) => Period.DayOf(player.World.Today);

    static void Order(Player player, int activityId, Period? window, long until)
    {
        // The override must stand before the event goes out, for its handlers read the calendar
        // again.
        Calendar.Override(player.World, player.Role.AreaId, activityId, window, until);
        foreach (var online in OnlineInArea(player)) online.Raise(new EventsStale());
    }

    static IEnumerable<Player> OnlineInArea(Player player) =>
        player.World.OnlinePlayers.Where(other => other.Role.AreaId == player.Role.AreaId);
}
