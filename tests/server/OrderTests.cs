/*
 * Checks that closings, bans and mutes reach the right players and nobody else. A test enters
 * clients, gives some roles names through RoleNames.Reserve, and hands the decision to
 * server.Order as JSON or, for a mute, sends it as a GM command. The effect is then read from what
 * a client is told, or from Speech for the mute. Clock and server belong to one test, so no order
 * carries over to the next.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What the operator decides, and whom it reaches.</summary>
public sealed class OrderTests : IDisposable
{
    readonly LogWatch log = new();
    readonly TestClock clock = new();
    readonly TestServer server;

    public OrderTests() => server = new(clock, typeof(Purse));

    public void Dispose()
    {
        using (log) server.Dispose();
    }

    [Fact]
    public async Task A_client_without_heartbeats_is_sent_out_too()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        server.Order("""{ "ClosedAreas": [1] }""");

        // An order to close takes hold after 15 seconds: at 14 a claim brings no notice, at 15 the
        // notice is the last frame. Claims alone must bring this about, as no heartbeat is sent.
        clock.Now += TimeSpan.FromSeconds(14);
        Assert.DoesNotContain(await client.Exchange(Purse.Claim), frame => frame.Command == Command_UserOffline);
        clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal(Command_UserOffline, (await client.Exchange(Purse.Claim))[^1].Command);
    }

    [Fact]
    public async Task A_ban_goes_by_any_id_or_name_of_a_players_roles_and_one_that_fits_nobody_is_logged()
    {
        using var first = await ProtocolClient.Entered(server.Address);
        using var second = await ProtocolClient.Entered(server.Address);
        first.AreaId = 2;
        await first.Connect();
        await first.Ask(Command_AllData);
        var roles = server.Run(world => world.Find<Account>(first.RoleId)!.Roles);
        server.For(roles[1], player => RoleNames.Reserve(player, "夜行人"));
        // The second player's name is the digits of an id of the first, so a ban with these digits
        // must go by the id and spare the one so named.
        server.For(second.RoleId, player => RoleNames.Reserve(player, $"{roles[2]}"));

        foreach (var who in (string[])[$"{roles[1]}", $"{roles[2]}", "夜行人"])
        {
            server.Order($$"""{ "Bans": { "{{who}}": "2031-01-01T00:00:00Z", "无名氏": "2031-01-01T00:00:00Z" } }""");
            Assert.Equal((EnumRoleStatus.Ban, EnumRoleStatus.Normal), ((await first.LogIn()).mStatus, (await second.LogIn()).mStatus));
        }
        Assert.Contains(log.Lines, line => line.Contains("bans \"无名氏\""));
        Assert.DoesNotContain(log.Lines, line => line.Contains("bans \"夜行人\""));
    }

    [Fact]
    public async Task Nobody_slips_out_of_a_ban_by_a_new_name()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        server.For(client.RoleId, player => RoleNames.Reserve(player, "夜行人"));
        server.Order("""{ "Bans": { "夜行人": "2031-01-01T00:00:00Z" } }""");

        // The ban finds its role by name, so a rename would lead out of it. It is refused with the
        // code for a ban, not one for a bad name.
        Assert.Equal(ErrorCode.Banned, (await client.Ask(Command_HeroRename, new UserRenameData { mNewName = "赶路人" })).Error);
    }

    [Fact]
    public async Task A_mute_finds_its_role_by_name()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        server.GrantGm(client.RoleId);
        server.For(client.RoleId, player => RoleNames.Reserve(player, "夜行人"));

        // The GM mutes their own role here, and the name before the bar is what points to it.
        // Speech must then refuse that role with 50502.
        Assert.Equal(0, (await client.Ask(Command_GMSystem, new GMRequestData(25, "夜行人|5"))).Error);

        server.For(client.RoleId, player => Assert.Equal(50502, Assert.Throws<Refusal>(() => Speech.Allow(player, "喂")).Code));
    }
}
