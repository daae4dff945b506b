/*
 * Plays the arcade battle through the Battlefield helper: ordinary enemies, bosses won and lost,
 * the forms around them, the shown damage rate, and the clearing and rebuilding of the field.
 * MeetTheBoss kills enemies until Dao.BossStage is set, and a fired FailStage loses the boss
 * without waiting for his time to run out. Asserts that read scene.Enemy also demand that exactly
 * one enemy is loaded. The last test plays for an hour of game time and compares the node count
 * and memory at two points of rest.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class ArcadeGameTests : IDisposable
{
    const string Countdown = "ContentNode/ImgLine/TextAuto";

    readonly Battlefield scene = new();

    /// <summary>
    /// Walks the whole tree at each call, inactive nodes included.
    /// </summary>
    static int NodeCount => Stage.Root.SelfAndDescendants().Count();

    /// <summary>The entrances beside the battle, of which new ones come with the stages.</summary>
    static int EntranceNodes => Stage.Root.SelfAndDescendants()
        .Where(node => node is { Name: "LeftNode" or "MiddleNode" or "RightNode" or "RightTopNode", Parent.Name: "TopNode" })
        .Sum(bar => bar.SelfAndDescendants().Count());

    static int Remains => Stage.Root.SelfAndDescendants().Count(node => node.Name is "Remains" or "BossRemains");

    Game Game => scene.Game;

    BattleDao Dao => scene.Dao;

    [Fact]
    public void A_dead_enemy_leaves_a_fall_behind_and_the_next_takes_its_place()
    {
        while (!Dao.BossStage)
        {
            scene.Kill();

            // Kill has waited 0.2 seconds since its tap. By then the next enemy must stand there
            // with the remains still lying, and half a second later they must be gone.
            Assert.Equal(Dao.CurrentEnemyInfo.Id, scene.Enemy.Data.InfoId);
            Assert.Equal(1, Remains);
            Game.Wait(0.5);
            Assert.Equal(0, Remains);
        }
    }

    [Fact]
    public void Of_enemies_asked_for_faster_than_they_load_only_the_last_comes()
    {
        // Three enemies are asked for without a step of the game in between, so each request
        // overtakes the one before.
        for (var kill = 0; kill < 3; kill++)
        {
            Dao.NextSmallStage();
            Dao.UpdateEnemyInfo();
            GMNotification.FireNow(this, BattleEventArgs.Create(BattleEventType.CreateEnemy));
        }
        Game.Settle();

        Assert.Equal(Dao.CurrentEnemyInfo.Id, scene.Enemy.Data.InfoId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_boss_comes_with_a_warning_that_takes_no_taps_unless_it_is_switched_off(bool isOff)
    {
        // True switches the warning off.
        SocialDao.Instance.SwitchValues[Constant.Setting.BossComing] = isOff;
        MeetTheBoss();
        Assert.True(scene.Enemy.Data.IsBoss);
        Assert.Equal(!isOff, Game.IsOpen(UIFormId.BattleBossForm));

        // With the warning still open in the first case, the tap has to reach the enemy through
        // it.
        scene.Tap();
        Assert.True(Dao.BattleEnemyHp < Dao.MaxHP);
        Game.Until(() => !Game.IsOpen(UIFormId.BattleBossForm), seconds: 1.5);
    }

    [Fact]
    public void A_boss_that_outlasts_its_time_leaves_an_ordinary_enemy_and_a_form_beside_which_the_fight_goes_on()
    {
        // Read while an ordinary enemy stands, as the number to return to once the boss has won.
        var ordinaryHp = Dao.MaxHP;
        MeetTheBoss();
        Game.Until(() => Game.IsOpen(UIFormId.BattleFailForm), seconds: 31);
        Game.Settle();
        Assert.Equal((false, ordinaryHp, ordinaryHp), (scene.Enemy.Data.IsBoss, scene.Enemy.Data.MaxHP, Dao.BattleEnemyHp));

        var hp = scene.Toughen();
        // Aims at the enemy, since a tap on BareGround can close this form.
        Game.Device.Tap(scene.Enemy.Node.ScreenRect.Center);
        Assert.True(Dao.BattleEnemyHp < hp);

        var form = Game.Form(UIFormId.BattleFailForm);
        // Six readings a second apart, from 6 down to 1, and after the last second the form has
        // closed itself.
        for (var left = 6; left > 0; left--)
        {
            Assert.Equal($"({left}s后自动退出)", form.Text(Countdown));
            Game.Wait(1);
        }
        Assert.False(Game.IsOpen(UIFormId.BattleFailForm));

        scene.Fire(BattleEventType.BossBattle);
        Assert.True(scene.Enemy.Data.IsBoss);
        // Ends the second fight at once, where the first had to run out its time.
        scene.Fire(BattleEventType.FailStage);
        Game.Form(UIFormId.BattleFailForm).Tap("ContentNode/ButtonNode/BtnReincarnation");
        Game.Form(UIFormId.HeroForm);
        Assert.False(Game.IsOpen(UIFormId.BattleFailForm));
    }

    [Fact]
    public void Above_a_full_panel_the_form_of_a_lost_boss_leaves_the_way_back_to_him_free()
    {
        MeetTheBoss();
        Game.Open(UIFormId.HeroForm).Tap("BottomNode/UpButton");
        scene.Fire(BattleEventType.FailStage);
        Game.Form(UIFormId.HomeForm).Tap("TopNode/TopBattleNode/Button");

        // Both must hold: the tap has reached the button and brought the boss stage back, and the
        // form of the defeat is still open.
        Assert.Equal((true, true), (Dao.BossStage, Game.IsOpen(UIFormId.BattleFailForm)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_boss_the_next_enemy_takes_blows_for_a_moment_before_it_is_seen(bool hasBossWon)
    {
        MeetTheBoss();
        Game.Wait(1);
        if (hasBossWon) scene.Fire(BattleEventType.FailStage);
        else scene.Kill();
        // The next enemy is already in place but fully transparent. A tap at its position must
        // hurt it now, and within a second it must be opaque.
        Assert.Equal((false, 0), (scene.Enemy.Data.IsBoss, scene.Enemy.Node.Alpha));

        var hp = scene.Toughen();
        Game.Device.Tap(scene.Enemy.Node.ScreenRect.Center);
        Assert.True(Dao.BattleEnemyHp < hp);
        Game.Until(() => scene.Enemy.Node.Alpha == 1, seconds: 1);
    }

    [Fact]
    public void Whoever_taps_on_where_the_form_of_a_lost_boss_has_opened_is_led_nowhere_until_he_pauses()
    {
        MeetTheBoss();
        scene.Fire(BattleEventType.FailStage);
        Game.Form(UIFormId.BattleFailForm);
        // Each press takes 0.2 seconds, so the form must withstand three seconds of tapping with
        // gaps of 0.15. The extra wait below makes the gap about 0.45, after which one press
        // closes it.
        for (var taps = 0; taps < 15; taps++) Press();
        Assert.True(Game.IsOpen(UIFormId.BattleFailForm));

        Game.Wait(0.3);
        Press();
        Assert.False(Game.IsOpen(UIFormId.BattleFailForm));

        void Press()
        {
            Input.Push(InputEvent.Down(Battlefield.BareGround));
            Game.Wait(0.05);
            Input.Push(InputEvent.Up(Battlefield.BareGround));
            Game.Wait(0.15);
        }
    }

    [Fact]
    public void The_shown_dps_is_the_damage_of_the_last_five_seconds_and_comes_once_a_second_after_any_login()
    {
        // The new login comes before listening, to show that the report starts again with the new
        // session.
        Game.Relogin();
        var sums = scene.Hear<BigNum>(Constant.Notification.UpdateDps);
        Game.Until(() => sums.Count == 1);

        scene.Fire(BattleEventType.DamageEnemy, (BigNum)100);
        Game.Wait(3);
        scene.Fire(BattleEventType.DamageEnemy, (BigNum)50);
        Game.Wait(6);

        // One sum a second. The 100 falls after the first and stays in five sums, and the 50 comes
        // three sums later and stays in five as well. They overlap twice, which gives 150, and
        // when both have aged out the sum is 0.
        Assert.Equal([0, 100, 100, 100, 150, 150, 50, 50, 50, 0], sums.Select(sum => (int)sum));
    }

    [Fact]
    public void The_way_back_to_login_empties_the_field_and_the_next_login_builds_it_once()
    {
        scene.Kill();

        // A relive or the intro may end in the very step in which the session does.
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ShowHome));
        PlayerService.Instance.OnBackToLogin();
        Game.Settle();
        // The queued ShowHome must not have built a field after the session ended.
        Assert.Equal(0, GameEntry.Entity.EntityCount);

        Game.LogIn();
        Assert.Single(scene.All<HeroBodyEntiy>());
        Assert.Equal(Dao.CurrentEnemyInfo.Id, scene.Enemy.Data.InfoId);
    }

    [Fact]
    public void A_relive_clears_the_field_for_its_animation_and_then_builds_it_anew()
    {
        scene.Kill();
        // Raises the level in the server's record, which has to allow the relive.
        Game.Server.For(Game.Role, player => Server.Profiles.Record(player).mRoleLevel = ParamDao.Instance.HeroReliveLevel);
        scene.Dao.HeroRelive();
        Game.Settle();
        // The animation is alone on the field: hero parts, gold and the home screen are gone until
        // it ends.
        Assert.Single(scene.All<HeroReviveEntiy>());
        Assert.Empty(scene.All<HeroPiece>());
        Assert.Empty(scene.All<DropGold>());
        Assert.False(Game.IsOpen(UIFormId.HomeForm));

        Game.Wait(3);
        Assert.Empty(scene.All<HeroReviveEntiy>());
        Assert.Single(scene.All<HeroBodyEntiy>());
        Assert.True(Game.IsOpen(UIFormId.HomeForm));
    }

    [Fact]
    [Trait("kind", "slow")]
    public void An_hour_of_play_leaves_memory_and_the_tree_flat()
    {
        var player = new EagerPlayer(Game);

        // The elements are evaluated from left to right, and player.Minutes runs on, so the second
        // call plays only the 40 minutes still missing.
        var (early, late) = (AtRestAfter(minutes: 20), AtRestAfter(minutes: 60));

        // Growth of up to 10 nodes and 1 MiB (1 << 20 bytes) passes, and memory may shrink by any
        // amount.
        Assert.InRange(late.Nodes, 0, early.Nodes + 10);
        Assert.InRange(late.Bytes - early.Bytes, long.MinValue, 1 << 20);

        // Long enough for the pools to let go of what they keep. What the fixture has recorded is not the game's.
        (int Nodes, long Bytes) AtRestAfter(int minutes)
        {
            player.PlayUntil(() => player.Minutes >= minutes);
            Game.Wait(180);
            Game.Sent.Clear();
            Game.Received.Clear();
            Game.Log.ForgetLines();
            return (NodeCount - EntranceNodes, GC.GetTotalMemory(forceFullCollection: true));
        }
    }

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// Does nothing if the boss stage has already been reached.
    /// </summary>
    void MeetTheBoss()
    {
        while (!Dao.BossStage) scene.Kill();
    }
}
