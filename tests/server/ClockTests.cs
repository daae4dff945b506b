/*
 * Checks how game time follows a machine clock that jumps. A test moves the TestClock, may restart
 * the server, and then calls Play, which lets ten minutes pass and proves that game time gained
 * exactly those ten. What is left to compare is how far game time and clock stand apart
 * afterwards.
 */
namespace Tavoro.Tests;

using Tavoro.Server;

/// <summary>A machine whose clock is wrong for a while.</summary>
public sealed class ClockTests : IDisposable
{
    readonly LogWatch log = new();
    readonly TestClock clock = new();
    readonly TestServer server;

    public ClockTests() => server = new(clock);

    public void Dispose()
    {
        // The server goes first and the log after it, even if the server's disposal throws.
        using (log) server.Dispose();
    }

    [Theory]
    [InlineData(8)]
    [InlineData(-8)]
    [InlineData(365 * 24)]
    [InlineData(-365 * 24)]
    [InlineData(3652 * 24 + 5)]
    [InlineData(-3652 * 24 - 5)]
    public async Task One_start_with_a_wrong_clock_stops_nothing_and_time_never_runs_back(int hoursOff)
    {
        var last = await Play();
        foreach (var hours in (int[])[hoursOff, -hoursOff])
        {
            clock.Now = clock.Now.AddHours(hours);
            server.Restart();
            var time = await Play();
            Assert.True(time >= last);
            last = time;
        }

        // Two days later all is as ever, but for the date after a clock that was far ahead.
        foreach (var _ in (int[])[1, 2])
        {
            clock.Now = clock.Now.AddDays(1);
            server.Restart();
            last = await Play();
        }
        // A lead is kept in whole days and a lag leaves none: 3652 * 24 + 5 hours divide to 3652
        // days, while 8 and the negative cases give 0.
        Assert.Equal(clock.Now.AddDays(hoursOff < 24 ? 0 : hoursOff / 24), last);
    }

    [Fact]
    public async Task Midnight_is_midnight_again_for_whoever_puts_a_wrong_year_right_the_next_day_and_plays_often()
    {
        // The steps add up to 21 hours: 8760 forward, 8747 back, 8 forward. The date stays a year
        // ahead, yet the time of day has to match the clock again.
        foreach (var hours in (int[])[365 * 24, 13 - (365 * 24), 8])
        {
            clock.Now = clock.Now.AddHours(hours);
            server.Restart();
            await Play();
        }

        Assert.Equal(clock.Now.AddDays(365), server.Run(world => world.Time));
    }

    [Fact]
    public async Task A_clock_that_is_turned_to_and_fro_brings_a_day_once()
    {
        await Play();
        for (var turn = 0; turn < 3; turn++)
        {
            clock.Now = clock.Now.AddDays(3);
            await Play();
            clock.Now = clock.Now.AddDays(-3);
            await Play();
        }

        // Six jumps add one day of play to the first; going ahead again to a date already reached
        // adds none.
        Assert.Equal(2, server.Run(world => Days.OfArea(world, 1)!.Played));
        Assert.Contains(log.Lines, line => line.Contains("the clock was changed"));
    }

    [Fact]
    public async Task Testers_put_a_game_ahead_by_as_much_as_they_say_also_after_a_wrong_clock()
    {
        await Play();
        clock.Now = clock.Now.AddHours(-8);
        await Play();

        var before = server.Run(world =>
        {
            // world.Time stays as it was for the rest of this call, so before lacks the five
            // hours, and the next Run shows them.
            GameClock.Advance(world, TimeSpan.FromHours(5));
            return world.Time;
        });

        Assert.Equal(before.AddHours(5), server.Run(world => world.Time));
    }

    /// <summary>Plays for ten minutes, and gives the time that the game has come to.</summary>
    async Task<DateTimeOffset> Play()
    {
        using var client = await ProtocolClient.Entered(server.Address, "player");
        var before = server.Run(world => world.Time);
        clock.Now = clock.Now.AddMinutes(10);
        await client.Ask(Hotfix.Constant.SocketKey.Command_HeartBeat);
        var after = server.Run(world => world.Time);
        Assert.Equal(before.AddMinutes(10), after);
        return after;
    }
}
