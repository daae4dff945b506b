/*
 * Plays the guild pages of a logged-in client against a server in the same process. A second
 * person, other, acts on the server directly, while the player taps through forms, so the tests
 * can change the guild behind the client's back. Until and Settle let messages and forms catch up
 * before anything is checked. Assertions compare three places that must agree: the client's store,
 * the open forms and the server's record. Most tests begin with Join, which puts the player into a
 * guild founded by other.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class GuildTests : IDisposable
{
    const string Announcement = "UnionBg/UnionAnnouncement/InputField", Declaration = "UnionBg/UnionDeclaration/InputField";
    const string MemberRows = "UnionManList/Viewport/Content", GuildRows = "UnionList/Viewport/Content";

    readonly Game game = Game.LoggedIn();
    readonly long other;

    public GuildTests()
    {
        other = Server.NewPerson();
        // Qualify raises the stage on the server alone, so the client's copy is set by hand to
        // match; it would otherwise keep the stage it received at login.
        BattleDao.Instance.mBattleData.mMaxMapLevel = Server.For(Server.Qualify(game.Role), player => Battle.Record(player).mMaxMapLevel);
    }

    static UnionDao Store => UnionDao.Instance;

    /// <summary>
    /// The altar is shown under one fixed id, so its presence tells whether the client treats the
    /// player as a member.
    /// </summary>
    static bool HasAltar => GameEntry.Entity.HasEntity(AltarEntiyData.FixedId);

    TestServer Server => game.Server;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_founder_accepts_appoints_and_hands_over_and_is_then_expelled_with_the_page_following()
    {
        Enter(UIFormId.UnionForm).Tap("BuildBtn");
        // Entries count from 0, so entry 2 is totem 3.
        Shown(UIFormId.BulidUnionForm).Tap("TotemImg/Scroll View/Viewport/Content/2").Tap("FreeJoin/tickBtn").Tap("UnionBg/BuildBtn");
        var page = Shown(UIFormId.UnionInfoForm);
        // The same button offers a president the handing over of the guild and anybody else the
        // way out, so its text shows which rank the page believes in.
        Assert.Equal((3, "转让公会", true), (Store.mUnionData.mTotem, page.Text("UnionBg/UnionIdLeafe/Text"), HasAltar));

        Server.Apply(other, Store.GetUnionId());
        game.Settle();
        Assert.True(page.Shows("UnionBg/ButtonList/UnionMan/RedDot"));
        page.Tap("UnionBg/ButtonList/UnionMan");
        var members = Shown(UIFormId.UnionManForm).Tap("BtnList/AcceptMan").Tap("AcceptBg/Scroll View/Viewport/Content/0/AcceptBtn");
        // Row 0 is the president, and row 1 the member just accepted.
        members.Tap("AcceptBg/Bg/Close").Tap("BtnList/PosBtn").Tap($"{MemberRows}/1/UnionAppiont");
        Confirm();
        Assert.Equal(UnionPosition.VicePresident, Server.RecordOf(other).mUnionPos);

        members.Tap("BackBtn");
        page.Tap("UnionBg/UnionIdLeafe");
        Shown(UIFormId.UnionTransferForm).Tap("TaskList/Viewport/Content/1/Bg/TranferBtn");
        Confirm();
        game.Until(() => page.Text("UnionBg/UnionIdLeafe/Text") == "离开公会");
        // The two swap the presidency, and the old president becomes a plain member, not a deputy.
        Assert.Equal((UnionPosition.President, UnionPosition.Member), (Server.RecordOf(other).mUnionPos, Store.mUnionData.mUnionPos));
        Assert.Empty(game.Tips);

        page.Tap("UnionBg/ButtonList/UnionShop");
        Shown(UIFormId.UnionShopForm);
        // The player is no longer president, so other now has the right to expel him. The shop is
        // opened beforehand to show that every guild form closes, not just the page.
        Server.Send(other, Command_KickUnion, new BackMemberId(game.Role));
        game.Until(() => !game.IsOpen(UIFormId.UnionInfoForm) && !game.IsOpen(UIFormId.UnionShopForm) && !HasAltar);
        Assert.Equal(["你已被踢出公会！"], game.Tips);
    }

    [Fact]
    public void An_applicant_is_let_in_from_the_list_and_leaves_only_when_the_server_has_agreed()
    {
        var guild = Server.Found(other);
        // Level 9 brings this guild to the top of the list, where the taps on row 0 expect it.
        Server.Change(other, own => own.Level = 9);
        var list = Enter(UIFormId.UnionForm).Tap($"{GuildRows}/0/JoinUnion");
        Confirm();
        Assert.Equal("已申请", list.Text($"{GuildRows}/0/JoinUnion/Text"));
        // Clearing the applications must wake the button again, otherwise the second tap and its
        // confirmation would do nothing.
        Server.Send(other, Command_UnionClearAppect);
        game.Settle();
        list.Tap($"{GuildRows}/0/JoinUnion");
        Confirm();

        Server.Send(other, Command_UnionApprove, new BackRoleId(game.Role));
        // The page opens by itself once the application is approved. The tap then leaves the
        // question about leaving open while the ranks change on the server.
        var page = Shown(UIFormId.UnionInfoForm).Tap("UnionBg/UnionIdLeafe");
        Assert.Equal((guild, true, false), (Store.GetUnionId(), HasAltar, game.IsOpen(UIFormId.UnionForm)));

        // Made president behind the client's back, the player may not leave.
        Server.For(other, player => Guilds.Of(player)!.Members.ForEach(
            member => member.Position = member.RoleId == other ? UnionPosition.Member : UnionPosition.President));
        Confirm();
        // The refusal corrects the page: its button now offers the handing over, and the list of
        // guilds has not opened too early.
        Assert.Equal(("转让公会", false), (page.Text("UnionBg/UnionIdLeafe/Text"), game.IsOpen(UIFormId.UnionForm)));

        // With other gone, the player is the last person in the guild. A president alone may
        // leave, which ends the guild and removes it from the list.
        Server.Send(other, Command_LeaveUnion);
        game.Settle();
        page.Tap("UnionBg/UnionIdLeafe");
        Confirm();
        Shown(UIFormId.UnionForm);
        Assert.Equal((false, null), (HasAltar, UnionListDao.Instance.GetUnionData(guild)));
        Assert.Equal(["你是会长，先把灯交给别人。"], game.Tips);
    }

    [Fact]
    public void Founding_leaving_and_joining_take_effect_though_their_answers_are_lost()
    {
        // Free, so that a join takes effect without anybody's approval.
        Server.Found(other, joinMode: UnionData.Free);
        Enter(UIFormId.UnionForm).Tap("BuildBtn");
        LoseAnswerTo(Shown(UIFormId.BulidUnionForm)["UnionBg/BuildBtn"]);
        Shown(UIFormId.UnionInfoForm).Tap("UnionBg/UnionIdLeafe");
        LoseAnswerTo(Shown(UIFormId.TipsForm)["Main/DefaultButton/Enter"]);
        var list = Shown(UIFormId.UnionForm);
        Assert.Equal((false, false), (game.IsOpen(UIFormId.UnionInfoForm), HasAltar));

        // Reordering brings the free guilds to the top, so row 0 can be joined at once.
        list.Tap("AllInBtn").Tap($"{GuildRows}/0/JoinUnion");
        LoseAnswerTo(Shown(UIFormId.TipsForm)["Main/DefaultButton/Enter"]);
        Shown(UIFormId.UnionInfoForm);
        Assert.False(game.IsOpen(UIFormId.UnionForm) || game.IsOpen(UIFormId.BulidUnionForm));
        Assert.Empty(game.Tips);

        void LoseAnswerTo(View button)
        {
            // Clicks before the answers are cut off, so the server still receives and carries out
            // the request.
            button.Node.Get<Button>()!.Click();
            Game.LoseAnswers();
            // The old link has to be seen closing first; without this wait, the next condition
            // could hold at once on that link.
            game.Until(() => !SocketManager.Instance.IsOpen);
            game.Until(() => SocketManager.Instance.IsOpen && !game.IsOpen(UIFormId.ReconnectForm), seconds: 60);
        }
    }

    [Theory]
    [InlineData(UnionPosition.VicePresident, "我的宣言", new[] { Command_UnionDeclaration })]
    [InlineData(UnionPosition.Member, "会长的宣言", new string[0])]
    public void Closing_the_page_sends_only_a_text_that_this_player_has_changed_and_may(UnionPosition atClose, string kept, string[] sent)
    {
        // Starts as a deputy, who may edit both texts, and the rank at closing then decides.
        Join(UnionPosition.VicePresident);
        var page = Enter(UIFormId.UnionInfoForm).Type(Declaration, "我的宣言");
        Server.Send(other, Command_UninoAnnouncement, new BackAnnouncement("会长的公告"));
        // Other changes both texts while the player is typing. The untouched announcement follows
        // at once, but a typed declaration stays as long as its writer may still send it.
        Server.Send(other, Command_UnionDeclaration, new BackValue("会长的宣言"));
        Server.Send(other, Command_UninoChangePos, new BackMemberPos(game.Role, atClose));
        game.Settle();
        Assert.Equal(("会长的公告", kept), (page.Text(Announcement), page.Text(Declaration)));

        page.Tap("CommonBg/Bg/Close");
        var commands = game.Sent.Select(request => request.Command);
        // Looks at every request of the session. The announcement was never edited here, so
        // sending it in any case would overwrite the president's text.
        Assert.Equal(sent, commands.Where(command => command is Command_UninoAnnouncement or Command_UnionDeclaration));
        Assert.Equal(kept, Server.RecordOf(other).mUnionDeclaration);
    }

    [Fact]
    public void A_member_reads_the_longest_announcement_whole()
    {
        // Fifteen characters four times make 60.
        var longest = string.Concat(Enumerable.Repeat("今晚八点打首领，别忘了先捐献。", 4));
        Join();
        Server.Send(other, Command_UninoAnnouncement, new BackAnnouncement(longest));

        Assert.Equal(longest, Enter(UIFormId.UnionInfoForm).Text(Announcement));
    }

    [Fact]
    public void The_page_shows_the_twenty_newest_lines_with_the_newest_below()
    {
        Join();
        for (var line = 1; line <= 25; line++) Server.For(other, player => Chat.PostWords(player, ChatType.Union, $"第{line}句"));
        var chat = Enter(UIFormId.UnionInfoForm)["UnionBg/PublicInformation"].Type("InputField", "到").Tap("Send");
        game.Settle();

        int[] rows = [0, 19, 20];
        // The words come after the full-width colon, so the last part of the split drops whatever
        // stands before it.
        Assert.Equal(["第6句", "第25句", "到"], rows.Select(row => chat.Text($"Scroll View/Viewport/Content/{row}/Content").Split('：')[^1]));
    }

    [Fact]
    public void The_list_alternates_its_order_finds_by_id_and_tells_of_a_changed_mode()
    {
        var guild = Server.Found(other, joinMode: UnionData.Free);
        var list = Enter(UIFormId.UnionForm);
        // Three of the six resident guilds are free, and this one makes four. The first tap puts
        // those four zeros ahead of the three ones, the second behind them.
        Assert.Equal(("0000111", "1110000"), (Reorder(), Reorder()));

        // Covers text that is no number, a number of twenty digits that a long cannot hold, and an
        // id that exists.
        foreach (var text in new[] { "12a", "99999999999999999999", $"{guild}" })
        {
            list.Node.Find<InputField>("FindUnionId").Value = text;
            list.Tap("FindBtn");
        }

        Shown(UIFormId.UnionInfoShowForm).Tap("UnionBg/JoinBtn");
        // Changes the mode while the question is open, so the join goes out with a mode that no
        // longer holds.
        Server.Send(other, Command_ChangeUnionStatus, new BackIntValue(mStatus: UnionData.Restricted));
        Confirm();
        // Compares distinct tips, so one that is shown twice does not fail the test.
        Assert.Equal(["只能输入数字", "公会id不存在", "公会状态已更新，请重新进入"], game.Tips.Distinct());
        Assert.False(Store.IsInUnion || game.IsOpen(UIFormId.UnionForm));

        string Reorder()
        {
            list.Tap("AllInBtn");
            return string.Concat(UnionListDao.Instance.mAllUnionList.Select(listed => listed.mStatus));
        }
    }

    [Fact]
    public void Gold_is_taken_for_a_donation_that_counts_and_for_no_other()
    {
        Join();
        UserDao.Instance.SetMoney(new(5, 32));
        var altar = game.Open(UIFormId.UnionAltarForm);
        var button = altar["AltarBg/BtnList/GoldDonate/DonateBtn"];
        // Clicks twice without letting an answer in between, so the second click must not spend
        // gold or donate again.
        for (var tap = 1; tap <= 2; tap++) button.Node.Get<Button>()!.Click();
        game.Settle();
        Assert.Equal(("5/600", new BigNum(4, 32)), (altar.Text("AltarBg/ExperienceBar/Text"), UserDao.Instance.Money));

        // Puts the day's experience at its limit, so the server turns the donation down. The gold
        // set aside for it has to come back, and both sides still hold what was left after the
        // first donation.
        Server.Change(other, guild => guild.Today.Experience = 4000);
        button.Tap();
        game.Settle();
        Assert.Equal(["今日获得经验已达上限"], game.Tips);
        Assert.Equal((new BigNum(4, 32), new BigNum(4, 32)), (UserDao.Instance.SpareMoney, Server.For(game.Role, Heroes.Gold)));
    }

    [Fact]
    public void The_altar_strikes_once_in_two_seconds_also_when_shown_again_and_its_bonus_ends_with_the_membership()
    {
        // Taken before joining, as the value to which the bonus must return after the expulsion.
        var share = KeptShare();
        var guild = Join();
        Assert.True(KeptShare() > share);
        Server.Send(other, Command_KickUnion, new BackMemberId(game.Role));
        game.Until(() => !HasAltar && KeptShare() == share);
        // Let in again, the player sees the altar a second time. A timer left over from the first
        // showing would double the three blows counted in six seconds.
        Server.Admit(game.Role, guild);
        game.Wait(1);

        var (blows, events) = (0, new Subscriptions());
        events.On<BigNum>(BattleEventType.DamageEnemy, _ => blows++);
        game.Wait(6);
        Assert.Equal(3, blows);

        static BigNum KeptShare() => TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.ReliveKeptShare);
    }

    [Fact]
    public void Joined_and_expelled_in_one_moment_the_player_sees_no_altar_and_let_in_again_he_sees_one()
    {
        var guild = Server.Found(other);
        Server.Admit(game.Role, guild);
        Server.Send(other, Command_KickUnion, new BackMemberId(game.Role));
        // The client hears of joining and expulsion together, so the altar asked for by the first
        // must not appear after the second.
        game.Settle();
        game.Settle();
        Assert.Equal((false, false), (Store.IsInUnion, HasAltar));

        Server.Admit(game.Role, guild);
        Server.Send(other, Command_KickUnion, new BackMemberId(game.Role));
        // The last of three changes wins: an expulsion in the middle must not hide the altar of
        // the membership that follows it.
        Server.Admit(game.Role, guild);
        game.Settle();
        game.Settle();
        Assert.Equal((true, true), (Store.IsInUnion, HasAltar));
    }

    [Fact]
    public void Every_tap_of_a_fight_reaches_the_total_exactly_beside_anothers_and_over_a_dead_link()
    {
        Join();
        // Large enough that a single-precision number would lose the last digits, so an inexact
        // sum cannot reach the total expected below.
        Server.Change(game.Role, guild => guild.Today.BossDamage = 7_000_000_000_001);
        Enter(UIFormId.UnionInfoForm).Tap("UnionBg/ButtonList/UnionBoss");
        Shown(UIFormId.UnionBossShowForm).Tap("Bg/ChallengeBtn");
        var fight = Shown(UIFormId.UnionBossForm).Tap("Bg").Tap("Bg");
        // Adds 30 from elsewhere between the player's second and third tap. The total must then be
        // 7,000,000,000,001 + 3 × 100 + 30.
        Server.Change(game.Role, guild => guild.Today.BossDamage += 30);
        fight.Tap("Bg");

        Server.CutLink(game.Role);
        // Waits until the client knows that the link is dead, so that closing the fight has to
        // keep its report and claim for the next connection.
        game.Until(() => !SocketManager.Instance.IsConnceted);
        fight.Node.Find<Button>("CloseBtn").Click();

        // At stage 200, with nothing else, a tap deals 100.
        game.Until(() => Store.mUnionData.mBossHurt == 7_000_000_000_331 && Store.mUnionData.mUnionContribution == 40 + 10, seconds: 60);
        // One of the day's three fights is used, though its report and claim had to wait for a new
        // link.
        Assert.Equal(2, Store.mUnionData.mBossNum);
    }

    [Fact]
    public void A_fight_that_a_relive_cuts_short_counts_its_taps_with_the_pet_s_share_and_pays_by_mail()
    {
        Server.For(game.Role, player =>
        {
            Profiles.Record(player).mRoleLevel = 500;
            Pets.Give(player, race: 40001, levels: 3);
        });
        // The level and the pet were given on the server alone; logging in again brings them to
        // the client.
        game.Relogin();
        Join();
        Server.Change(game.Role, guild => guild.Today.BossDamage = 0);
        game.Open(UIFormId.UnionBossShowForm).Tap("Bg/ChallengeBtn");
        // Each tap deals 100 for the stage and 3 × 100 for the pet, so two taps make 800.
        Shown(UIFormId.UnionBossForm).Tap("Bg").Tap("Bg");

        BattleDao.Instance.GetHeroReliveData();
        // Reliving in the middle of the fight must report the damage, close the form, bring the
        // altar back and let the battle sounds play again.
        BattleDao.Instance.HeroRelive();
        game.Wait(8);

        // Stage 200 gives a tap 100, and each of the pet's levels 100 more.
        Assert.Equal((800, 0), (Store.mUnionData.mBossHurt, Store.FightDamage));
        Assert.Equal((false, true, true), (game.IsOpen(UIFormId.UnionBossForm), HasAltar, BattleDao.isPlayBattleSound));
        // Nobody claimed the reward, so the next login sends it by mail.
        game.Relogin();
        Assert.Contains(Server.For(game.Role, Mail.Box).mMailItemDatas, mail => mail.GoodsDatas is [{ mGoodsId: 12800, mCount: 10 }, ..]);
    }

    [Fact]
    public void The_shop_counts_down_to_the_hour_and_a_sold_slot_is_dead_until_then()
    {
        const string Slot = "Bg/ShopScroll/Viewport/Content/1/UnionContribution";
        Join();
        Server.Change(game.Role, guild => guild.Member(game.Role)!.Earned = 9000);
        var shop = game.Open(UIFormId.UnionShopForm).Tap(Slot);
        game.Settle();
        // Closing and reopening builds the page from the store, so the sold mark cannot merely be
        // left over from the tap.
        UiManager.Instance.CloseAllFormOutsideDefaultGroup();
        shop = game.Open(UIFormId.UnionShopForm);
        Assert.Equal((true, false), (shop.Shows($"{Slot}/Sell"), shop.Node.Find<Button>(Slot).Interactable));

        var now = GMTimeUtils.CurrentNetTime;
        // Sleeps until 3.5 seconds before the next full hour; the half second keeps the reading
        // away from the edge of a second. After 23 o'clock, AddHours passes midnight correctly.
        game.Device.Sleep(now.Date.AddHours(now.Hour + 1) - now - TimeSpan.FromSeconds(3.5));
        game.Step(2);
        Assert.Equal("刷新时间：00:03", shop.Text("Bg/TimeImg/Text"));
        game.Until(() => !shop.Shows($"{Slot}/Sell"), seconds: 5);
        // The slot may come back up to some seconds after the hour, so any reading from 59:50 to
        // 59:59 will do.
        Assert.StartsWith("刷新时间：59:5", shop.Text("Bg/TimeImg/Text"));
    }

    [Fact]
    public void The_shop_s_button_buys_new_offers_for_2000_diamonds()
    {
        Join();
        // Marks the first offer as sold, so that finding it on sale afterwards proves that the
        // paid refresh has replaced it.
        Server.For(game.Role, player => GuildShop.Offers(player)[0].mShopType = Shopdata.Sold);
        var before = Server.DiamondsOf(game.Role);
        game.Open(UIFormId.UnionShopForm).Tap("Bg/TimeImg/Refresh");
        game.Settle();

        Assert.Equal((before - 2000, Shopdata.OnSale), (Server.DiamondsOf(game.Role), Store.mUnionData.mShopPropList![0].mShopType));
    }

    [Fact]
    [Trait("kind", "slow")]
    public void The_online_pulse_begins_on_joining_ends_with_its_task_and_begins_again_the_next_day()
    {
        Join();
        // Leaves 60 seconds of the half hour, so two pulses of 30 finish the task: 1740 + 30 + 30
        // = 1800.
        Server.For(game.Role, player => GuildDeeds.Of(player).TaskProgress[UnionTaskData.StayOnline] = 29 * 60);
        game.Wait(31);
        Assert.True(UnionTaskDao.Instance.IsRunning(UnionTaskData.StayOnline));
        game.Wait(30);
        Assert.False(UnionTaskDao.Instance.IsRunning(UnionTaskData.StayOnline));
        // Long enough for two more pulses, which would raise the count above three if they had not
        // stopped.
        game.Wait(62);
        Assert.Equal(3, game.CountSent(Command_UnionTaskTypeData));

        game.Device.Sleep(TimeSpan.FromDays(1));
        game.Wait(50);
        // The new day starts from 0, and 50 seconds leave time for one step of 30.
        Assert.Equal(30, Server.For(game.Role, player => GuildDeeds.Of(player).TaskProgress[UnionTaskData.StayOnline]));
    }

    [Fact]
    public void The_guild_s_building_has_a_dot_while_a_member_has_a_task_to_claim()
    {
        Join();
        Assert.Equal(0, Dot());
        game.Ask(Command_UnionTaskTypeData, new SendTaskData(UnionTaskData.VisitGuild, UnionTaskReport.Done));
        Assert.Equal(1, Dot());
        game.Ask(Command_UnionTaskTypeData, new SendTaskData(UnionTaskData.VisitGuild, UnionTaskReport.Claim));
        Assert.Equal(0, Dot());
        // Makes a second reward claimable and then leaves the guild, since a dot must not call
        // somebody to a reward that is out of reach.
        game.Ask(Command_UnionTaskTypeData, new SendTaskData(UnionTaskData.VisitBoss, UnionTaskReport.Done));
        game.Ask(Command_LeaveUnion);
        Assert.Equal(0, Dot());

        static int Dot() => RedDotDao.Instance.RedDotCount((int)EnumSystemId.Union);
    }

    [Fact]
    public void An_absence_reads_in_its_largest_whole_unit_by_the_servers_clock()
    {
        (int Seconds, string Text)[] cases =
            [(-5, "0秒"), (45, "45秒"), (60, "1分钟"), (3600, "1小时"), (13 * 3600, "13小时"), (24 * 3600, "1天"), (50 * 3600, "2天")];
        // Each time is worked out just before it is read, so almost nothing is added to the
        // absence. A time five seconds ahead counts as 0, and 50 hours round down to two days.
        Assert.All(cases, known =>
            Assert.Equal(known.Text, UnionDao.AbsenceText($"{GMTimeUtils.CurrentNetTime.AddSeconds(-known.Seconds):yyyy-MM-dd HH:mm:ss}")));

        Join();
        // Ninety minutes read as one whole hour, not as two.
        game.Device.Sleep(TimeSpan.FromMinutes(90));
        Assert.Equal("<color=#7F8B8F>1小时</color>", Store.GetUnionMemberOnlineTime(0));
    }

    /// <summary>
    /// Lets the player in on the server without an application, so the client learns of it from
    /// messages. Settling twice gives what the first round sets off, such as the altar, time to
    /// finish.
    /// </summary>
    long Join(UnionPosition position = UnionPosition.Member)
    {
        var guild = Server.Found(other);
        Server.Admit(game.Role, guild, position);
        game.Settle();
        game.Settle();
        return guild;
    }

    /// <summary>Takes the way of the city's building, which leads to the form named.</summary>
    View Enter(UIFormId expected)
    {
        // Asks for the list of guilds even for a member, for whom the same way leads on to the
        // guild's own page.
        UiManager.Instance.OnGotoForm(UIFormId.UnionForm);
        return Shown(expected);
    }

    /// <summary>
    /// Waits for the form to open, then settles, so that its content has arrived before a test
    /// reads or taps it.
    /// </summary>
    View Shown(UIFormId id)
    {
        game.Until(() => game.IsOpen(id), View.Patience);
        game.Settle();
        return game.Form(id);
    }

    /// <summary>
    /// Answers whatever question is open with yes and lets the reply arrive.
    /// </summary>
    void Confirm()
    {
        Shown(UIFormId.TipsForm).Tap("Main/DefaultButton/Enter");
        game.Settle();
    }
}
