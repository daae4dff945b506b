/*
 * Fills a test server with roles at different stages and measures how long single requests take
 * among them. Play adds the roles through real clients; one more client then enters, and its role
 * makes the measured requests. Most of them go through the local Compare and Ask straight to the
 * command's feature inside the realm, while the snapshot takes the socket.
 */
using System.Text.Json;
using Tavoro.Hotfix;
using Tavoro.Server;
using Tavoro.Tests;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Benchmarks;

static class WorldBenchmarks
{
    const int Roles = 1000, AtOnce = 50;

    /// <summary>The server's work for one request among 1,000 roles, without socket and disk; and the whole way of a login.</summary>
    [Benchmark]
    public static void ThousandRoles()
    {
        using var server = new TestServer();
        // Enters the roles in batches of 50, each awaited before the next. Roles has to be a
        // multiple of AtOnce, or the last batch would make too many.
        for (var made = 0; made < Roles; made += AtOnce)
            Task.WaitAll(Enumerable.Range(made, AtOnce).Select(number => Play(server, number)));

        using var client = ProtocolClient.Entered(server.Address).GetAwaiter().GetResult();
        var (realm, level) = (server.Run(world => world.Realm), 0);
        // The stage changes with each call, running 2, 3 and so on to 1000, then 1 again, so no
        // call repeats the stage before it.
        Compare("a command (budget 1 ms)", player => Ask(player, Command_SaveMapLevel, Progress(++level % Roles + 1)));
        // Leaves the role at stage 1000 before the rankings are measured, wherever the calls above
        // have stopped.
        server.For(client.RoleId, player => Ask(player, Command_SaveMapLevel, Progress(Roles)));
        Compare("a heartbeat", player => Ask(player, Command_HeartBeat, new { }));
        Compare("the weekly board (budget 5 ms)", player => Ask(player, Command_Rank, new RankRequestData(RankData.Stages)));
        Compare("the league's ranking (budget 5 ms)", player => Ask(player, Command_CrossServerLeagueRank, new { }));
        Measure.Compare("the snapshot, over the socket (budget 20 ms)",
            () => client.Ask(Command_AllData).Wait(), "additions", Measure.Additions);
        Console.WriteLine($"  a restart: {Measure.Milliseconds(server.Restart):0} ms");

        // A refusal throws, since a quick refusal would otherwise pass for a fast answer.
        void Compare(string what, Func<Player, object?> work) => Measure.Compare(what, () => realm.Run(world =>
        {
            var player = new Player(world, client.RoleId);
            world.Attempt(what, () => Days.Attend(player));
            if (!world.Attempt(what, () => work(player)).Succeeded) throw new InvalidOperationException($"Refused: {what}");
        }), "additions", Measure.Additions);
    }

    static async Task Play(TestServer server, int number)
    {
        using var client = await ProtocolClient.Entered(server.Address);
        await client.Ask(Command_SaveMapLevel, Progress(number + 1));
    }

    static object Progress(int level) => new { mLevel = level, mDps = "1e5" };

    /// <summary>
    /// Turning the payload into JSON is part of the measured time.
    /// </summary>
    static object? Ask(Player player, string command, object payload) =>
        player.World.Realm.Features.Command(command)!.Answer(player, new(command, 1, JsonSerializer.SerializeToElement(payload)));
}
