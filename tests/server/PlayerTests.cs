/*
 * Runs a player's commands over a socket against a live server: buying levels, reporting gold,
 * renaming, wearing frames, uploading statistics. A test gets a fresh account from Enter, sends
 * commands with Ask or Exchange, and then checks the reply or reads the server's own state through
 * server.For. The server and its clock belong to the fixture and outlive a single test. So time is
 * moved on from wherever it stands, and names taken by one test stay taken for the next.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class PlayerTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IDisposable
{
    const int Diamond = (int)ArticleType.Diamond;
    const int StartDiamonds = 300;

    readonly LogWatch log = new();
    readonly TestServer server = fixture.Server;

    public void Dispose() => log.Dispose();

    /// <summary>
    /// From level 1 ten levels at full price lead to 11, while 90% of the price, or a count of
    /// zero, is answered with -1. The last two rows mark the ceiling: 99,999 + 1 reaches 100,000
    /// and is sold, 99,999 + 2 would pass it and is refused whole.
    /// </summary>
    [Theory]
    [InlineData(1, 10, 1f, 11)]
    [InlineData(1, 10, 0.9f, -1)]
    [InlineData(1, 0, 1f, -1)]
    [InlineData(99_999, 1, 1f, 100_000)]
    [InlineData(99_999, 2, 1f, -1)]
    public async Task Levels_are_sold_at_their_price_up_to_the_highest_whatever_the_saved_gold(int from, int count, float share, int answer)
    {
        using var client = await Enter();
        // Sets the level but no gold, so a sale shows that the offer is checked against the price
        // and not against the saved gold.
        server.For(client.RoleId, player => Profiles.Record(player).mRoleLevel = from);
        var offer = HeroLevels.Price(from, count) * share;
        var request = new UserSendData { mLevel = count, mNeedKey = offer.Key, mNeedJingDu = offer.JingDu };

        Assert.Equal(answer, (await client.Ask(Command_HeroUpgrade, request)).Read<HeroLevelReply>().mLevel);
        // The same request must not pass twice. After a sale the role stands higher, so the old
        // offer no longer buys the same count, and at 100,000 there is nothing left to buy.
        Assert.Equal(NetValue.Refused, (await client.Ask(Command_HeroUpgrade, request)).Read<HeroLevelReply>().mLevel);
        // A refusal answers -1, so the maximum gives the level held before; after a sale it gives
        // the new one.
        Assert.Equal(Math.Max(from, answer), RecordOf(client).mRoleLevel);
    }

    [Fact]
    public async Task Gold_is_kept_as_reported_unless_it_is_no_amount_and_is_never_echoed()
    {
        using var client = await Enter();

        var answer = await client.Ask(Command_UpdateMoney, new UserSendData { mNeedKey = 2.5f, mNeedJingDu = 40 });
        // A negative mantissa, one that has reached 10, and one beyond the range of a float. They
        // go out as doubles in an anonymous object, since a float could not carry the last.
        foreach (var key in (double[])[-1, 10, 1e300])
        {
            Assert.NotEqual(0, (await client.Ask(Command_UpdateMoney, new { mNeedKey = key })).Error);
        }

        Assert.Equal(0, answer.Read<UserSendData>().mNeedKey);
        // Key and exponent together mean 2.5 × 10^40. The three refused reports have left it as it
        // was.
        Assert.Equal(new(2.5f, 40), server.For(client.RoleId, Heroes.Gold));
    }

    /// <summary>
    /// With a heartbeat every minute the loop runs 45 times and no time away builds up. With one
    /// step of 45 minutes the whole gap was silent and counts in full.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(45, 45)]
    public async Task A_silence_counts_as_time_away_at_the_next_login_and_mere_reading_does_not(int minutesBetween, int minutesAway)
    {
        using var client = await Enter();
        for (var played = 0; played < 45; played += minutesBetween)
        {
            fixture.Clock.Now += TimeSpan.FromMinutes(minutesBetween);
            await client.Ask(Command_HeartBeat);
        }

        // Fetching the snapshot must not shift the moment from which the time away is counted.
        await client.Ask(Command_AllData);

        var away = server.For(client.RoleId, player => player.Now - OfflineEarnings.AwaySince(player));
        Assert.Equal(minutesAway, TimeSpan.FromMilliseconds(away).TotalMinutes);
    }

    [Fact]
    public async Task The_first_name_is_free_the_next_is_paid_and_a_head_costs_nothing()
    {
        using var client = await Enter();
        var bornAs = RecordOf(client).mRoleName;

        // An empty name changes the head alone. The reply still carries the old name, and the free
        // turn is not used up, as the next rename shows.
        Assert.Equal(bornAs, (await Rename(client, "", head: 4)).Read<UserRenameData>().mNewName);
        // Head 0 means no change, so the reply still gives head 4.
        Assert.Equal(4, (await Rename(client, "免费")).Read<UserRenameData>().mNewIconId);
        await Rename(client, "花钱");
        // The second name took 200 of the 300 diamonds. The 100 left don't pay for a third.
        Assert.Equal(ErrorCode.NotEnoughDiamonds, (await Rename(client, "赊账")).Error);

        Assert.Equal(("花钱", StartDiamonds - 200), (RecordOf(client).mRoleName, CountOf(client, Diamond)));
        using var other = await Enter();
        Assert.Equal(ErrorCode.NameTaken, (await Rename(other, "花钱")).Error);
        // The first client gave this name up when it took the next one, so another player may have
        // it.
        Assert.Equal(0, (await Rename(other, "免费")).Error);
    }

    /// <summary>
    /// Nine characters are too long, markup is blocked, and a blocked word is found even with a
    /// letter put between its characters. In the last row the name is fine but the head does not
    /// exist, and that must stop the name too.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六七八九", 0, ErrorCode.NameLength)]
    [InlineData("<b>灯", 0, ErrorCode.NameBlocked)]
    [InlineData("煞x笔", 0, ErrorCode.NameBlocked)]
    [InlineData("好名字", 98, ErrorCode.NoSuchRow)]
    public async Task A_refused_rename_keeps_name_and_free_turn(string name, int head, int error)
    {
        using var client = await Enter();
        var before = RecordOf(client);

        Assert.Equal(error, (await Rename(client, name, head)).Error);
        Assert.Equivalent(before, RecordOf(client));
    }

    [Fact]
    public async Task Only_a_GM_conjures_articles_and_only_such_as_exist()
    {
        using var client = await Enter();
        Assert.Equal(ErrorCode.NoRight, (await client.Ask(Command_ArticleAdd, new { mId = Diamond, mNum = 5 })).Error);
        server.GrantGm(client.RoleId);

        Assert.Equal(ErrorCode.NoSuchRow, (await client.Ask(Command_ArticleAdd, new { mId = 777, mNum = 5 })).Error);
        Assert.Equal(ErrorCode.BadCount, (await client.Ask(Command_ArticleAdd, new { mId = Diamond, mNum = -5 })).Error);
        // The push comes first and holds the new total, not the amount added. The refused requests
        // have added nothing, so it reads 300 + 5.
        var pushed = (await client.Exchange(Command_ArticleAdd, new { mId = Diamond, mNum = 5 }))[0].Read<NetArray<ArticleItemData>>();

        Assert.Equal((Diamond, StartDiamonds + 5d), (pushed.Item(0).mID, pushed.Item(0).mNum));
    }

    [Fact]
    public async Task Rewards_fill_the_inventory_before_the_popup_and_leave_gold_to_the_client()
    {
        using var client = await Enter();

        // Runs outside any command, so the pushes wait for the client's next exchange, which is
        // the heartbeat below.
        server.For(client.RoleId, player => Rewards.Give(player, """[{"gid":4,"nums":2},{"gid":10006,"nums":123456}]"""));
        var frames = await client.Exchange(Command_HeartBeat);

        // The client must know the new counts before the popup shows them, so the order of the two
        // frames matters.
        Assert.Equal([Command_ArticleEditor, Command_RspRewardMall], frames.Take(2).Select(frame => frame.Command));
        var stone = frames[0].Read<NetArray<ArticleItemData>>().Item(0);
        // The count travels twice, as a plain number and as text with mantissa and exponent:
        // 123456 is also 1.23456e5.
        Assert.Equal((123456, "1.23456e5"), (stone.mNum, stone.mNumString));
        var shown = frames[1].Read<NetArray<MallRspData>>().Items;
        Assert.Equal([(4, 0, 2), (10006, 2, 123456)], shown.Select(one => (one.mGoodsId, one.mType, one.mCount)));
        // The popup lists both rewards, yet the saved gold stays zero: the client adds gold itself
        // and reports it.
        Assert.Equal(BigNum.zero, server.For(client.RoleId, Heroes.Gold));
    }

    [Fact]
    public async Task The_relic_stone_outgrows_any_plain_number_and_is_spent_to_the_last()
    {
        using var client = await Enter();
        // 1.5 × 10^400 is past the largest double, about 1.8 × 10^308, so the test compares the
        // text form.
        var hoard = new BigNum(1.5f, 400);

        server.For(client.RoleId, player => Inventory.GiveRelicStone(player, hoard));
        Assert.Equal(hoard, (await client.Exchange(Command_HeartBeat))[0].Read<NetArray<ArticleItemData>>().Item(0).NumString);

        server.For(client.RoleId, player =>
        {
            Inventory.TakeRelicStone(player, hoard);
            // Taking the whole hoard must leave exactly nothing. Were a rest lost in rounding,
            // this further stone could still be taken.
            Assert.Throws<Refusal>(() => Inventory.Take(player, ArticleType.GodEquipStone, 1));
        });
    }

    [Fact]
    public async Task A_frame_must_be_owned_and_a_lent_one_comes_off_after_seven_days()
    {
        const int Lent = 7;
        using var client = await Enter();
        var wear = new mListAllId(mFrameId: Lent);
        Assert.Equal(ErrorCode.NoSuchRow, (await client.Ask(Command_ChangeAvatarFrameInfo, wear)).Error);
        server.For(client.RoleId, player => Avatars.GrantFrame(player, Lent));

        Assert.Equal(Lent, FramePushed(await client.Exchange(Command_ChangeAvatarFrameInfo, wear)));
        // Exactly seven days, so the frame has to be gone at the limit itself and not a moment
        // later.
        fixture.Clock.Now += TimeSpan.FromDays(7);
        var frames = await client.Exchange(Command_AvatarInfo);

        Assert.Equal(0, FramePushed(frames));
        var owned = frames.Single(frame => frame.Command == Command_AvatarInfo).Read<AvatarData>().AllAvatarData.mFrameList;
        Assert.DoesNotContain(owned, frame => frame.mFrameId == Lent);

        // Single also demands that the user data is pushed once per exchange, neither missing nor
        // doubled.
        static int FramePushed(List<ServerFrame> frames) =>
            frames.Single(frame => frame.Command == Command_UserData).Read<GMUserData>().mFrame;
    }

    [Fact]
    public async Task Who_stays_away_is_seen_without_the_frame_once_its_days_are_over()
    {
        const int Lent = 7;
        using var viewer = await Enter();
        long absent;
        // The owner's socket closes at the end of this block. From then on no command of the owner
        // can take the frame off, so what the viewer sees must be worked out from the time.
        using (var client = await Enter())
        {
            absent = client.RoleId;
            server.For(absent, player => Avatars.GrantFrame(player, Lent));
            await client.Ask(Command_ChangeAvatarFrameInfo, new mListAllId(mFrameId: Lent));
        }

        Assert.Equal(Lent, await FrameSeen());
        fixture.Clock.Now += TimeSpan.FromDays(8);
        Assert.Equal(0, await FrameSeen());

        async Task<int> FrameSeen() =>
            (await viewer.Ask(Command_PullPlayerInfo, new SocialRoleData(absent))).Read<RspHeroData>().HeroInfo!.mFrame;
    }

    [Fact]
    public async Task An_upload_replaces_the_statistics_that_it_names_unless_one_is_unsound()
    {
        using var client = await Enter();

        // The second upload names statistic 1 alone, so 2 keeps its "5". In the third, "many" is
        // no number, which voids the sound "9e2" beside it as well.
        await Upload((1, "1e2"), (2, "5"));
        await Upload((1, "3e2"));
        await Upload((1, "9e2"), (2, "many"));

        var kept = (await client.Ask(Command_RequestPlayerProperty, new RPPData(client.RoleId))).Read<PlayerProperData>();
        // Sorted by id, because the order of the reply is not part of the rule.
        Assert.Equal([(1, "3e2"), (2, "5")], kept.mValueList.Select(statistic => (statistic.mId, statistic.mValue)).Order());

        Task Upload(params (int Id, string Value)[] values) =>
            client.Ask(Command_SettingStatistics, new { mValueList = values.Select(one => new { mId = one.Id, mValue = one.Value }) });
    }

    static Task<ServerFrame> Rename(ProtocolClient client, string name, int head = 0) =>
        client.Ask(Command_HeroRename, new { mNewName = name, mNewIconId = head });

    Task<ProtocolClient> Enter() => ProtocolClient.Entered(server.Address);

    /// <summary>
    /// Reads the record on the server, so a test can check what was kept and not merely what was
    /// answered.
    /// </summary>
    GMUserData RecordOf(ProtocolClient client) => server.For(client.RoleId, Profiles.Record);

    long CountOf(ProtocolClient client, int id) => server.For(client.RoleId, player => Inventory.Count(player, id));
}
