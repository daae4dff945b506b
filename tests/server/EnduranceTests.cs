/*
 * Loads the server or kills it, then checks what is left of its data. For the kills,
 * KillWhileTheyReport takes a server in a process of its own, lets clients report rising values
 * and ends it in mid-work. Then a server inside the test opens the same folder, and
 * CheckWhatSurvived compares the stored value with client.Index. The clients live on across the
 * restarts, so their indices keep rising and the port must stay the same.
 */
using System.Net.WebSockets;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

[Trait("kind", "slow")]
public sealed class EnduranceTests : IDisposable
{
    const int Property = 1;
    /// <summary>
    /// Far above the indices that serve as values here, so a repeat that ran can be told from a
    /// first report.
    /// </summary>
    const int Repeated = 9_000_000;

    readonly LogWatch log = new();
    readonly TempFolder data = new();

    public void Dispose()
    {
        using (log) data.Dispose();
    }

    [Fact]
    public async Task Two_hundred_players_under_garbage_foreign_roles_and_replays_make_and_lose_no_coin()
    {
        using var server = GameServer.Start(new ServerOptions(data.Path) { ExtraFeatures = [typeof(Purse)] });

        await Crowd.Play(server, players: 200, moves: 100, pause: TimeSpan.Zero);
    }

    [Fact]
    public async Task Killed_at_any_moment_the_server_comes_back_with_every_confirmed_change_and_its_answer()
    {
        int port;
        ProtocolClient[] clients;
        using (var first = new ServerProcess(data.Path))
        {
            port = new Uri(first.Address).Port;
            clients = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => ProtocolClient.Entered(first.Address)));
        }

        var dice = new Random(1);
        for (var round = 0; round < 6; round++)
        {
            await KillWhileTheyReport(new ServerProcess(data.Path, port), clients, reportsEach: dice.Next(1, 200));

            // Closes at the end of the round, before the next process needs the same files and
            // port.
            using var server = GameServer.Start(new ServerOptions(data.Path) { Port = port });
            foreach (var client in clients) await CheckWhatSurvived(server, client);
        }
        foreach (var client in clients) client.Dispose();
    }

    [Fact]
    public async Task Killed_while_it_writes_the_copy_the_server_loses_neither_its_save_nor_the_last_copy()
    {
        // So much that the copy is under way for a while.
        const string Ballast = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 1000)"
            + "INSERT INTO answers SELECT 1, i, hex(zeroblob(50000)), checksum(1, i, hex(zeroblob(50000))) FROM n";
        var (copy, draft) = (data["game-copy.db"], data["game-copy.db.part"]);
        ProtocolClient client;
        int port;
        using (var first = GameServer.Start(new ServerOptions(data.Path)))
        {
            port = first.Port;
            client = await ProtocolClient.Entered(first.Address);
        }
        // Runs while no server is up. 1000 rows of 50,000 bytes in hex make about 100 MB of text.
        // SQLite has no built-in checksum function, so the connection from SaveFile.Open has to
        // bring it.
        using (var file = SaveFile.Open(data["game.db"])) file.Run(Ballast);
        File.Copy(data["game.db"], copy);

        foreach (var delay in (int[])[0, 10, 50, 200, 1000])
        {
            // The wait for the draft counts on the server starting a new copy when the present one
            // is an hour old.
            File.SetLastWriteTimeUtc(copy, DateTime.UtcNow.AddHours(-1));
            await KillWhileTheyReport(new ServerProcess(data.Path, port), [client], reportsEach: 1, () => Appears(draft, delay));

            using (var file = SaveFile.Open(copy)) Assert.Null(file.FindDamage());
            using var server = GameServer.Start(new ServerOptions(data.Path) { Port = port });
            await CheckWhatSurvived(server, client);
        }
        client.Dispose();
    }

    static async Task Appears(string file, int delay)
    {
        while (!File.Exists(file)) await Task.Delay(1, TestContext.Current.CancellationToken);
        await Task.Delay(delay, TestContext.Current.CancellationToken);
    }

    static async Task KillWhileTheyReport(ServerProcess server, ProtocolClient[] clients, int reportsEach, Func<Task>? moment = null)
    {
        List<Task> reporting;
        using (server)
        {
            // Without asynchronous continuations the last SetResult could run the kill inside the
            // client that is reporting.
            var underWay = clients.Select(_ => new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously)).ToList();
            reporting = [.. clients.Zip(underWay, (client, signal) => ReportUntilCut(client, reportsEach, signal))];
            // A reporter that fails early never gives its signal. The second task ends the wait
            // then, and the failure comes out where the reports are awaited.
            await Task.WhenAny(Task.WhenAll(underWay.Select(signal => signal.Task)), Task.WhenAny(reporting));
            if (moment != null) await moment();
        }
        await Task.WhenAll(reporting);
    }

    // Each report carries its own index as the value, so the stored value says which one ran last.
    static async Task ReportUntilCut(ProtocolClient client, int enough, TaskCompletionSource underWay)
    {
        await client.Connect();
        // A cut link is the one good end of this loop; another exception, also a failed
        // Assert.Equal, fails the test. The index goes up before sending, so at the cut
        // client.Index is the report without an answer.
        await Assert.ThrowsAsync<WebSocketException>(async () =>
        {
            for (var confirmed = 1; ; confirmed++)
            {
                Assert.Equal(0, (await Report(client, ++client.Index, value: client.Index)).Error);
                if (confirmed == enough) underWay.SetResult();
            }
        });
    }

    static async Task CheckWhatSurvived(GameServer server, ProtocolClient client)
    {
        // After a cut at index 42, 41 was confirmed and 42 is open, so either value may be stored.
        var (confirmed, unanswered) = (client.Index - 1, client.Index);
        var survivor = Stored();
        Assert.Contains(survivor, (BigNum?[])[Read(confirmed), Read(unanswered)]);

        // A change and its answer are saved as one: a repeat runs only if its change is not there.
        await client.Connect();
        // With 42 stored, the repeat must change nothing; with 41 it runs and stores 9,000,000.
        // The repeat of 41 must not run in either case, or 0 would be stored.
        await Report(client, unanswered, value: Repeated);
        await Report(client, confirmed, value: 0);
        Assert.Equal(survivor == Read(unanswered) ? survivor : Read(Repeated), Stored());

        static BigNum Read(int value) => new($"{value}");

        BigNum? Stored() => server.Run(world => PropertyReports.Total(world.FindPlayer(client.RoleId)!, Property));
    }

    static Task<ServerFrame> Report(ProtocolClient client, int index, int value) =>
        client.Ask(Command_SendTempProperty, new { mPropertyData = new[] { new { mId = Property, mValue = $"{value}" } } }, index);
}
