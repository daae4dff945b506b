/*
 * Checks the battle on the home screen: the enemy's health bar, the boss countdown, failure and
 * challenge, the pointing hands and the change of map. The tests act by taps on the screen or by
 * blows dealt directly to Battle, let game time pass, and compare the form with the battle's own
 * state. ReachBoss brings a test to the boss by repeated Kill. The waits matter, since many checks
 * fall just before or just after a timed change.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class HomeBattleTests : HomeTest
{
    const string Bar = $"{Top}/HPNode/Image/HPImage", Trail = $"{Top}/HPNode/Image/Trail";
    const string Countdown = $"{Top}/BossNode", Seconds = $"{Countdown}/Image/Text", BossButton = $"{Top}/Button";
    const string Finger = "ContentNode/BattleNode/EnemyImage/EnemyGuideFinger";

    static readonly Vector2 OnEnemy = new(540, 650);

    readonly Subscriptions events = new();
    /// <summary>
    /// Counts the attack events of the current test; the test framework creates a new instance for
    /// each case, so it starts at zero.
    /// </summary>
    int attacks;

    public HomeBattleTests() => events.On(HeroEventType.Attack, () => attacks++);

    /// <summary>
    /// As soon as the bar drops, the trail must still be full; a second and a half later it has
    /// caught up.
    /// </summary>
    [Fact]
    public void A_tap_hurts_the_enemy_and_the_bar_shows_the_lost_part_for_a_moment()
    {
        Assert.Equal((Battle.EnemyName, "1/6"), (Home.Text($"{Bar}/NameText"), Home.Text($"{Top}/HPNode/StageNum")));

        Game.Device.Tap(OnEnemy);
        Game.Until(() => FillOf(Bar) < 1, seconds: 1);
        Assert.Equal(Battle.BattleEnemyHp.Show(isCurrency: true) + "HP", Home.Text($"{Bar}/HPText"));
        Assert.Equal((Battle.HPRatio, 1), (FillOf(Bar), FillOf(Trail)));

        Game.Wait(1.5);
        Assert.Equal(FillOf(Bar), FillOf(Trail));
    }

    /// <summary>
    /// The blow leaves 0.3 of 1.3 hit points, which must read as 1 and not as 0.
    /// </summary>
    [Fact]
    public void An_enemy_with_a_fraction_of_a_hit_point_is_not_shown_as_dead()
    {
        Battle.BattleEnemyHp = 1.3;
        Battle.AttackEnemy(new(EnumAttackType.Click, 1));
        Game.Settle();

        Assert.Equal("1HP", Home.Text($"{Bar}/HPText"));
    }

    /// <summary>
    /// The surplus of one huge blow carries on to later enemies. From small stage 4 it ends at the
    /// boss, and from 5 it ends outside the boss stage, where a countdown left visible would be
    /// wrong.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void The_countdown_shows_exactly_while_it_runs_wherever_surplus_damage_leads(int smallStage, bool endsAtBoss)
    {
        var reach = new PropertyInfo((int)EnumPropertyType.Skill1Multiple, 1);
        Battle.PushProperty(new() { [reach.Id] = reach }, HaveTempPropertySystemType.Equip);
        Game.Wait(0.5);
        Battle.mBattleData.mSmallStage = smallStage;

        Battle.AttackEnemy(new(EnumAttackType.Skill1, 1e6));
        Game.Settle();

        Assert.Equal((endsAtBoss, endsAtBoss), (Battle.BossStage, Home.Shows(Countdown)));
    }

    /// <summary>
    /// Two taps without a pause give one attack; after the game has settled the next tap counts
    /// again. The login comes first because the limit has to hold in a new session too.
    /// </summary>
    [Fact]
    public void Taps_that_come_too_fast_count_for_nothing_also_after_a_new_login()
    {
        Game.Relogin();
        Game.Device.Tap(OnEnemy);
        Game.Device.Tap(OnEnemy);
        Game.Settle();
        Assert.Equal(1, attacks);

        Game.Device.Tap(OnEnemy);
        Game.Settle();
        Assert.Equal(2, attacks);
    }

    /// <summary>
    /// Each landing must bring the counter up to date, so two coins of 3 show 6.
    /// </summary>
    [Fact]
    public void A_coin_that_lands_brings_the_counter_up_to_date_between_two_announcements()
    {
        for (var coin = 0; coin < 2; coin++)
        {
            UserDao.Instance.AddDropMoney(3, (int)UIFormId.HomeForm, EnumMoneySource.MonsterMoney);
            Push(EventId_Home, HomeFlyGodEnd);
        }

        Assert.Equal("6", Home.Text($"{Top}/MoneyBg/MoneyText"));
        Assert.True(Home.Shows("BottomNode/BottomNodes/Buttons2/Button1/Glow"));
    }

    /// <summary>
    /// After 21 of 30 seconds 9 are left and the alarm is on. Another 15 run well past the end,
    /// which would reveal a failure sent more than once.
    /// </summary>
    [Fact]
    public void A_boss_that_outlasts_its_time_is_lost_once_and_can_be_challenged_again()
    {
        ReachBoss();
        Assert.Equal(("30", false), (Home.Text(Seconds), Home.Shows(BossButton)));

        Game.Wait(21);
        Assert.Equal(("9", true), (Home.Text(Seconds), Home.Shows($"{Countdown}/Alarm")));

        Game.Wait(15);
        Assert.Equal((1, true, false), (Game.CountSent(Command_BattleFail), Battle.FailMode, Home.Shows(Countdown)));

        Home.Tap(BossButton);
        Assert.Equal(("30", true, false), (Home.Text(Seconds), Battle.BossStage, Home.Shows($"{Countdown}/Alarm")));
    }

    [Fact]
    public void A_boss_that_has_won_keeps_his_name_until_he_has_left_the_field()
    {
        ReachBoss();
        var winner = Battle.EnemyName;
        Game.Until(() => Battle.FailMode, seconds: 31);
        // The blow falls while the winner is still leaving. At 0.8 seconds name and stage must be
        // his, and half a second later the new enemy's.
        Game.Wait(0.7);
        Battle.AttackEnemy(new(EnumAttackType.Click, 1));
        Game.Wait(0.1);
        Assert.Equal((winner, "6/6"), Shown());

        Game.Wait(0.5);
        Assert.Equal((Battle.EnemyName, "1/6"), Shown());
        Assert.Equal((Battle.BattleEnemyHp.Show(isCurrency: true) + "HP", Battle.HPRatio), (Home.Text($"{Bar}/HPText"), FillOf(Bar)));

        (string, string) Shown() => (Home.Text($"{Bar}/NameText"), Home.Text($"{Top}/HPNode/StageNum"));
    }

    /// <summary>
    /// The taps go to a point on the screen, not to a named control. The first of the eleven hits
    /// the button that challenges the boss, and the other ten must pass through to the enemy as
    /// attacks.
    /// </summary>
    [Fact]
    public void Whoever_taps_on_where_he_has_challenged_a_boss_fights_him_and_can_leave_after_a_pause()
    {
        ReachBoss();
        Home.Tap($"{Countdown}/Button");
        Game.Wait(1);
        attacks = 0;

        var place = Home[$"{Countdown}/Button"].Node.ScreenRect.Center;
        for (var taps = 0; taps < 11; taps++)
        {
            Input.Push(InputEvent.Down(place));
            Input.Push(InputEvent.Up(place));
            Game.Wait(0.2);
        }
        Assert.Equal((true, 10), (Battle.BossStage, attacks));

        Home.Tap($"{Countdown}/Button");
        Assert.False(Battle.BossStage);
    }

    /// <summary>
    /// Leaving a boss sets the fail mode and shows the button back to him. A new login, or moving
    /// on by skipped levels, must clear both.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_way_back_to_a_boss_that_was_left_outlasts_neither_the_session_nor_the_level(bool isLevelPassed)
    {
        ReachBoss();
        Home.Tap($"{Countdown}/Button");
        Assert.Equal((true, true), (Battle.FailMode, Home.Shows($"{BossButton}/Finger/eff_xinshou_shou")));

        if (isLevelPassed)
        {
            Battle.mBattleData.mMaxMapLevel = 9;
            Battle.SkipLevels(3);
            Game.MayDiffer(TaskEvent.BossesBeaten);
            Game.Settle();
        }
        else Game.Relogin();

        Assert.Equal((false, false), (Battle.FailMode, Home.Shows(BossButton)));
    }

    [Fact]
    public void A_blow_in_the_step_of_the_time_out_cannot_carry_the_failure_to_the_next_level()
    {
        ReachBoss();
        // Stops in the very step in which the slider reaches zero, so that the killing blow meets
        // the time-out. The failure must win, and the level stays at 1.
        Game.Until(() => FillOf($"{Countdown}/BattleTimeSlider") == 0, seconds: 31);
        Kill();

        Assert.Equal((true, 1), (Battle.FailMode, Battle.mBattleData.mMapLevel));
    }

    /// <summary>
    /// The five seconds under the tutorial's hold do not count, so after two more the clock reads
    /// 28. For the tutorial's tap the enemy image takes the pointer once and then lets go of it.
    /// </summary>
    [Fact]
    public void The_tutorial_holds_the_countdown_and_gets_one_tap_on_the_enemy()
    {
        ReachBoss();
        Guide(GuideEventType.BossTime, true);
        Game.Wait(5);
        Guide(GuideEventType.BossTime, false);
        Game.Wait(2);
        Assert.Equal("28", Home.Text(Seconds));

        Guide(GuideEventType.ClickEnemy);
        var target = Home["ContentNode/BattleNode/EnemyImage"].Tap();
        Assert.Equal((1, false), (attacks, target.Node.TakesPointer));
    }

    /// <summary>
    /// The finger returns between 4.5 and about 5.5 seconds after a tap. The highest level reached
    /// decides, so with 11 it is still absent after 6 seconds.
    /// </summary>
    [Fact]
    public void The_finger_comes_back_to_a_beginner_but_not_to_a_player_past_level_ten()
    {
        Game.Until(() => Home.Shows(Finger), seconds: 5);
        Game.Device.Tap(OnEnemy);
        Game.Wait(4.5);
        Assert.False(Home.Shows(Finger));
        Game.Until(() => Home.Shows(Finger), seconds: 1);

        Battle.mBattleData.mMaxMapLevel = 11;
        Game.Device.Tap(OnEnemy);
        Game.Wait(6);
        Assert.False(Home.Shows(Finger));
    }

    [Fact]
    public void Of_the_hands_that_point_at_task_boss_and_enemy_only_one_is_seen()
    {
        ReachBoss();
        Home.Tap($"{Countdown}/Button");
        Game.Until(() => Home.Shows(Finger), seconds: 6);
        Game.Settle();

        string[] hands =
            [$"{Top}/TaskNode/TaskFinger/eff_xinshou_shou", $"{BossButton}/Finger/eff_xinshou_shou", $"{Finger}/eff_xinshou_shou01"];
        // A hand can be active and yet fully transparent, so its alpha is checked as well. The
        // assertion fails on no visible hand just as on two.
        Assert.Single(hands, hand => Home.Shows(hand) && Home[hand].Node.Alpha > 0);
    }

    /// <summary>
    /// The forecast comes at 17, since 17 + 3 = 20 is the level after which the scenery changes.
    /// Level 16, a record of 30 or the switch set to true each prevent it.
    /// </summary>
    [Theory]
    [InlineData(17, 17, false, true)]
    [InlineData(16, 16, false, false)]
    [InlineData(17, 30, false, false)]
    [InlineData(17, 17, true, false)]
    public void The_next_map_is_forecast_three_levels_ahead_and_only_the_first_time(int level, int record, bool isMuted, bool isForecast)
    {
        Battle.mBattleData.mMapLevel = level;
        Battle.mBattleData.mMaxMapLevel = record;
        SocialDao.Instance.SwitchValues[Constant.Setting.SwitchAnimation] = isMuted;
        Push(EventId_Home, NextLevel);

        Assert.Equal(isForecast, Game.IsOpen(UIFormId.BossForecastForm));
    }

    /// <summary>
    /// The forecast opens after the mail but has to be sorted beneath it, and still above the home
    /// form.
    /// </summary>
    [Fact]
    public void The_forecast_stays_behind_the_form_that_the_player_is_using()
    {
        var mail = Game.Open(UIFormId.MailForm);
        Battle.mBattleData.mMapLevel = 17;
        Battle.mBattleData.mMaxMapLevel = 17;
        Push(EventId_Home, NextLevel);

        var order = Game.Form(UIFormId.BossForecastForm).Node.SortingOrder;
        Assert.True(Home.Node.SortingOrder < order && order < mail.Node.SortingOrder);
    }

    [Fact]
    public void Both_layers_of_the_scenery_change_with_the_map()
    {
        string[] layers = ["BattleBg/ImgUp", "BattleBg/PanelPedestal/ImgDown"];
        Battle.mBattleData.mMapLevel = 20;
        Battle.mBattleData.mMaxMapLevel = 20;
        Battle.NextLevel();
        Game.Settle();

        Sprite?[] second = [Sprites.Find("HomeBgUp/home_bg2b"), Sprites.Find("HomePedestal/home_bg2a")];
        Assert.Equal(second, layers.Select(path => Home.Node.Find<Image>(path).Sprite));
    }

    /// <summary>
    /// Returns at once if the boss is already there; otherwise it relies on Kill to let time pass,
    /// so that the stage can advance between two checks.
    /// </summary>
    void ReachBoss()
    {
        while (!Battle.BossStage) Kill();
    }

    /// <summary>
    /// One point more than the enemy has left is sure to finish him, even with a fraction
    /// remaining, and the wait lets the next enemy take his place.
    /// </summary>
    void Kill()
    {
        Battle.AttackEnemy(new(EnumAttackType.Click, Battle.BattleEnemyHp + 1));
        Game.Wait(0.25);
    }
}
