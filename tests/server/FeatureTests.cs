/*
 * Checks what the server does for its features: pushes, undoing, rights, the turn of the day,
 * switches and the reading of marked methods. The tests share one server and one clock from the
 * fixture, which also owns them, so each test enters players of its own and disposes just its log.
 * Most talk through a ProtocolClient first and then look into the world with server.For or
 * server.Run.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class FeatureTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IDisposable
{
    readonly LogWatch log = new();
    readonly TestServer server = fixture.Server;

    public void Dispose() => log.Dispose();

    [Fact]
    public async Task Pushes_stand_before_and_behind_the_reply_as_the_feature_asked()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        var frames = await client.Exchange(Purse.Claim);

        Assert.Equal([Purse.Coins, Purse.Claim, Purse.Thanks], frames.Select(frame => frame.Command));
        // The reply alone carries the index of the request; null marks a push.
        Assert.Equal([null, client.Index, null], frames.Select(frame => frame.Index));
        Assert.Equal(Purse.StartCoins + 1, frames[1].Read<NetIntValue>().Value);
    }

    [Fact]
    public async Task A_command_changes_and_tells_another_role_and_a_refusal_takes_all_of_it_back()
    {
        using var giver = await ProtocolClient.Entered(server.Address);
        using var taker = await ProtocolClient.Entered(server.Address);

        Assert.Equal(0, (await giver.Ask(Purse.Give, new Purse.Gift(taker.RoleId, 4))).Error);
        // The giver has 10 - 4 = 6 coins left, so 7 is refused. A single frame shows that no push
        // of the refused command got out; likewise one Gift stays stored and the taker hears just
        // of 14.
        var refusal = Assert.Single(await giver.Exchange(Purse.Give, new Purse.Gift(taker.RoleId, 7)));

        Assert.Equal((ErrorCode.NotEnoughGold, -1), (refusal.Error, refusal.Read<NetIntValue>().Value));
        Assert.Equal((6, 14), (CoinsOf(giver), CoinsOf(taker)));
        Assert.Single(server.Run(world => world.All<Purse.Gift>()), gift => gift.mRoleId == taker.RoleId);
        var told = Assert.Single(await taker.Exchange(Command_HeartBeat), frame => frame.Command == Purse.Coins);
        Assert.Equal(14, told.Read<NetIntValue>().Value);
    }

    [Fact]
    public async Task A_fault_in_a_feature_changes_nothing_and_the_link_lives_on()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        Assert.Equal(ErrorCode.ServerFault, Assert.Single(await client.Exchange(Purse.Break)).Error);

        log.ExpectDefect(Purse.Break);
        // One coin over the start: the link still works, and Break has left no trace in the purse.
        Assert.Equal(Purse.StartCoins + 1, (await client.Ask(Purse.Claim)).Read<NetIntValue>().Value);
    }

    [Fact]
    public async Task A_payload_of_another_shape_is_refused()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        // In turn: text for a number, a number too big for an integer, and an array and a plain
        // string in place of an object.
        foreach (var payload in (object[])[new { mRoleId = "x" }, new { mCount = 1e30 }, new[] { 1 }, "text"])
            Assert.Equal(ErrorCode.BadArgument, (await client.Ask(Purse.Give, payload)).Error);
    }

    [Fact]
    public async Task A_GM_command_needs_the_right_of_the_account()
    {
        using var tester = await ProtocolClient.Entered(server.Address);
        using var other = await ProtocolClient.Entered(server.Address);

        server.GrantGm(tester.RoleId);

        Assert.Equal(0, (await tester.Ask(Purse.Cheat)).Error);
        Assert.Equal(ErrorCode.NoRight, (await other.Ask(Purse.Cheat)).Error);
        // The refused cheat must not have touched the purse.
        Assert.Equal(Purse.StartCoins, CoinsOf(other));
    }

    [Fact]
    public async Task The_day_turns_once_at_midnight_of_the_game_s_zone_even_under_a_refused_command()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        // Reckoned from the shared clock's present date, so the clock moves forward here, whatever
        // other tests have done to it.
        var midnight = new DateTimeOffset(fixture.Clock.Now.Date.AddDays(1), World.Zone);

        fixture.Clock.Now = midnight.AddMilliseconds(-1);
        Assert.Single(await client.Exchange(Command_HeartBeat), frame => frame.Command != Command_WelfarePushOnlineData);
        fixture.Clock.Now = midnight;
        // This client has no GM right, so the cheat is refused and taken back, but the turn of the
        // day must survive that. The next heartbeat then gets its reply alone, without a second
        // refresh.
        Assert.Contains(await client.Exchange(Purse.Cheat), frame => frame.Command == Command_SystemRefresh);
        Assert.Single(await client.Exchange(Command_HeartBeat));

        Assert.Equal(1, server.For(client.RoleId, player => player.State<Purse.State>().Days));
    }

    [Fact]
    public async Task A_switch_is_pushed_and_belongs_to_every_role_of_the_account()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        // Set outside a request, so the push waits for the next exchange, where it comes first and
        // without an index.
        server.For(client.RoleId, player => Switches.Set(player, SwitchType.DebugLog, 1));

        const string Switched = """{"mSwitchItemData":[{"mId":100001,"mValue":1}]}""";
        Assert.Equal(new(Command_SwitchData, null, Switched), (await client.Exchange(Command_HeartBeat))[0]);
        // Another area gives the account another role, which must see the same switch.
        client.AreaId = 2;
        await client.Connect();
        Assert.Contains($"\"mSwitchData\":{Switched}", (await client.Ask(Command_AllData)).Data);
    }

    [Fact]
    public async Task The_latest_sound_property_report_is_kept()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        // The last two reports are unsound, one by its id and one by its value, and must not
        // displace 1.5e3. Of the first report, for property 2, nothing is left at the end.
        foreach (var (id, value) in new[] { (2, "1e1"), (1, "1.5e3"), (-5, "1e0"), (1, "much") })
            await client.Ask(Command_SendTempProperty, new { mPropertyData = new[] { new { mId = id, mValue = value } } });

        Assert.Equal(new BigNum("1.5e3"), server.For(client.RoleId, player => PropertyReports.Total(player, 1)));
        Assert.Null(server.For(client.RoleId, player => PropertyReports.Total(player, 2)));
    }

    [Theory]
    [InlineData(typeof(ClaimsTakenCommand), "both claim 10006")]
    [InlineData(typeof(LacksItsPlayer), "LacksItsPlayer.Answer lacks the signature")]
    public void A_wrongly_marked_method_stops_the_start(Type feature, string message)
    {
        // Heartbeat already answers 10006, which the first case claims again; the second case has
        // a method without a Player parameter. They go straight to a new catalog, so the shared
        // server never loads them.
        var failure = Assert.Throws<InvalidOperationException>(() => new FeatureCatalog([typeof(Heartbeat), feature]));

        Assert.Contains(message, failure.Message);
    }

    int CoinsOf(ProtocolClient client) => server.For(client.RoleId, player => player.State<Purse.State>().Coins);

    static class ClaimsTakenCommand
    {
        [Command(Command_HeartBeat)]
        static void Answer(Player _) { }
    }

    static class LacksItsPlayer
    {
        [Command("90009")]
        static void Answer(NetValue _) { }
    }
}
