/*
 * Checks when activities open, close and settle, by moving a test clock and asking the server what
 * it makes of the day. xUnit makes a new instance for each test, and with it a new clock and
 * server, so no test sees the days of another. GoTo sets the clock by day number, and DayOf and
 * DaysOf turn the server's times back into such numbers. The handlers in Chronicle, given to the
 * server by their type, write events into Lines, which the tests read through server.Run.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Day 1 is Monday, 7 January 2030.</summary>
public sealed class CalendarTests : IDisposable
{
    const int SignIn = 17, FirstRecharge = 21, Festival = 32, Merge = 80101;

    static readonly DateOnly DayOne = new(2030, 1, 7);

    readonly LogWatch log = new();
    readonly TestClock clock = new();
    readonly TestServer server;

    public CalendarTests() => server = new(clock, typeof(Chronicle));

    public void Dispose()
    {
        // The log is disposed after the server, even if that throws, so it still sees what the
        // server writes while it stops.
        using (log) server.Dispose();
    }

    [Fact]
    public async Task Each_activity_has_the_window_of_its_rule()
    {
        // The role comes on the area's day 3. Days are the area's; the last one is 0 for a closed activity.
        (int Day, int Activity, int First, int Last)[] cases =
        [
            (3, 17, 3, 30), (3, 20, 0, 0), (3, 1, 1, 7), (3, 5, 3, 3), (3, 100200, -5, 25), (3, Festival, 3, 10), (3, 28, 0, 0),
            (5, 100701, 1, 5), (5, 100702, 0, 0), (6, 100701, 0, 0), (7, 100702, 6, 7), (7, 31701, 7, 9), (10, 30800, 3, 10),
            (11, 30800, 0, 0), (11, Festival, 0, 0), (11, Merge, 0, 0), (12, 35, 3, 12), (14, 4, 1, 14), (15, 4, 0, 0),
            (15, 6, 15, 28), (15, 100800, 15, 28), (25, Festival, 18, 25), (27, 36, 18, 27), (29, 4, 29, 42), (30, 3, 3, 30),
            (31, 3, 31, 58), (31, 17, 3, 58), (31, 100200, 26, 53), (31, Calendar.League, 22, 35),
        ];
        (await ProtocolClient.Entered(server.Address)).Dispose();
        // Another role has entered on day 1, so windows that count from the area's start (1 to 7
        // for activity 1) can be told from those that count from the role's (3 to 30 for activity
        // 17).
        GoTo(3);
        using var client = await ProtocolClient.Entered(server.Address);

        // The cases must stay in order of rising days: they share one role, and a clock that is
        // set back brings no earlier window.
        Assert.All(cases, rule =>
        {
            GoTo(rule.Day);
            var window = server.For(client.RoleId, player => Calendar.Window(player, rule.Activity));
            // A closed activity gives (0, 0). Days before day 1 are zero or less: -5 to 25 for
            // activity 100200 is 1 to 31 January.
            Assert.Equal((rule.First, rule.Last), window is { } open ? DaysOf(open) : default);
        });
    }

    [Fact]
    public async Task An_area_settles_each_ended_period_in_which_it_was_played_once_and_no_other()
    {
        // With two roles in the area, a period that was settled for each role would show up twice.
        using var first = await ProtocolClient.Entered(server.Address);
        using var second = await ProtocolClient.Entered(server.Address);

        // The visit to day 3 at the end is that of a clock that was set back.
        foreach (var day in (int[])[2, 9, 40, 3, 40])
        {
            GoTo(day);
            // Both visits to day 40 follow a restart, so what was settled, and which days have
            // turned, must come from the saved data.
            if (day == 40) server.Restart();
            foreach (var client in (ProtocolClient[])[first, second])
            {
                await client.Connect();
                await client.Ask(Command_HeartBeat);
            }
        }

        var settled = server.Run(world => world.Shared<Chronicle.Lines>().Settled)
            .ToLookup(end => end.ActivityId, end => DaysOf(end.Period));
        // The area was played on days 1, 2, 9 and 40. The first two weeks have ended and hold such
        // a day; days 15 to 35 had no player, and the week of day 40 still runs.
        Assert.Equal([(1, 7), (8, 14)], settled[Calendar.WeeklyBoard]);
        Assert.Equal([(1, 3), (7, 9)], settled[31701]);
        Assert.Equal([(1, 5), (8, 12)], settled[100701]);
        // Its window, days 6 and 7, lies between the visits on days 2 and 9.
        Assert.Empty(settled[100702]);
        Assert.Equal([(3, 10)], settled[Festival]);
        Assert.Equal([(-5, 25)], settled[100200]);
        // A marks a new day of the area, C a new role and N a new day of a role. The area's day
        // turns before those of its roles, and neither the return to day 3 nor the second day 40
        // adds anything.
        Assert.Equal("A1 C1 C1 A2 N2 N2 A9 N9 N9 A40 N40 N40", server.Run(world => string.Join(' ', world.Shared<Chronicle.Lines>().Days)));
        Assert.Equal(4, server.For(first.RoleId, player => TaskEvents.Lifetime(player, TaskEvent.DaysPlayed)));
    }

    [Fact]
    public async Task A_clock_that_is_set_back_brings_no_earlier_window()
    {
        GoTo(8);
        using var client = await ProtocolClient.Entered(server.Address);

        GoTo(7);

        Assert.Equal((8, 14), DaysOf(server.For(client.RoleId, player => Calendar.Demand(player, 1))));
    }

    [Fact]
    public async Task An_absent_role_s_day_turns_when_it_is_reached_and_does_not_count_as_played()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        GoTo(2);

        // The second call shows that the day turns only once. The client sends nothing on day 2,
        // so the days played stay at 1.
        server.Run(world => (world.Reach(client.RoleId), world.Reach(client.RoleId)));

        Assert.Equal(["A1", "C1", "A2", "N2"], server.Run(world => world.Shared<Chronicle.Lines>().Days));
        Assert.Equal(1, server.For(client.RoleId, player => TaskEvents.Lifetime(player, TaskEvent.DaysPlayed)));
    }

    [Fact]
    public async Task A_client_hears_of_each_change_once_and_again_after_a_reconnect()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        var listed = (await client.Ask(Command_AllData)).Read<AllData>().mActivityData!.mActivityItemDataList;
        var daily = listed.Single(activity => activity.mId == 5);
        // The clock starts at noon of day 1, so the daily activity ends twelve hours later.
        var midnight = clock.Now.AddHours(12).ToUnixTimeSeconds();
        Assert.Equal((ActivityItemData.Open, 1, midnight), (daily.mStatus, daily.mEnter, daily.mFinishTime));

        server.For(client.RoleId, player => Calendar.Finish(player, FirstRecharge));
        Assert.Equal([(FirstRecharge, false)], await Heard());

        GoTo(11);
        Assert.DoesNotContain(await Heard(), change => change.Id is SignIn or FirstRecharge or Merge);
        server.For(client.RoleId, player => Battle.Record(player).mMaxMapLevel = 160);
        Assert.Contains((Merge, true), await Heard());

        // One second of the clock is enough to pass an end at Now + 1000, so Now counts
        // milliseconds, and the override no longer holds at the end itself.
        server.For(client.RoleId, player => Calendar.Override(player.World, 1, Merge, window: null, until: player.Now + 1000));
        Assert.Equal([(Merge, false)], await Heard());
        clock.Now = clock.Now.AddSeconds(1);
        Assert.Equal([(Merge, true)], await Heard());
        Assert.Empty(await Heard());

        await client.Connect();
        Assert.Contains((FirstRecharge, false), await Heard(Command_AllData, new NetIntValue(2)));

        async Task<List<(int Id, bool IsOpen)>> Heard(string command = Command_HeartBeat, object? data = null) =>
        [
            .. from frame in await client.Exchange(command, data)
               where frame.Command == Command_RefresActivityState
               let activity = frame.Read<ActivityItemData>()
               select (activity.mId, activity.mStatus == ActivityItemData.Open),
        ];
    }

    static int DayOf(long time) => World.DateOf(time).DayNumber - DayOne.DayNumber + 1;

    /// <summary>
    /// The end of a period is exclusive: a week from day 1 ends as day 8 begins, and one less than
    /// that falls on day 7.
    /// </summary>
    static (int First, int Last) DaysOf(Period period) => (DayOf(period.Start), DayOf(period.End - 1));

    void GoTo(int day) => clock.Now = World.StartOf(DayOne.AddDays(day - 1)).AddHours(12);

    static class Chronicle
    {
        [On]
        static void Note(World world, PeriodEnded ended) => world.Shared<Lines>().Settled.Add(ended);

        [On]
        static void Note(World world, AreaNewDay _) => world.Shared<Lines>().Days.Add($"A{DayOf(world.Now)}");

        [On]
        static void Note(Player player, RoleCreated _) => player.World.Shared<Lines>().Days.Add($"C{DayOf(player.Now)}");

        [On]
        static void Note(Player player, NewDay _) => player.World.Shared<Lines>().Days.Add($"N{DayOf(player.Now)}");

        [Saved("chronicle")]
        public sealed class Lines
        {
            public List<PeriodEnded> Settled = [];
            public List<string> Days = [];
        }
    }
}
