/*
 * Drives guild commands through a test server without a client and checks what they leave behind.
 * Each test starts with a clock at noon on a Monday, one president and the guild that this
 * president has founded. Commands go in as a role's requests, and results are read from replies,
 * from the guild record or from the server's own objects. Time passes when a test moves the clock,
 * so limits by the hour and by the day can be crossed at a chosen moment.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.UnionPosition;

public sealed class GuildServerTests : IDisposable
{
    readonly LogWatch log = new();
    /// <summary>
    /// The special boss's test needs a Monday. Noon lets a step of 24 hours pass one midnight and
    /// land far from the next.
    /// </summary>
    readonly TestClock clock = new() { Now = new(2026, 1, 5, 12, 0, 0, World.Zone) };
    readonly TestServer server;
    readonly long president, guild;

    public GuildServerTests()
    {
        server = new(clock);
        president = server.NewPerson();
        guild = server.Found(president);
    }

    /// <summary>
    /// The server goes first, so that the log watch still stands while it shuts down.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        log.Dispose();
    }

    [Fact]
    public void Each_right_belongs_to_its_positions_in_the_guild_and_to_nobody_outside()
    {
        // Two deputies and two plain members let a deputy or a member aim at somebody else of the
        // same rank. With two deputies in office, the row that would appoint a third expects no
        // sender to succeed.
        var (deputy, otherDeputy) = (server.NewMember(guild, VicePresident), server.NewMember(guild, VicePresident));
        var (member, otherMember, applicant) = (server.NewMember(guild), server.NewMember(guild), server.NewPerson());
        var (stranger, rival) = (server.NewPerson(), server.NewPerson());
        server.Found(rival, "别家");
        // Gives the rows for approving and clearing something to change; with nobody waiting they
        // would leave the guild as it was for every sender.
        server.Apply(applicant, guild);
        (char Mark, long RoleId)[] senders = [('P', president), ('V', deputy), ('M', member), ('s', stranger), ('r', rival)];

        // The rival's commands that name nobody succeed, in the rival's own guild: only what they do to this one counts.
        (string Command, object? Payload, string Allowed)[] rights =
        [
            (Command_KickUnion, new BackMemberId(otherMember), "PV"),
            (Command_KickUnion, new BackMemberId(otherDeputy), "P"),
            (Command_KickUnion, new BackMemberId(president), ""),
            (Command_UnionApprove, new BackRoleId(applicant), "PV"),
            (Command_UnionApprove, new BackRoleId(stranger), ""),
            (Command_UnionClearAppect, null, "PV"),
            (Command_UninoChangePos, new BackMemberPos(otherDeputy, Member), "P"),
            (Command_UninoChangePos, new BackMemberPos(member, President), "P"),
            (Command_UninoChangePos, new BackMemberPos(deputy, President), "P"),
            (Command_UninoChangePos, new BackMemberPos(member, VicePresident), ""),
            (Command_UninoChangePos, new BackMemberPos(president, Member), ""),
            (Command_UninoChangePos, new BackMemberPos(member, None), ""),
            (Command_UninoChangePos, new BackMemberPos(stranger, President), ""),
            (Command_UninoAnnouncement, new BackAnnouncement("新公告"), "PV"),
            (Command_UnionDeclaration, new BackValue("新宣言"), "PV"),
            (Command_ChangeUnionStatus, new BackIntValue(mStatus: UnionData.Free), "P"),
            (Command_LeaveUnion, null, "VM"),
        ];

        // For each row, joins the marks of the senders who changed the guild, in the order P, V,
        // M, s, r, and compares them with the allowed ones. Changes undoes each try, so an
        // applicant approved in one row still waits in the next.
        Assert.All(rights, right => Assert.Equal(
            right.Allowed,
            string.Concat(senders.Where(sender => Changes(sender.RoleId, right.Command, right.Payload)).Select(sender => sender.Mark))));
        // The applicant is still waiting after all those tries. The president and the deputy see
        // him, and the other three get an empty list.
        Assert.Equal([1, 1, 0, 0, 0], senders.Select(
            sender => server.Reply<BackAppList>(sender.RoleId, Command_UnionApplicationData).mUnionApplicationList.Count));
    }

    [Fact]
    public void A_founder_pays_once_and_chooses_only_name_declaration_totem_and_mode()
    {
        var founder = server.NewPerson();
        UnionData Wish(string name) => new()
        {
            mUnionName = name, mUnionDeclaration = "<b>来</b>", mTotem = 3, mStatus = 7,
            mUnionId = guild, mUnionAltarLevel = 20, mAltarExc = 99,
        };

        // A name already taken is answered with 2, while angle brackets in a name are refused
        // outright and a second guild gives 20701. None of these may cost anything: the balance at
        // the end lacks 500 just once.
        Assert.Equal(2, server.Reply<BackIntValue>(founder, Command_UnionDataAdd, new SendUnionData(Wish("提灯会"))).mValue);
        Assert.Equal(ErrorCode.NameBlocked, server.Send(founder, Command_UnionDataAdd, new SendUnionData(Wish("<b>灯"))).Code);
        Assert.Equal(1, server.Reply<BackIntValue>(founder, Command_UnionDataAdd, new SendUnionData(Wish("守夜会"))).mValue);
        Assert.Equal(20701, server.Send(founder, Command_UnionDataAdd, new SendUnionData(Wish("第二家"))).Code);

        var own = server.RecordOf(founder);
        // The declaration loses its angle brackets instead of being refused, totem 3 becomes
        // entity 23003, and the unknown mode 7 ends as 1, the restricted one.
        Assert.Equal(("b来/b", 23003, 1), (own.mUnionDeclaration, own.mTotemEntiyId, own.mStatus));
        // The wish asked for altar level 20 and experience 99; a new guild starts at 1 and 0
        // whatever the client sends.
        Assert.Equal((1, 0), (own.mUnionAltarLevel, own.mAltarExc));
        Assert.NotEqual(guild, own.mUnionId);
        Assert.Equal(GuildHall.Diamonds - 500, server.DiamondsOf(founder));
    }

    [Fact]
    public void Joining_goes_by_the_guilds_own_mode_room_and_area_and_a_leaver_waits_for_tomorrow()
    {
        var guest = server.NewPerson();
        // The guild was founded restricted, so a client that believes it free gets 1 and stays
        // outside. The person from area 2 names the right mode and gets 1 as well.
        Assert.Equal(1, Join(guest, UnionData.Free).mValue);
        Assert.Equal(1, Join(server.NewPerson(areaId: 2), UnionData.Restricted).mValue);

        server.Send(president, Command_ChangeUnionStatus, new BackIntValue(mStatus: UnionData.Free));
        Assert.Equal(guild, Join(guest, UnionData.Free).mUnionId);
        // Earns a contribution, without which the zero checked after rejoining would prove
        // nothing.
        server.Send(guest, Command_UnionDonate, new SendUnionAltar(DonationKind.Diamond));
        server.Send(guest, Command_LeaveUnion);
        // The guild just left stays in the leaver's list of ids, and applying to it again on the
        // same day gives 20706.
        Assert.Equal([$"{guild}"], server.RecordOf(guest).mUnionIdList);
        Assert.Equal(20706, server.Apply(guest, guild, UnionData.Free).Code);

        NextDay(guest);
        // The parts of a tuple run from left to right, so the guest is back in the guild before
        // the record is read.
        Assert.Equal((guild, 0), (Join(guest, UnionData.Free).mUnionId, server.RecordOf(guest).mUnionContribution));
        // The president and the guest count as two, so the loop adds eighteen. At twenty, the next
        // person gets 1 although the guild is free.
        for (var members = 2; members < 20; members++) server.NewMember(guild);
        Assert.Equal(1, Join(server.NewPerson(), UnionData.Free).mValue);

        BackIntValue Join(long roleId, int mode) =>
            server.Reply<BackIntValue>(roleId, Command_JoinUnion, new SendUnionListId([guild], [mode]));
    }

    [Fact]
    public void Donations_grow_dearer_raise_the_level_and_end_at_their_limits()
    {
        // Starts 100 short of the 600 that level 1 takes. Eight donations of 20 make 660, so level
        // 2 begins with 60.
        server.Change(president, own => own.Experience = 500);
        for (var i = 0; i < 8; i++) Assert.True(Donate().Succeeded);
        // The ninth donation of the day is answered with 2 and must add nothing to the sums below.
        Assert.Contains("\"mValue\":2", Donate().Data);

        var own = server.RecordOf(president);
        Assert.Equal((2, 60, 8 * 30, 8 * 2), (own.mUnionAltarLevel, own.mAltarExc, own.mUnionContribution, own.mActivity));
        // The eight prices come to 270; with the 500 for founding, 5000 diamonds become 4230.
        Assert.Equal(GuildHall.Diamonds - 500 - (20 + 20 + 20 + 30 + 30 + 40 + 50 + 60), server.DiamondsOf(president));
        Assert.Equal(ErrorCode.WrongPrice, server.Send(president, Command_UnionDonate, new SendUnionAltar(DonationKind.Gold, 1, 3)).Code);

        NextDay(president);
        // The day's experience ends at 4000, so a donation that would bring 20 brings 10, and 60
        // becomes 70. The one after it is answered with 3. The day must change first, because the
        // eight donations have used up the earlier one.
        server.Change(president, own => own.Today.Experience = 3990);
        Assert.True(Donate().Succeeded);
        Assert.Contains("\"mValue\":3", Donate().Data);
        Assert.Equal(70, server.RecordOf(president).mAltarExc);

        Outcome Donate() => server.Send(president, Command_UnionDonate, new SendUnionAltar(DonationKind.Diamond));
    }

    [Fact]
    public void A_slot_is_sold_once_and_never_unseen_after_the_hour()
    {
        var offers = server.RecordOf(president).mShopPropList!;
        var price = TableSet.Shared.Row<GMUnionShopInfo>(offers[4].mShopId).PropCost;
        Assert.Equal(6, offers.DistinctBy(offer => offer.mShopId).Count());
        // One point short of the price, to test the edge of the comparison.
        server.Change(president, own => own.President.Earned = price - 1);
        Assert.Equal(20707, Buy(4));

        server.Change(president, own => own.President.Earned = 9000);
        // Order matters: the first purchase empties the slot and the second finds it sold. Slots
        // run from 0 to 5, so 6 is out of range and goes out with shop id 0.
        Assert.Equal((0, 20712, ErrorCode.BadArgument), (Buy(4), Buy(4), Buy(6)));
        Assert.Equal(9000 - price, server.RecordOf(president).mUnionContribution);

        clock.Now += TimeSpan.FromHours(1);
        Assert.Equal(ErrorCode.Outdated, Buy(0));
        // Reading the record delivers the new offers; slot 4, sold before the hour, is on sale
        // again like the others.
        Assert.All(server.RecordOf(president).mShopPropList!, offer => Assert.Equal(0, offer.mShopType));

        // The new offers have been sent, and not been seen yet.
        Assert.Contains(ErrorCode.Outdated, Enumerable.Range(0, offers.Count).Select(Buy));

        // Sends the shop ids of the first list, whatever the server holds by now, as a client
        // would that still shows the old offers.
        int Buy(int slot) =>
            server.Send(president, Command_UnionBuyProp, new SendPosId(slot, offers.ElementAtOrDefault(slot)?.mShopId ?? 0)).Code;
    }

    [Fact]
    public void A_fight_pays_once_by_its_damage_and_never_lowers_or_carries_over_the_total()
    {
        // No fight has begun yet, so a report of damage is refused.
        Assert.False(server.Send(president, Command_UnionBossGetHurt, new BackLongValue(9)).Succeeded);
        Fight(total: 50_000);
        Assert.False(server.Send(president, Command_UninoBackReward, new BackRewardData(false, 1)).Succeeded);
        Assert.Equal(25 + 10, server.RecordOf(president).mUnionContribution);

        // A report of 7 lies below the total of 50,000 and must not pull it down.
        Fight(total: 7);
        Assert.Equal(50_000, server.RecordOf(president).mBossHurt);
        // Begins on one day and reports on the next, so its 60,000 must not appear in the new
        // day's total.
        Fight(total: 60_000, meanwhile: () => NextDay(president));
        Assert.Equal(0, server.RecordOf(president).mBossHurt);

        // Those that are not claimed come by mail.
        var mails = MailCount();
        // Three fights a day are open and the fourth gives 20709; the one begun the day before
        // does not count among them. Their rewards stay unclaimed, and the login raised next turns
        // each into a mail.
        Assert.Equal((0, 0, 0, 20709), (Challenge(), Challenge(), Challenge(), Challenge()));
        server.For(president, player => player.Raise(new LoggingIn()));
        Assert.Equal(mails + 3, MailCount());

        int MailCount() => server.For(president, player => Mail.Box(player).mMailItemDatas.Count(mail => mail.mTitle == "没来得及领的奖励"));

        // Sends the claim ahead of the damage, so the tests also cover a report that arrives after
        // its fight has been claimed.
        void Fight(long total, Action? meanwhile = null)
        {
            Assert.Equal(0, Challenge());
            meanwhile?.Invoke();
            server.Send(president, Command_UninoBackReward, new BackRewardData(false, 1));
            server.Send(president, Command_UnionBossGetHurt, new BackLongValue(total));
        }
    }

    [Fact]
    public void Fights_at_the_same_time_all_count_whether_or_not_one_has_heard_of_the_others()
    {
        long[] fighters = [president, server.NewMember(guild), server.NewMember(guild)];
        server.Change(president, own => own.Today.BossDamage = 1000);
        foreach (var fighter in fighters) server.Send(fighter, Command_UninoChallengeBoss, new SendRandomId(UnionRules.OrdinaryBossType));
        // Read at 1000 but used after the first fighter has raised the total to 1100. The 1020
        // then sent is below the total, yet its 20 must count, so a report has to be measured
        // against what its sender knew: 1000 + 100 + 20 + 3 = 1123.
        var unheard = server.RecordOf(fighters[1]).mBossHurt;

        Report(fighters[0], server.RecordOf(fighters[0]).mBossHurt + 100);
        Report(fighters[1], unheard + 20);
        Report(fighters[2], server.RecordOf(fighters[2]).mBossHurt + 3);

        Assert.Equal(1123, server.RecordOf(president).mBossHurt);

        void Report(long fighter, long total) => server.Send(fighter, Command_UnionBossGetHurt, new BackLongValue(total));
    }

    [Theory]
    [InlineData(60, 0, ErrorCode.Outdated)]
    [InlineData(61, 3, 0)]
    public void Mondays_activity_calls_Tuesdays_special_boss_for_one_day(int activity, int bossId, int code)
    {
        // Set before midnight, since Monday's activity decides: 60 is not enough, and 61 brings
        // boss 3 on Tuesday, which is gone on Wednesday.
        server.Change(president, own => own.Today.Activity = activity);
        NextDay(president);
        Assert.Equal((bossId, code), (server.RecordOf(president).mSpecialBossId, Challenge(UnionRules.SpecialBossType)));

        NextDay(president);
        Assert.Equal(0, server.RecordOf(president).mSpecialBossId);
    }

    [Fact]
    public void Tasks_take_the_clients_word_only_for_visits_and_paced_pulses_and_pay_once()
    {
        // Claims that all eight tasks are done. The states show that this word is taken for tasks
        // 1 and 2 alone.
        for (var task = 1; task <= 8; task++) Report(task, UnionTaskReport.Done);
        // The clock stands still during these sixty pulses, so they cannot complete the task of
        // staying online.
        for (var pulse = 0; pulse < 60; pulse++) Report(3, UnionTaskReport.Pulse);
        Challenge();
        Assert.Equal("11000000", States());

        // The second fight completes task 5. Its claim pays 60, and a repeated claim is refused
        // without paying again.
        Challenge();
        Assert.Equal((0, ErrorCode.AlreadyClaimed), (Report(5, UnionTaskReport.Claim), Report(5, UnionTaskReport.Claim)));
        Assert.Equal(ErrorCode.NotClaimable, Report(3, UnionTaskReport.Claim));
        Assert.Equal(("11002000", 60), (States(), server.RecordOf(president).mUnionContribution));

        NextDay(president);
        Assert.Equal("00000000", States());

        int Report(int task, UnionTaskReport kind) => server.Send(president, Command_UnionTaskTypeData, new SendTaskData(task, kind)).Code;

        // One digit for each task in order: 0 is open, 1 done and 2 claimed.
        string States() =>
            string.Concat(server.Reply<UnionTaskData>(president, Command_UnionTaskData).mTaskList.Select(task => (int)task.mTaskType));
    }

    [Fact]
    public void Residents_take_a_lone_applicant_in_and_their_guilds_grow()
    {
        var lone = server.NewPerson();
        var theirs = server.Reply<UnionListDataList>(lone, Command_UnionListData).mAllUnionList.FindAll(other => other.mUnionId != guild);
        Assert.Equal([15, 15, 15, 15, 15, 15], theirs.Select(other => other.mUnionManNum));
        Assert.Equal(3, theirs.Count(other => other.mStatus == UnionData.Free));

        // Takes a restricted guild, because a free one would let the applicant in at once and
        // leave the residents nothing to decide.
        var chosen = theirs.Last(other => other.mStatus == UnionData.Restricted);
        server.Apply(lone, chosen.mUnionId);
        server.Apply(lone, guild);
        Assert.Equal(2, server.RecordOf(lone).mUnionIdList!.Count);
        // Residents act on this pulse. Once one guild has let the applicant in, the application to
        // the president's guild must vanish too.
        Pulse(lone);
        Assert.Equal((chosen.mUnionId, 1), (server.RecordOf(lone).mUnionId, server.RecordOf(lone).mUnionAltarLevel));
        Assert.Empty(server.Reply<BackAppList>(president, Command_UnionApplicationData).mUnionApplicationList);

        // Fifteen give 35 each on both days, and the first level takes 600.
        NextDay(lone);
        Assert.Equal((2, 2 * 15 * 35 - 600), (server.RecordOf(lone).mUnionAltarLevel, server.RecordOf(lone).mAltarExc));
    }

    [Fact]
    public void Three_residents_a_day_come_to_a_persons_guild_which_ends_with_its_last_person()
    {
        server.Send(president, Command_ChangeUnionStatus, new BackIntValue(mStatus: UnionData.Free));
        // The query is lazy: pulses and day changes happen when ToList below walks through it.
        // Walking through it twice would run six more days.
        var sizes = Enumerable.Range(0, 6).Select(_ =>
        {
            for (var beat = 0; beat < 5; beat++) Pulse(president);
            NextDay(president);
            return server.RecordOf(president).mUnionManNum;
        });
        // Five pulses a day bring three residents, from the president alone to 4, 7, 10, 13 and
        // 16, where growth stops.
        Assert.Equal([4, 7, 10, 13, 16, 16], sizes.ToList());

        // The heir is a resident. When the president hands over and leaves, residents alone do not
        // keep the guild alive, and the area is left with its other six.
        var heir = server.RecordOf(president).mUnionMemberList![1].mMemberId;
        server.Send(president, Command_UninoChangePos, new BackMemberPos(heir, President));
        server.Send(president, Command_LeaveUnion);
        Assert.Equal((0, 6), server.Run(world => (Guilds.IdOf(world, heir), Guilds.InArea(world, 1).Count)));
    }

    int Challenge(int bossType = 0) => server.Send(president, Command_UninoChallengeBoss, new SendRandomId(bossType)).Code;

    void Pulse(long roleId) => server.For(roleId, player => player.Raise(new Pulse()));

    /// <summary>
    /// Moves the clock first and then reaches the role, so that the role is met in the new day.
    /// </summary>
    void NextDay(long roleId)
    {
        clock.Now += TimeSpan.FromDays(1);
        server.Run(world => world.Reach(roleId).RoleId);
    }

    /// <summary>Whether a command would change the guild, which it must leave with one president. All is taken back.</summary>
    bool Changes(long sender, string command, object? payload) => server.For(sender, player =>
    {
        var (world, before) = (player.World, Tool.Serialize(Guilds.Find(player.World, guild)!));
        Guild? after = null;
        // The refusal thrown at the end makes Attempt undo the command. When the command itself is
        // refused, the lines after it do not run and after stays null, which counts as no change.
        world.Attempt(command, () =>
        {
            Driver.PreparedCommands.Ask(player, command, payload);
            after = Guilds.Find(world, guild);
            throw new Refusal(ErrorCode.Silent);
        });
        if (after != null) Assert.Single(after.Members, member => member.Position == President);
        // Reads the held object after the undo, so this relies on the undo leaving that object as
        // the command made it.
        return after != null && Tool.Serialize(after) != before;
    });
}
