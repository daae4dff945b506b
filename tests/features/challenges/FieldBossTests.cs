/*
 * Plays fights against field bosses through the game's forms and checks the boss's health, the
 * rewards and the charges on the client and the server. Most flows begin with Summon, which calls
 * a boss from the hub; its fight button opens the first round, and FightAgain opens a paid one
 * against the same boss. Each tap takes 100 health, so the expected health is 30,000 less 100 for
 * every tap that counts. Helpers are played by a second, bare protocol client, while residents of
 * the server act by themselves as its clock is skipped forward.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Fighting;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>At level 100 a boss has 30,000 health. Its caller gets 40 stones, and 20 more when helped; a helper gets 20.</summary>
public sealed class FieldBossTests : IDisposable
{
    const int Level = 100;
    const string Summary = "ContentNode/RewardBg", Box = "ContentNode/BoxPos/Image", Leave = "ContentNode/ExitButton";

    readonly Game game = AtLevel(Level);

    public FieldBossTests()
    {
        // Two calls are given because some tests summon a second boss after the first is gone.
        game.OnServer(player => Inventory.Give(player, ArticleType.FieldBossCallNum, 2));
        // With the tutorial's flag off, leaving a fight does not fell the boss. The one test of
        // the tutorial sets the flag again itself.
        Bosses.IsGuide = false;
    }

    static FieldBossDao Bosses => FieldBossDao.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_round_counts_its_own_damage_the_second_costs_diamonds_and_the_kill_pays_once()
    {
        var before = Diamonds;
        Summon().Tap("CallBossShow/FightBtn");
        var fight = game.Form(UIFormId.FieldBossBattleForm);
        // 297 taps take 29,700 and leave 300 health, so the round ends with the boss still
        // standing.
        game.Hammer(297);
        game.Until(() => fight.Shows(Summary));
        Assert.Equal(("X1", before), (fight.Text("ContentNode/BossHpBg/BossHp/HpBar/Hp"), Diamonds));
        game.Until(() => !game.IsOpen(UIFormId.FieldBossBattleForm), seconds: 3.1);

        FightAgain();
        game.Hammer(5);
        // Five taps are worth 500, but only 300 health was left, and the 29,700 of the first round
        // are not in the sum either.
        Assert.Equal(300, BigNum.Parse(Bosses.MainHurt), precision: 2);
        fight.Tap(Box);
        game.DismissRewards();
        game.Relogin();

        // The 50 diamonds are the price of the second round. The relogin before this shows that
        // the reward is held by the server, and a boss id of 0 that no boss is left.
        Assert.Equal((40, before - 50 + 3 + 2, 0), (Stones, Diamonds, Bosses.Record.mBossId));
        Assert.Equal(1, game.Lifetime(TaskEvent.FieldBossesBeaten));
    }

    [Fact]
    public void The_summary_names_the_gold_that_fell_although_the_idle_battle_has_moved_on()
    {
        Summon().Tap("CallBossShow/FightBtn");
        var fight = game.Form(UIFormId.FieldBossBattleForm);
        // The worth of the gold is noted before the idle battle moves on, since the summary must
        // use this value and not the later one.
        var coin = MallDao.Instance.GetUnitGoodsNum(151, 1).mNum;
        game.Hammer(4);
        BattleDao.Instance.mBattleData.mMaxMapLevel += 20;
        BattleDao.Instance.SkipLevels(20);
        game.MayDiffer(TaskEvent.BossesBeaten);
        // Guards the test itself: unless the worth has more than doubled by now, the last check
        // could not tell the old value from the new.
        Assert.True(MallDao.Instance.GetUnitGoodsNum(151, 1).mNum > coin * 2);

        game.Until(() => fight.Shows(Summary), seconds: 60);

        // Four taps at the old worth.
        Assert.Equal((coin * 4).Show(isCurrency: true), fight.Text($"{Summary}/Loot/0/Number"));
    }

    [Fact]
    public void A_fight_whose_start_is_lost_with_the_link_begins_once_that_is_back_and_is_charged_once()
    {
        Summon().Tap("CallBossShow/FightBtn");
        // Leaving the first round makes the next one a paid round, which is what the charge is
        // measured on.
        game.Form(UIFormId.FieldBossBattleForm).Tap(Leave);
        var (hub, before) = (game.Open(UIFormId.FieldBossForm).Tap("BattleNode/BattleButton"), Diamonds);

        // Clicks the button directly, so that the answers are lost straight after the request has
        // gone out.
        hub["BattleAnginShow/FightBtn"].Node.Get<Button>()!.Click();
        Game.LoseAnswers();

        game.Until(() => game.IsOpen(UIFormId.FieldBossBattleForm));
        game.Settle();
        // A start that was sent again but charged for each sending would take 100 or more.
        Assert.Equal(before - 50, Diamonds);
    }

    [Fact]
    public void A_box_that_is_never_opened_is_kept_all_the_same()
    {
        Summon().Tap("CallBossShow/FightBtn");
        var fight = game.Form(UIFormId.FieldBossBattleForm);
        // Lowers the health on the server only, so that a single tap is enough to kill.
        game.OnServer(player => player.World.Find<FieldBoss>(Bosses.Record.mBossId)!.Hp = 1);
        game.Hammer(1);
        game.Until(() => fight.Shows(Box));

        game.Reconnect();
        PlayerService.Instance.OnBackToLogin();
        game.Wait(1);
        // The unopened box must not bring up its reward over the login page.
        Assert.False(game.IsOpen(UIFormId.MallArticleForm));
        game.LogIn();

        Assert.Equal(40, Stones);
        Summon().Tap("CallBossShow/FightBtn");
        // The box belongs to the beaten boss and must not show in the fight with the new one.
        Assert.False(game.Form(UIFormId.FieldBossBattleForm).Shows(Box));
    }

    [Fact]
    public void A_fight_cut_off_by_the_end_of_the_program_keeps_its_damage_and_the_next_can_start()
    {
        Summon().Tap("CallBossShow/FightBtn");
        game.Form(UIFormId.FieldBossBattleForm);
        game.Hammer(10);

        game.QuitAndReturn();
        FightAgain();
        game.Hammer(1);

        // The 10 taps before the end of the program and the 1 after it take 1,100 and leave
        // 28,900.
        Assert.Equal(30_000 - 11 * Level, Bosses.Record.mHp);
    }

    [Fact]
    public void A_round_goes_on_after_an_outage_with_every_tap_that_was_seen()
    {
        Summon().Tap("CallBossShow/FightBtn");
        var fight = game.Form(UIFormId.FieldBossBattleForm);
        game.Hammer(40);
        game.Server.Stop();
        game.Hammer(40);
        game.Wait(40);
        game.Server.Restart();
        game.Until(() => !game.IsOpen(UIFormId.ReconnectForm));
        game.Hammer(100);
        game.Until(() => fight.Shows(Summary));

        // The 40 taps before the outage and the 100 after it must count, which makes 14,000. The
        // 40 tapped while the server was away may add up to 4,000 more.
        Assert.InRange(30_000 - Bosses.Record.mHp, 140 * Level, 180 * Level);
        // Whatever number of taps was counted, the player's own damage and the boss's loss must
        // agree.
        Assert.Equal(30_000 - Bosses.Record.mHp, BigNum.Parse(Bosses.MainHurt), precision: 2);
    }

    [Fact]
    public void A_link_that_stalls_until_after_a_round_loses_none_of_its_taps()
    {
        Summon().Tap("CallBossShow/FightBtn");
        var fight = game.Form(UIFormId.FieldBossBattleForm);
        game.Hammer(200);
        SlowLink.Lay(new(60_000, 60_000));
        game.Hammer(50);
        game.Until(() => fight.Shows(Summary));
        // Keeps the link stalled for 15 seconds beyond the summary, so that the last 50 taps can
        // only be settled after the round.
        game.Wait(15);
        SlowLink.Lift();
        game.Settle();

        Assert.Equal(30_000 - 250 * Level, Bosses.Record.mHp);
    }

    [Fact]
    public void A_minute_s_sleep_of_the_machine_costs_a_round_nothing()
    {
        Summon().Tap("CallBossShow/FightBtn");
        game.Form(UIFormId.FieldBossBattleForm);
        game.Hammer(10);
        game.Device.Suspend(TimeSpan.FromMinutes(1));
        game.Hammer(10);

        Assert.Equal(30_000 - 20 * Level, Bosses.Record.mHp);
    }

    [Fact]
    public void The_amounts_of_gold_are_read_above_the_fight()
    {
        Summon().Tap("CallBossShow/FightBtn");
        var fight = game.Form(UIFormId.FieldBossBattleForm).Node;
        game.Hammer(6);

        var amounts = game.Form(UIFormId.HomeForm).Node.Find("ContentNode/BattleNode/FieldBossGoldNumNode");
        // Without any amounts on the screen the check of the order would prove nothing.
        Assert.NotEmpty(amounts.Children);
        Assert.True(amounts.SortingOrder > fight.SortingOrder);
    }

    [Fact]
    public void The_server_counts_only_taps_of_a_fight_at_their_worth_and_pace()
    {
        Summon();
        var blow = new HurtBoss(Bosses.Record.mBossId, mDamage: 1e9);
        // The boss has been summoned but its fight not started, so the blow is refused.
        Assert.Equal(ErrorCode.Silent, game.Ask(Command_SynFieldBoss, blow).Error);

        game.Ask(Command_StartFieldBoss, blow);
        for (var i = 0; i < 50; i++) Bosses.HurtBoss(blow.mBossId, blow.mDamage, HurtBoss.Normal);
        game.Ask(Command_KillFieldBoss, new HurtBoss(mType: HurtBoss.TutorialKill));

        // Fifty blows of 1e9 each would kill at once if they were believed. The boss loses the
        // worth of one to ten taps, and the tutorial's kill does not fell it either.
        Assert.InRange(30_000 - Bosses.Record.mHp, Level, 10 * Level);
    }

    [Fact]
    public void Only_the_first_boss_can_be_the_tutorial_s_which_falls_when_its_fight_is_left()
    {
        // The first pass fells the boss on leaving and pays 50 stones. The second sets the flag
        // again, yet the boss stands and the stones stay at 50.
        foreach (var isStanding in new[] { false, true })
        {
            Bosses.IsGuide = true;
            Summon().Tap("CallBossShow/FightBtn");
            game.Form(UIFormId.FieldBossBattleForm).Tap(Leave);
            if (!isStanding) game.DismissRewards();
            Assert.Equal((50, isStanding), (Stones, Bosses.Record.mBossId != 0));
        }
    }

    [Fact]
    public void Three_residents_answer_a_call_and_a_boss_that_is_left_runs_away()
    {
        var hub = Summon().Tap("CallBossShow/Union");
        Assert.Equal("没有加入公会", game.Form(UIFormId.TipsForm).Text("Main/Content"));
        game.Agree();
        hub.Tap("CallBossShow/World");
        // The button now counts down from 60, and a second call in that time is refused.
        Assert.Equal(("60", 30504), (hub.Text("CallBossShow/World"), game.Ask(Command_AssistFieldBoss).Error));

        // These 75 seconds outlast the countdown, so the button has its name back. The three
        // residents have left a quarter of the health by then.
        for (var i = 0; i < 5; i++) game.Skip(TimeSpan.FromSeconds(15));
        Assert.Equal(("25%", "世界求助"), (hub.Text("BossHp/Percentage"), hub.Text("CallBossShow/World")));

        game.Skip(TimeSpan.FromMinutes(29));
        Assert.Equal((true, false), (hub.Shows("CallNode"), hub.Shows("CallBossShow")));
        Assert.Equal(30501, game.Ask(Command_StartFieldBoss, new HurtBoss()).Error);
    }

    [Fact]
    public void A_resident_s_call_can_be_followed_five_times_a_day_and_never_ends_as_a_tutorial()
    {
        game.Skip(TimeSpan.FromSeconds(15));
        // Single also makes sure that exactly one line of the chat carries a boss.
        var boss = game.Ask(Command_AllChatData).Read<ChatData>().mChatItemDatas!.Single(line => line.mBossId != 0).mBossId;
        for (var i = 0; i < 5; i++)
        {
            Bosses.GetOtherBossData(boss);
            var fight = game.Form(UIFormId.FieldBossBattleForm);
            game.Hammer(1);
            fight.Tap(Leave);
        }

        // All five follow the same boss, so each return to it costs an assist, and the sixth is
        // refused by the server.
        Assert.Equal((0, ErrorCode.DailyLimit), (Bosses.Record.mHelpNum, game.Ask(Command_BackFieldBoss, new HurtBoss(boss)).Error));
        Assert.Equal(5, game.CountSent(Command_KillFieldBoss));

        game.PassDays(1);
        Bosses.GetOtherBossData(boss);
        game.Until(() => game.Tips.Contains("BOSS已被击败"));
        // The new day has brought back five assists, and trying to follow a beaten boss uses none
        // of them.
        Assert.Equal(5, Bosses.Record.mHelpNum);
    }

    [Fact]
    public void A_call_whose_fight_would_come_over_a_round_can_be_followed_after_it_for_the_same_assist()
    {
        game.Skip(TimeSpan.FromSeconds(15));
        var boss = game.Ask(Command_AllChatData).Read<ChatData>().mChatItemDatas!.Single(line => line.mBossId != 0).mBossId;
        SlowLink.Lay(new(1500, 1500));
        Bosses.GetOtherBossData(boss);
        // Another form is opened while the answer is still on its way, so the fight must not come
        // up over it.
        UiManager.Instance.ShowForm(UIFormId.PullStickForm);
        game.Wait(4);
        Assert.False(game.IsOpen(UIFormId.FieldBossBattleForm));

        game.Close(UIFormId.PullStickForm);
        SlowLink.Lift();
        Bosses.GetOtherBossData(boss);
        game.Form(UIFormId.FieldBossBattleForm);
        // Two requests for the same boss have cost one assist of the five.
        Assert.Equal(4, Bosses.Record.mHelpNum);
    }

    [Fact]
    public async Task Only_those_who_were_called_may_help_and_who_has_left_is_paid_by_mail()
    {
        using var helper = await ProtocolClient.Entered(game.Server.Address);
        var hub = Summon();
        var boss = new HurtBoss(Bosses.Record.mBossId, Level);
        // The helper is new and has not got far enough; raising the highest level below unlocks
        // the feature.
        Assert.Equal(ErrorCode.FeatureLocked, await Assist());
        game.Server.For(helper.RoleId, player => Battle.Record(player).mMaxMapLevel = Level);
        game.OnServer(player => Guilds.Admit(player, Guilds.InArea(player.World, 1)[0]));
        Assert.Equal(0, game.Ask(Command_UnionFieldBoss).Error);
        // The helper is refused for not being in the caller's guild, and the caller for trying to
        // assist with the own boss.
        Assert.Equal((ErrorCode.NoRight, ErrorCode.NoRight), (await Assist(), game.Ask(Command_BackFieldBoss, boss).Error));

        game.Server.For(helper.RoleId, player => Guilds.Admit(player, Guilds.InArea(player.World, 1)[0]));

        // The heartbeat behind it brings a resident's blow, which must land before the boss is left one point.
        game.Settle();
        Assert.Equal(0, await Assist());
        await helper.Ask(Command_SynFieldBoss, boss);
        // The helper leaves before the kill, which is why the 20 stones are looked for in the mail
        // and not among the goods.
        await helper.Ask(Command_KillFieldBoss, new HurtBoss(mType: HurtBoss.Leaving));
        game.OnServer(player => player.World.Find<FieldBoss>(boss.mBossId)!.Hp = 1);
        hub.Tap("CallBossShow/FightBtn");
        game.Form(UIFormId.FieldBossBattleForm);
        game.Hammer(1);
        game.Form(UIFormId.FieldBossBattleForm).Tap(Leave);
        game.DismissRewards();

        var thanks = game.Server.For(helper.RoleId, player => Mail.Box(player).mMailItemDatas.Single(mail => mail.mTitle == "野外首领：谢礼"));
        // The caller's 60 are 40 for the kill and 20 for having been helped.
        Assert.Equal((60, 20), (Stones, Mail.GoodsOf(thanks).Single(goods => goods.gid == Stone).nums));

        async Task<int> Assist() => (await helper.Ask(Command_BackFieldBoss, boss)).Error;
    }

    [Fact]
    public async Task A_boss_that_others_beat_counts_for_its_caller_who_is_away()
    {
        const int WeeklyBosses = 111;
        using var helper = await ProtocolClient.Entered(game.Server.Address);
        game.Server.For(helper.RoleId, player => Battle.Record(player).mMaxMapLevel = Level);
        Summon().Tap("CallBossShow/World");
        var boss = new HurtBoss(Bosses.Record.mBossId, Level);
        await helper.Ask(Command_BackFieldBoss, boss);
        game.OnServer(player => player.World.Find<FieldBoss>(boss.mBossId)!.Hp = 1);

        await helper.Ask(Command_SynFieldBoss, boss);
        // The caller takes no part in the fight, and the only thing sent after the kill is this
        // heartbeat.
        game.Ask(Command_HeartBeat);

        Assert.Equal(1, ActiveTaskDao.Instance.GetActivetaskData(WeeklyBosses)!.Progress.mNum);
    }

    View Summon() => game.Open(UIFormId.FieldBossForm).Tap("CallNode/Button");

    /// <summary>
    /// Needs a boss that still stands and has been fought before, since the hub offers the paid
    /// button for such a boss.
    /// </summary>
    void FightAgain()
    {
        game.Open(UIFormId.FieldBossForm).Tap("BattleNode/BattleButton").Tap("BattleAnginShow/FightBtn");
        game.Form(UIFormId.FieldBossBattleForm);
    }
}
