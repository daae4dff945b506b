/*
 * Plays the world boss through its two forms, the descent of the weekdays and the sealing of the
 * weekend, and checks powers, scores, challenges and rankings. The day decides which of them the
 * hub opens, so each test makes its own game with AtLevel and counts the days from a Monday. A
 * fight starts from the hub, is ended by its report to the server, and pays when its result is
 * left. Several tests break that path by an outage, midnight or the end of the program, or send
 * the commands directly to see what the server refuses.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Fighting;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.GMWorldBossData;

public sealed class WorldBossTests
{
    /// <summary>
    /// The days are offsets from Monday, as AtLevel takes them.
    /// </summary>
    const int Level = 200, Friday = 4, Sunday = 6;
    const string Enter = "Main/Enter", Challenges = "Main/Enter/CountBg/Num";

    static WorldBossDao Boss => WorldBossDao.Instance;

    /// <summary>
    /// Powers begin at 40 and rise by up to 2. The row with an outage of 20 seconds expects the
    /// same as the first, so time without a link does not count against the player.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 42, 42)]
    [InlineData(0, 20, 42, 42)]
    [InlineData(6, 0, 42, 41)]
    [InlineData(9, 0, 41, 41)]
    [InlineData(11, 0, 40, 41)]
    public void A_descent_pays_the_powers_of_its_grade(int idleSeconds, int outageSeconds, int firstPower, int secondPower)
    {
        using var game = AtLevel(Level);
        game.Open(UIFormId.WorldBoss).Tap(Enter);
        var fight = game.Form(UIFormId.WorldBossSmall);
        game.Wait(idleSeconds);
        if (outageSeconds > 0) game.PassOutage(outageSeconds);
        game.Hammer(50);
        fight.Tap(Result);
        game.DismissRewards();
        game.Wait(4.2);

        var hub = game.Form(UIFormId.WorldBoss);
        Assert.Equal([$"{firstPower}", $"{secondPower}"], [hub.Text("Main/Pro/0/Centre"), hub.Text("Main/Pro/1/Centre")]);
        // The fight has been reported when it ended, so a further report finds none to end and is
        // refused.
        Assert.Equal(("挑战次数：4/5", 32203), (hub.Text(Challenges), game.Ask(Command_WorldBossEnd, new ReqEndData()).Error));
    }

    [Theory]
    [InlineData(0, UIFormId.WorldBossSmall, 15)]
    [InlineData(Sunday, UIFormId.WorldBossBig, 60)]
    public void A_report_outlives_a_dead_link_and_its_reward_the_end_of_the_program(int day, UIFormId form, int seconds)
    {
        using var game = AtLevel(Level, day);
        game.Open(UIFormId.WorldBoss).Tap(Enter);
        var fight = game.Form(form);
        // The link is cut 0.3 seconds before the fight's time is up, so the result has to appear
        // without the server.
        game.Wait(seconds - 0.3);
        game.Server.CutLink(game.Role);
        game.Until(() => fight.Shows(Result));
        // Worked out before the program ends, while the battle's figures are still at hand.
        var score = (Boss.BattleData.mDamage / 2000) + Boss.BattleData.mComboAttack + (2 * Boss.BattleData.mPerfectAttack);

        game.QuitAndReturn();
        game.Open(UIFormId.WorldBoss).Tap(Enter);

        game.Form(form);
        // The second power stays at 40 because the reward of a descent waits in the mail and has
        // not been taken.
        Assert.Equal((score, 40), (Held(ArticleType.WorldBossScore), Boss.Powers[1]));
        Assert.Equal(day == Sunday ? 0 : 1, game.Mailed("没来得及领的奖励", ArticleType.WorldBoss2));
    }

    [Theory]
    [InlineData(0, UIFormId.WorldBossSmall, "挑战次数：4/5")]
    [InlineData(Sunday, UIFormId.WorldBossBig, "挑战次数：2/3")]
    public void A_fight_cut_off_by_the_end_of_the_program_costs_its_challenge_and_pays_nothing(int day, UIFormId form, string left)
    {
        using var game = AtLevel(Level, day);
        game.Open(UIFormId.WorldBoss).Tap(Enter);
        game.Form(form);
        game.Hammer(20);

        game.QuitAndReturn();

        var hub = game.Open(UIFormId.WorldBoss);
        // Twenty taps were made, but without a report neither score nor powers change. Only the
        // challenge is gone.
        Assert.Equal((left, 0, 40), (hub.Text(Challenges), Held(ArticleType.WorldBossScore), Boss.Powers[1]));
        hub.Tap(Enter);
        game.Form(form);
    }

    [Fact]
    public void A_descent_across_midnight_is_paid_as_one_and_returns_to_the_sealing()
    {
        using var game = AtLevel(Level, Friday);
        // Moves the clock to four seconds before midnight, so that the descent begins on Friday
        // and ends on Saturday.
        game.Skip(GMTimeUtils.CurrentNetTime.Date.AddDays(1).AddSeconds(-4) - GMTimeUtils.CurrentNetTime);
        game.Open(UIFormId.WorldBoss).Tap(Enter);
        var fight = game.Form(UIFormId.WorldBossSmall);
        game.Hammer(50);
        fight.Tap(Result);

        // All four powers get the full 2, as on a single day.
        Assert.Equal([42, 42, 42, 42], Boss.Powers);
        Assert.StartsWith("深渊领主封印倒计时", game.Form(UIFormId.WorldBoss).Text("Main/Title"));
        Assert.True(Entrances.IsOffered((int)EnumSystemId.WorldBossBig));
    }

    [Theory]
    [InlineData(Friday, UIFormId.WorldBossSmall)]
    [InlineData(Sunday, UIFormId.WorldBossBig)]
    public void A_challenge_whose_answer_comes_after_midnight_opens_the_fight_that_it_has_begun(int day, UIFormId fight)
    {
        using var game = AtLevel(Level, day);
        var hub = game.Open(UIFormId.WorldBoss);
        // One second is left of the day, and the lost answers push the start past midnight. The
        // form must still be that of the day on which the button was clicked.
        game.Skip(GMTimeUtils.CurrentNetTime.Date.AddDays(1).AddSeconds(-1) - GMTimeUtils.CurrentNetTime);

        hub[Enter].Node.Get<Button>()!.Click();
        Game.LoseAnswers();

        game.Until(() => game.IsOpen(fight));
    }

    [Theory]
    [InlineData(0, "挑战次数：3/3")]
    [InlineData(2, "挑战次数：5/3")]
    public void Challenges_that_were_won_outlast_the_day_and_the_free_ones_do_not(int won, string challenges)
    {
        using var game = AtLevel(Level, Friday);
        game.OnServer(player => Inventory.Give(player, ArticleType.WorldBossPower, won));
        // Uses up one of Friday's free challenges. With 2 won the next days show 5/3, so the won
        // ones were not touched.
        game.Ask(Command_WorldBossStart);
        // Only the number of passes matters. The same text on both days shows that unused free
        // challenges do not pile up.
        foreach (var _ in (string[])["Saturday", "Sunday"])
        {
            game.PassDays(1);
            Assert.Equal(challenges, game.Open(UIFormId.WorldBoss).Text(Challenges));
        }
    }

    [Fact]
    public void A_sealing_credits_what_its_panel_counts_and_leaves_nothing_to_the_next()
    {
        using var game = AtLevel(Level, Sunday);
        game.OnServer(player => Museum.Missing(player, 16).ForEach(piece => Rewards.GiveUnseen(player, [new(0, piece, 1)])));
        game.Open(UIFormId.WorldBoss).Tap(Enter);
        var fight = game.Form(UIFormId.WorldBossBig);
        game.Hammer(205, steps: 11);
        game.Until(() => fight.Shows(Result) && !fight.Shows("Main/bgImage/ClickMask"));

        // The report is the live record, which the next sealing clears, so the damage and the
        // score are copied out here first.
        var (report, best) = (Boss.BattleData, Boss.BattleData.mDamage);
        var score = best / 2000 + report.mComboAttack + 2 * report.mPerfectAttack;
        Assert.Equal(96, report.mPerfectAttack + report.mComboAttack + report.mFailAttack);
        Assert.Equal(($"{score}", score), (fight.Text($"{Result}/Score/Score/Have"), Held(ArticleType.WorldBossScore)));

        fight.Tap(Result);
        game.Form(UIFormId.WorldBoss).Tap(Enter);
        game.Form(UIFormId.WorldBossBig);
        // The same record now holds the new fight's first strike and none of the 96 before it.
        Assert.Equal(1, report.mPerfectAttack + report.mComboAttack + report.mFailAttack);
        game.Until(() => fight.Shows(Result), seconds: 61);
        // Nobody taps in the second sealing. The total is the best single result, not the sum of
        // both.
        Assert.Equal(best, Boss.SumDamage);
    }

    // With powers of 40 a minute holds 97 strikes at most, and the best of them deals 900.
    [Fact]
    public void The_server_takes_no_sealing_that_the_powers_and_the_clock_do_not_allow()
    {
        using var game = AtLevel(Level, Sunday);
        game.Ask(Command_WorldBossStart);
        // Even one good strike is refused when no time has passed since the start.
        Assert.Equal(32203, Report(perfect: 1, damage: 600));

        game.Skip(TimeSpan.FromMinutes(1));
        (int Perfect, int Damage, int Error)[] cases =
            [(98, 600, 32203), (-1, 0, 32203), (10, 9001, 32203), (10, -1, 32203), (10, 9000, 0), (10, 9000, 32203)];
        Assert.Equal(cases, cases.Select(report => report with { Error = Report(report.Perfect, report.Damage) }).ToList());
        // 9000 / 2000 gives 4 and ten perfect strikes give 20.
        Assert.Equal(4 + 20, Held(ArticleType.WorldBossScore));

        int Report(int perfect, int damage) =>
            game.Ask(Command_WorldBossEnd, new ReqEndData { mPerfectAttack = perfect, mDamage = damage }).Error;
    }

    [Fact]
    public void A_fight_shows_a_refusal_and_a_lost_link_above_itself_and_a_log_out_takes_it_away_whole()
    {
        using var game = AtLevel(Level, Sunday);
        // Opened without the start command, so the server knows of no sealing and refuses the
        // report at its end.
        var fight = game.Open(UIFormId.WorldBossBig);
        game.Until(() => game.IsOpen(UIFormId.MsgDialog), seconds: 61);
        Assert.True(game.Form(UIFormId.MsgDialog).Node.EffectiveOrder > fight.Node.EffectiveOrder);

        game.Server.Stop();
        game.Until(() => game.IsOpen(UIFormId.ReconnectForm));
        Assert.True(game.Form(UIFormId.ReconnectForm).Node.EffectiveOrder > fight.Node.EffectiveOrder);

        game.Server.Restart();
        game.Until(() => !game.IsOpen(UIFormId.ReconnectForm));
        game.Relogin();
        Assert.Equal((false, true), (game.IsOpen(UIFormId.WorldBoss), BattleDao.isPlayBattleSound));
    }

    [Fact]
    public void Challenges_are_sold_in_the_sealing_only_at_a_rising_price()
    {
        using var game = AtLevel(Level, Sunday);
        var (hub, before) = (game.Open(UIFormId.WorldBoss), Diamonds);
        // Five purchases cost 100 diamonds together and raise the 3 free challenges to 8. The
        // button after them is the sixth attempt, which only brings the tip.
        for (var i = 0; i < 5; i++) game.Ask(Command_WorldBossBuyPower);
        hub.Tap("Main/Enter/CountBg/BtnAdd");

        Assert.Equal((10 + 15 + 20 + 25 + 30, "挑战次数：8/3", "挑战次数已售罄"), (before - Diamonds, hub.Text(Challenges), game.Tips[^1]));
        Assert.Equal(ErrorCode.DailyLimit, game.Ask(Command_WorldBossBuyPower).Error);
        game.PassDays(1);
        // The next day is a Monday, when no sealing is held, so the refusal is another one than
        // that of the limit.
        Assert.Equal(32201, game.Ask(Command_WorldBossBuyPower).Error);
    }

    [Fact]
    public void Monday_mails_the_three_rankings_rewards_the_first_guild_and_takes_the_week_s_powers()
    {
        using var game = AtLevel(Level, Sunday);
        game.OnServer(player =>
        {
            Guilds.Admit(player, Guilds.InArea(player.World, 1)[0]);
            Scores.Raise(player, WorldBossDao.Sealing, Calendar.Demand(player, WorldBossDao.Sealing), 9_000_000);
            Inventory.Give(player, ArticleType.WorldBoss1, 30);
            Inventory.Give(player, ArticleType.WorldBoss11, 45);
        });
        // The base of 40 with 30 and 45 would make 115, but the power stops at 100.
        Assert.Equal(100, Boss.Powers[0]);

        game.PassDays(1);
        // Mailed adds up all mails of a title, so a second payment on Tuesday would show as a
        // doubled amount.
        game.PassDays(1);

        var own = game.Open(UIFormId.WorldBossRank)["Content/RoleRank/My"];
        Assert.InRange(Boss.DamagePercent, 2, 3);
        string[] mails = ["深渊封印：个人排名", "深渊封印：公会排名", "深渊封印：伤害奖励"];
        Assert.Equal([3000, 2000, 1000], mails.Select(title => game.Mailed(title, ArticleType.WorldBossScore)));
        // The 30 are gone with the week and the 45 stay: 40 + 45 = 85.
        Assert.Equal((85, 1), (Boss.Powers[0], UserDao.Instance.GetGameData(EnumGameData.WorldBossUnionBuff)));
        Assert.Equal(("1", "x35", 2), (own.Text("Rank"), own.Text("PanelReward"), Boss.RewardRank));
    }
}
