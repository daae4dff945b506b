/*
 * Plays the game with two driver programs against one server program, then opens the saved folder
 * in this process to see that each player got a role of its own.
 */
namespace Tavoro.Tests;

using Tavoro.Server;

[Trait("kind", "slow")]
public sealed class TwoProgramsTests
{
    [Fact]
    public async Task The_server_alone_serves_two_programs_at_once()
    {
        using var data = new TempFolder();
        using var shots = new TempFolder();
        string[] homeScreens = [shots["first.png"], shots["second.png"]];

        using (var server = new ServerProcess(data.Path))
        {
            var plays = homeScreens.Select(shot => DriverProcess.Play(PlayUntilSentAway(shot), server.Address)).ToList();
            // Ends early when a play has finished, since its screenshot might then never come.
            while (!homeScreens.All(File.Exists) && !plays.Exists(play => play.IsCompleted))
                await Task.Delay(100, TestContext.Current.CancellationToken);

            // Only now are they sent away, each over its own link: so both were in the game at this moment.
            File.WriteAllText(data["draft"], """{ "ClosedAreas": [1] }""");
            // The order is moved into place whole, so the server can't read it half written.
            File.Move(data["draft"], data[OrderFile.Name]);
            Assert.All(await Task.WhenAll(plays), play => Assert.True(play.ExitCode == 0, play.Errors));
        }

        // The server program has been killed by now, so the roles come from disk.
        using var reopened = GameServer.Start(new(data.Path));
        var rolesOfAccounts = reopened.Run(world => world.All<Account>().Select(account => account.Roles[1]).ToList());
        Assert.Equal(2, rolesOfAccounts.Distinct().Count());
    }

    static string PlayUntilSentAway(string shot) => $"""
        until BtnStart
        tap BtnStart
        until HomeForm
        wait 1.5
        repeat 5 tap 540 700; wait 0.125
        shot {shot}
        until TipsForm
        """;
}
