/*
 * Checks what a relive grants, keeps and clears, also when the link fails in the middle of it.
 * Become logs the player in at a given stage and hero level, the relive starts from the panel or
 * directly through Dao.HeroRelive, and AwaitNewRun waits until its screen has come and gone.
 * Standing then sums up the outcome in one tuple. Several tests log in again, so that the server's
 * save is compared as well as the client's state.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class ReliveTests : HeroTest
{
    /// <summary>
    /// Compared as a whole, so a relive that changes one of these values by mistake fails the test
    /// even if the others are right.
    /// </summary>
    static (int Stage, int Record, int HeroLevel, int Relives, int Points) Standing =>
        (Progress.mMapLevel, Progress.mMaxMapLevel, User.UserData.mRoleLevel, Progress.mReliveNum, TalentDao.Instance.MaxPoint);

    static BattleData Progress => Dao.mBattleData;

    [Fact]
    public void A_relive_from_its_row_grants_what_it_has_shown_and_keeps_the_skills()
    {
        Become(stage: 149, heroLevel: 400, player => LearnAll(player, level: 3));
        // The share of 10 adds to the basic 12 percent: 149 × 0.22 = 32.78, so the new run begins
        // at 32. The 2 doubles the stones, which the preview shows as x2.
        Scene.Grant((EnumPropertyType.RelicStoneAdd, 2), (EnumPropertyType.ReliveKeptShare, 10));
        var stonesBefore = ArticleDao.Instance.GodEquipStone;

        // Goes through the row, the preview and the last confirmation, so that the preview can be
        // compared with what is really granted.
        OpenPanel().Tap($"{Rows}/HeroReliveItem/ReliveNode/Button");
        var preview = Game.Form(UIFormId.HeroReliveForm)["Content/BgImage2"];
        Assert.Equal(("32", "2", "x2"), (preview.Text("Node3/Text1"), preview.Text("Node4/Text1"), preview.Text("Node1/AddText")));
        Game.Form(UIFormId.HeroReliveForm).Tap("Content/Button");
        Game.Form(UIFormId.HeroReliveReadyForm).Tap("ContentNode/Bottom/BtnYellow1");
        AwaitNewRun();
        Game.Relogin();

        Assert.Equal(((32, 149, 1, 1, 2), 3), (Standing, Dao.GetHeroSkillData(20006)!.mLevel));
        BareBattle.Near(700_000 * Math.Pow(1.37, 29), User.Money);
        // Only the gain is compared, since the player may have held stones before; the 89 is stage
        // 149 less 60.
        BareBattle.Near(2 * (89 * 1.5 + 3 * Math.Pow(1.21, 11) + Math.Pow(1.002, 152)), ArticleDao.Instance.GodEquipStone - stonesBefore);
        Assert.Equal(0, Dao.GetHeroReliveData().mTalent);
    }

    [Fact]
    public void A_hero_below_the_level_is_refused_and_fights_on()
    {
        Become(stage: 149, heroLevel: 399);

        // Calls the relive past the panel at one hero level too few; the following kill moves the
        // small stage to 2, which shows that the battle was not left hanging.
        Dao.HeroRelive();
        Game.Settle();
        Scene.Kill();

        Assert.Equal(((149, 149, 399, 0, 0), 2), (Standing, Dao.mBattleData.mSmallStage));
    }

    [Fact]
    public void Whoever_is_kicked_while_it_is_shown_gets_to_the_login()
    {
        Become(stage: 149, heroLevel: 400);

        Dao.HeroRelive();
        Game.Wait(1);
        // The kick arrives while the relive is on the screen; the player must still reach the
        // login, and the relive must have counted exactly once.
        Game.OnServer(player => player.Kick("再见"));
        Game.Agree();

        Game.LogIn();
        Assert.Equal(1, Standing.Relives);
    }

    [Fact]
    public void A_level_kept_on_the_device_is_not_carried_into_the_new_run()
    {
        Become(stage: 1200, heroLevel: 400);
        // The 160 lies between the old stage of 1200 and the new one of 1200 × 0.12 = 144, so the
        // stage would show if the stored level were taken over, either at once or after the login.
        GameEntryBase.Setting.SetInt($"CL{Game.Role}", 160);

        Dao.HeroRelive();
        AwaitNewRun();
        Assert.Equal(144, Standing.Stage);
        Game.Relogin();
        Assert.Equal(144, Standing.Stage);
    }

    [Fact]
    public void Over_a_dead_link_it_still_counts_the_last_levels_and_the_latest_power()
    {
        Become(stage: 99, heroLevel: 400);
        Scene.Grant((EnumPropertyType.ReliveKeptShare, 10));
        // The link is cut before the levels are won, so the relive itself has to carry them to the
        // server.
        Game.Server.CutLink(Game.Role);
        // The 51 steps lead from 99 to 150, and 150 × 0.22 = 33. A server that knew only stage 99
        // would arrive at 21, and one without the granted share at 18.
        for (var level = 99; level < 150; level++) Dao.NextLevel();

        Dao.HeroRelive();
        AwaitNewRun();

        Assert.Equal((33, 150, 1, 1, 3), Standing);
    }

    [Fact]
    public void With_its_answer_lost_no_gold_of_the_old_run_is_reported_into_the_new_one()
    {
        Become(stage: 150, heroLevel: 400);
        // This gold exists only on the client at first; the limit of 1e100 below tells it from
        // what a new run could own.
        User.AddMoney(new(5, 300), EnumMoneySource.GMMoney);

        Dao.HeroRelive();
        // The relive may be done on the server while the client has not heard of it, which is the
        // moment when old gold could be reported again.
        Game.LoseAnswers();
        Game.Until(() => SocketManager.Instance.IsOpen);
        Game.Step();

        Game.OnServer(player => Assert.True(Heroes.Gold(player) < 1e100));
    }

    [Fact]
    public void Gold_that_the_old_run_was_credited_with_is_not_delivered_again_to_the_new_one()
    {
        const int BossGold = 40201165, Price = 25;
        Become(stage: 150, heroLevel: 400, player => Inventory.Give(player, ArticleType.Diamond, Price));
        // Emptied so that the final count covers only deliveries made after this login.
        Game.Received.Clear();

        Game.LoseLink();
        // Bought and followed by the relive while the link is down, so both have to be settled
        // after it returns; the reward message may arrive once in all that follows.
        MallDao.Instance.BuyMallGoods(GoodsSource.GiftPage, BossGold, Price, 1);
        Dao.HeroRelive();
        AwaitNewRun();
        Game.Relogin();
        Game.Skip(TimeSpan.Zero);
        Game.Skip(TimeSpan.Zero);

        Assert.Single(Game.Received, message => message.Command == Command_RspRewardMall);
    }

    [Fact]
    public void In_the_middle_of_everything_it_leaves_nothing_of_the_old_run_but_the_super_skills_and_a_drop()
    {
        // Starts as much as possible at once: a super skill, a waiting drop, three skills, the
        // striking pig, an open panel and a level bought over a cut link.
        Become(stage: 100, heroLevel: 400, player =>
        {
            LearnAll(player, level: 10);
            Inventory.Give(player, 10008, 1);
            Heroes.SetGold(player, 1e30);
        });
        Dao.UseSSKill(10008, BattleDao.UseOwned);
        while (Dao.hasDrop == 0) Game.Ask(Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy));
        Scene.Kill();
        foreach (var number in new[] { 4, 6, 2 }) Home.Tap(SkillButton(number));
        Dao.PigFireFastAutoAttack();
        Game.Open(UIFormId.FlyPigForm, EnumFlyEvent.FlyPig);
        OpenPanel();

        Game.Server.CutLink(Game.Role);
        User.UpgradeLevel(1);
        Dao.HeroRelive();
        AwaitNewRun();

        // 100 × 0.12 gives stage 12; the hero is back at level 1 in spite of the upgrade, and the
        // slow motion of skill 2 has ended.
        Assert.Equal(((12, 100, 1, 1, 2), 0, 1f), (Standing, Dao.ActiveSkillNum, Time.Speed));
        // A total of 1 means that no skill adds to the property any more, while the 2 for
        // AllAttack is the super skill that lives on.
        Assert.Equal((1, 1), (Total(EnumPropertyType.ClickAttack), Total(EnumPropertyType.ShadowDamage)));
        Assert.Equal(2, Total(EnumPropertyType.AllAttack));
        // The home form must be the only one left, so the panel and the flying pig have been
        // closed too.
        Assert.Equal([Game.Form(UIFormId.HomeForm).Node], GameEntry.UI.GetAllLoadedUIForms().Select(form => form.Logic.Node));
        BareBattle.Near(700_000 * Math.Pow(1.37, 20), User.Money);

        Home.Tap("DropGoods");
        Game.DismissRewards();

        // Neither pig nor shadow strikes on, and the timers of the session have survived.
        var (hp, reports) = (Scene.Toughen(), Game.CountSent(Command_SendTempProperty));
        Game.Wait(31);
        // Unchanged health shows that nothing strikes on, and exactly one more report that the
        // timer runs once, neither stopped nor doubled.
        Assert.Equal((hp, reports + 1), (Dao.BattleEnemyHp, Game.CountSent(Command_SendTempProperty)));
        Home.Tap(SkillButton(1));
        Assert.Equal(1, Dao.ActiveSkillNum);
    }

    /// <summary>
    /// Gold good 5 and stone good 6 are valued like a relive from stage 100, so the gold equals
    /// that of the test above.
    /// </summary>
    [Fact]
    public void The_goods_of_a_relive_are_worth_what_one_would_bring_now()
    {
        Become(stage: 100, more: player => Heroes.SetGold(player, 0));
        var stonesBefore = ArticleDao.Instance.GodEquipStone;

        Game.OnServer(player => Rewards.Give(player, [new(0, 5, 1), new(0, 6, 2)]));

        BareBattle.Near(700_000 * Math.Pow(1.37, 20), User.Money);
        BareBattle.Near(2 * (40 * 1.5 + 3 * Math.Pow(1.21, 9) + Math.Pow(1.002, 102)), ArticleDao.Instance.GodEquipStone - stonesBefore);
    }

    /// <summary>
    /// The wait for the opening has to come first; a check for the closed form alone would pass
    /// before the relive has begun.
    /// </summary>
    void AwaitNewRun()
    {
        Game.Until(() => Game.IsOpen(UIFormId.ReliveBgForm));
        Game.Until(() => !Game.IsOpen(UIFormId.ReliveBgForm));
        Game.Settle();
    }
}
