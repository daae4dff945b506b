/*
 * Checks what a client can rely on when links break, requests repeat, logins compete or messages
 * are malformed. A typical test enters an account through ProtocolClient, sends commands under
 * chosen indexes, and compares the frames heard with the purse that StateOf reads inside the
 * server. The purse serves as a counter: a claim that runs adds one coin, so a total above
 * StartCoins tells how many ran. The fixture's server is shared and may be restarted by a test,
 * which works because xUnit runs the tests of one class in turn.
 */
using System.Net.WebSockets;
using System.Security.Cryptography;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class SessionTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IDisposable
{
    /// <summary>
    /// Sent with Command_AllData on a new link to resume the role without a new snapshot. The value
    /// 1 with the same command is an acknowledgement, which gets no frame at all.
    /// </summary>
    static readonly NetIntValue Reconnected = new(2);

    readonly LogWatch log = new();
    readonly TestServer server = fixture.Server;

    public void Dispose() => log.Dispose();

    [Fact]
    public async Task A_repeated_index_gets_its_stored_answer_also_after_a_restart_and_pays_once()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        // Uses up an index without sending it, so that a lower number than the claim's is still
        // unseen by the server.
        var skipped = ++client.Index;
        var first = await client.Exchange(Purse.Claim);
        var claim = client.Index;

        // Take leaves out frames that may follow the stored answer; only the leading ones must
        // match the first exchange.
        Assert.Equal(first, (await client.Exchange(Purse.Claim, index: claim)).Take(first.Count));
        server.Restart();
        await client.Connect();
        Assert.Equal(first, (await client.Exchange(Purse.Claim, index: claim)).Take(first.Count));

        // One that was held back by a dead link comes late, and is new all the same.
        Assert.Equal(Purse.StartCoins + 2, (await client.Ask(Purse.Claim, index: skipped)).Read<NetIntValue>().Value);
    }

    [Fact]
    public async Task A_client_that_has_repeated_requests_can_ask_once_how_things_stand_now()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        server.GrantGm(client.RoleId);
        var wish = new ArticleDao.NetArticleData((int)ArticleType.Diamond, 5);
        await client.Ask(Command_ArticleAdd, wish, index: 7);
        await client.Ask(Command_ArticleAdd, wish, index: 8);
        await client.Ask(Command_ArticleAdd, wish, index: 9);

        // The repeats of 7 and 8 bring back counts from before the third gift. With 5 diamonds a
        // time, the answer to 8 says 10 above the start while the server holds 15, so the resume
        // request at the end has to bring the present count.
        List<ServerFrame> heard =
        [
            .. await client.Exchange(Command_ArticleAdd, wish, index: 7),
            .. await client.Exchange(Command_ArticleAdd, wish, index: 8),
            .. await client.Exchange(Command_AllData, Reconnected),
        ];

        Assert.Single(heard, frame => frame.Command == Command_AllChatData);
        var counts = heard.Where(frame => frame.Command == Command_ArticleEditor);
        // Last picks the count that a client would be left showing, since frames are listed in the
        // order heard.
        var lastHeard = counts.SelectMany(push => push.Read<NetArray<ArticleItemData>>().Items).Last(item => item.mID == wish.mId);
        Assert.Equal(server.For(client.RoleId, player => Inventory.Count(player, wish.mId)), lastHeard.mNum);
    }

    [Fact]
    public async Task A_repeat_whose_answer_has_been_dropped_for_its_age_is_refused_and_not_run()
    {
        const int Kept = 1000, First = 10;
        using var client = await ProtocolClient.Entered(server.Address);
        // Sends indexes 10 to 1010, which is 1001 claims and one more than the answers kept, so
        // just the answer to 10 is dropped.
        for (var index = First; index <= First + Kept; index++) await client.SendText(client.Encode(Purse.Claim, null, index));
        for (var index = First; index <= First + Kept; index++) await client.Receive();

        server.Restart();
        await client.Connect();

        Assert.Equal(ErrorCode.Expired, (await client.Ask(Purse.Claim, index: First)).Error);
        // Index 11 was the second claim, so its stored answer says StartCoins + 2. Had it run
        // again, the answer would be above StartCoins + 1001.
        Assert.Equal(Purse.StartCoins + 2, (await client.Ask(Purse.Claim, index: First + 1)).Read<NetIntValue>().Value);
        // The 1001 claims paid once each, and neither repeat after the restart added a coin.
        Assert.Equal(Purse.StartCoins + Kept + 1, StateOf(client).Coins);
    }

    [Fact]
    public async Task Indexes_begin_anew_with_a_login_but_not_with_a_replayed_snapshot_request()
    {
        using var before = await ProtocolClient.Entered(server.Address);
        await before.Ask(Purse.Claim, index: 7);
        await before.Ask(Command_AllData);
        // The snapshot request in between has not cleared the stored answers, so this second 7
        // pays nothing and the purse stays at one claim.
        await before.Ask(Purse.Claim, index: 7);
        Assert.Equal(Purse.StartCoins + 1, StateOf(before).Coins);

        using var after = await ProtocolClient.Entered(server.Address, before.LoginId);
        // Index 8 goes first to show that after a new login a lower number is still new: the 7
        // that follows runs and brings the second coin, although the earlier login had used 7 too.
        await after.Ask(Command_HeartBeat, index: 8);
        await after.Ask(Purse.Claim, index: 7);
        Assert.Equal(Purse.StartCoins + 2, StateOf(after).Coins);
    }

    [Fact]
    public async Task An_acknowledgement_is_never_answered_and_takes_the_role_back()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        Assert.Empty(await client.Exchange(Command_AllData, new NetIntValue(1)));

        server.CutLink(client.RoleId);
        await client.Connect();

        // The role resumes without a second snapshot, and the purse's Reconnects counter shows
        // that the server has treated this as a reconnect.
        Assert.DoesNotContain(await client.Exchange(Command_AllData, Reconnected), frame => frame.Command == Command_AllData);
        Assert.Equal(1, StateOf(client).Reconnects);
        // Changes the purse from the server's side. The push must reach the new link, and as it is
        // caused before the heartbeat it is the first frame heard.
        server.For(client.RoleId, player => Purse.Add(player, 1));
        Assert.Equal(Purse.Coins, (await client.Exchange(Command_HeartBeat))[0].Command);
    }

    [Fact]
    public async Task A_second_login_kicks_the_first_which_cannot_come_back_by_a_reconnect()
    {
        using var first = await ProtocolClient.Entered(server.Address);
        using var second = await ProtocolClient.Entered(server.Address, first.LoginId);

        // Single proves that the kick is all that the first client hears, so its claim is not
        // answered. The last line of the test proves that it has not been paid either.
        Assert.Equal(Command_UserOffline, Assert.Single(await first.Exchange(Purse.Claim)).Command);
        await first.Connect();
        var kick = Assert.Single(await first.Exchange(Command_AllData, Reconnected));

        Assert.Equal((Command_UserOffline, "你的账号在另一盏灯下登录了。"), (kick.Command, kick.Read<NetStringValue>().Value));
        Assert.Equal(Purse.StartCoins + 1, (await second.Ask(Purse.Claim)).Read<NetIntValue>().Value);
    }

    [Fact]
    public async Task A_feature_can_turn_a_role_away_at_the_login_and_at_a_reconnect()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        // After the lock the role is turned away in three places: on the open link with the given
        // text, on a new link that skips the snapshot, and at the snapshot itself with Banned. The
        // untouched purse shows that neither claim has run.
        server.For(client.RoleId, player => Purse.Lock(player, "再见"));

        Assert.Equal("再见", Assert.Single(await client.Exchange(Purse.Claim)).Read<NetStringValue>().Value);
        await client.Connect();
        Assert.Equal(Command_UserOffline, Assert.Single(await client.Exchange(Purse.Claim)).Command);
        await client.Connect();
        Assert.Equal(ErrorCode.Banned, (await client.Ask(Command_AllData)).Error);
        Assert.Equal(Purse.StartCoins, StateOf(client).Coins);
    }

    [Fact]
    public async Task Nobody_acts_as_another_role()
    {
        using var victim = await ProtocolClient.Entered(server.Address);
        using var thief = await ProtocolClient.Entered(server.Address);
        var (ownId, ownUrl) = (thief.PlayerId, thief.SocketUrl);

        // The link belongs to the thief's own role, so naming another area fails just as naming
        // the victim does.
        thief.AreaId = 2;
        Assert.Equal(ErrorCode.LoginInvalid, (await thief.Ask(Purse.Claim)).Error);
        thief.PlayerId = victim.PlayerId;
        thief.AreaId = victim.AreaId;
        Assert.Equal(ErrorCode.LoginInvalid, (await thief.Ask(Purse.Claim)).Error);

        // The thief's own address, the same without its query, and one with a character added to
        // the end. The messages name the victim throughout, so even the valid address must not
        // help.
        foreach (var url in (string[])[ownUrl, ownUrl.Split('?')[0], $"{ownUrl}0"])
        {
            thief.SocketUrl = url;
            await thief.Connect();
            Assert.Equal(ErrorCode.LoginInvalid, (await thief.Ask(Command_AllData)).Error);
            Assert.Equal(ErrorCode.LoginInvalid, (await thief.Ask(Purse.Claim)).Error);
            Assert.Equal(Command_UserOffline, Assert.Single(await thief.Exchange(Command_AllData, Reconnected)).Command);
        }

        // The thief's own id is put back before its purse is read. Both purses must be untouched:
        // the victim's first claim brings exactly one coin.
        thief.PlayerId = ownId;
        Assert.Equal(Purse.StartCoins, StateOf(thief).Coins);
        Assert.Equal(Purse.StartCoins + 1, (await victim.Ask(Purse.Claim)).Read<NetIntValue>().Value);
    }

    [Fact]
    public async Task Each_area_has_a_role_of_its_own_and_no_command_runs_before_the_snapshot()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        await client.Ask(Purse.Claim);
        // A fresh login and link without a snapshot request, so the claim below comes too early
        // and is refused.
        await client.LogIn();
        await client.Connect();

        Assert.Equal(ErrorCode.Silent, (await client.Ask(Purse.Claim)).Error);
        client.AreaId = 99;
        Assert.Equal(ErrorCode.NoSuchArea, (await client.Ask(Command_AllData)).Error);
        client.AreaId = 2;
        // The claim above was paid in area 1, so a purse at StartCoins here proves that area 2 has
        // a state of its own.
        Assert.Contains($"\"mPurse\":{{\"Coins\":{Purse.StartCoins},", (await client.Ask(Command_AllData)).Data);

        Assert.Equal([1, 2], server.For(client.RoleId, player => player.Account!.Roles.Keys));
        Assert.Equal(2, (await client.LogIn()).AreaID);
    }

    [Fact]
    public async Task Garbage_is_dropped_and_an_unknown_command_is_refused_as_a_defect()
    {
        using var client = await ProtocolClient.Entered(server.Address);
        string[] badJson = ["", "null", "[1]", "{", """{"mCommand":"90001"}""", """{"mCommand":null,"mTimestamp":"1","mData":{}}"""];
        // Besides plain nonsense there are a valid message that has lost its last eight characters
        // and one whose command contains a line break.
        string[] garbage = ["", "乱", "AAAA", client.Encode(Purse.Claim, null, 50)[..^8], client.Encode("9\n9", null, 51)];
        // A million equal letters compress to a short message, so it passes the limit on frames
        // and has to be stopped by what it inflates to.
        var bomb = client.Encode(Purse.Claim, new NetStringValue(new('A', 1 << 20)), 53);

        foreach (var message in garbage.Append(bomb).Concat(badJson.Select(Tavoro.StringUtils.CompressString)))
            Assert.Empty(await client.ExchangeText(message));

        // Is answered on the link that carried the garbage, which shows that dropping a message
        // does not close the connection.
        Assert.Equal(ErrorCode.FeatureLocked, (await client.Ask("99999", index: 52)).Error);
        log.ExpectDefect("99999");
        Assert.Equal(ErrorCode.FeatureLocked, (await client.Post("unheardOf")).Error);
        log.ExpectDefect("unheardOf");
    }

    [Fact]
    public void A_message_that_inflates_beyond_all_requests_takes_no_memory()
    {
        var bomb = Tavoro.StringUtils.CompressString(new string(' ', 20 << 20));
        // Taken after the message is built, so that the 20 million spaces are not counted. The
        // counter covers this thread alone, so other work in the process does not disturb it;
        // Decode may use at most 1 MiB.
        var before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Null(Envelope.Decode(bomb));

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    [Theory]
    [InlineData(Command_AllData, """{"mValu\ud800":1}""", 0)]
    [InlineData(Command_SettingFeedback, """{"mValue":"\ud800"}""", ErrorCode.BadArgument)]
    [InlineData(Command_SettingFeedback, """{"mValu\ud800":1}""", ErrorCode.BadArgument)]
    public async Task A_payload_with_half_a_character_is_answered(string command, string payload, int error)
    {
        using var client = await ProtocolClient.Entered(server.Address);
        // The payload replaces a placeholder in the unpacked text, so its escape for half a
        // surrogate pair reaches the server exactly as written.
        var envelope = Tavoro.StringUtils.DecompressString(client.Encode(command, "?", index: 60)).Replace("\"?\"", payload);

        var frames = await client.ExchangeText(Tavoro.StringUtils.CompressString(envelope));

        Assert.Equal(error, Assert.Single(frames, frame => frame.Index == 60).Error);
    }

    [Fact]
    public async Task A_frame_above_one_megabyte_closes_the_connection()
    {
        using var client = await ProtocolClient.Entered(server.Address);

        // Exactly 1,048,576 characters of one byte each are still accepted as a frame, though they
        // mean nothing; one more closes the link.
        await client.ExchangeText(new string('A', 1 << 20));
        Assert.Null(client.CloseStatus);
        await client.ExchangeText(new string('A', (1 << 20) + 1));
        Assert.Equal(WebSocketCloseStatus.MessageTooBig, client.CloseStatus);
    }

    [Fact]
    public async Task A_client_that_reads_nothing_is_cut_off_before_its_answers_fill_the_memory()
    {
        // Needs a server of its own, because the shared one lacks the Storyteller feature.
        using var server = new TestServer(features: typeof(Storyteller));
        using var client = await ProtocolClient.Entered(server.Address);

        // Each request has a new index, so each is a new one and not a repeat. Nothing is
        // received, so the answers pile up on the server's side.
        for (var sent = 0; sent < 100; sent++) await client.SendText(client.Encode(Storyteller.Tell, null, ++client.Index));

        Assert.True(SpinWait.SpinUntil(() => !server.For(client.RoleId, player => player.IsOnline), TimeSpan.FromSeconds(30)));
    }

    /// <summary>
    /// Reads the purse inside the server, so a test sees what is really held and not what the
    /// client was told.
    /// </summary>
    Purse.State StateOf(ProtocolClient client) => server.For(client.RoleId, player => player.State<Purse.State>());

    /// <summary>Its answers are long, and can't be packed into the buffers of a socket.</summary>
    static class Storyteller
    {
        public const string Tell = "90041";

        /// <summary>
        /// The argument counts characters: 1,048,576 hex digits of 4 random bits, so even perfect
        /// packing leaves about 512 KiB an answer, or 50 MiB for a hundred.
        /// </summary>
        [Command(Tell, ReadOnly = true)]
        static NetStringValue Answer(Player _) => new(RandomNumberGenerator.GetHexString(1 << 20));
    }
}
