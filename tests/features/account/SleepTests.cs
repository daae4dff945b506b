/*
 * Suspends the device for a set time and checks what the game makes of the gap when it wakes. A
 * long sleep leads to OfflineForm with the time away, while a shorter one leaves the session
 * object in place. Become sets the stage and hero level first, and some tests then put a cut link,
 * a stopped server or a running round in the way. Greeting is the usual way to wait for the
 * outcome.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>The machine sleeps with the game open. The clock begins at noon.</summary>
public sealed class SleepTests() : HeroTest(new() { PopUps = true })
{
    const string TimeAway = "Content/OfflineInfo/ImgTimeBg/TextTime", Receive = "Content/OfflineInfo/BtnReceive";

    // 1861 seconds are 31 minutes and 1 second, of which the greeting drops the second. The other
    // case is 46800 seconds, exactly 13 hours.
    [Theory]
    [InlineData(1861, "离线时长: 0小时31分钟")]
    [InlineData(13 * 3600, "离线时长: 13小时0分钟")]
    public void It_pays_as_an_absence_does_and_the_player_finds_the_game_running(int seconds, string greeting)
    {
        Become(stage: 24, heroLevel: 100, AwayTests.RecoverWhileAway);
        // Starts from no MP, so that what is found later was regained.
        User.CostMP(User.MP);
        Game.Wait(1);
        Game.Ask(Constant.SocketKey.Command_PushPlayerSetting, new PlayerSetting());

        Game.Device.Suspend(TimeSpan.FromSeconds(seconds));

        Assert.Equal(greeting, Greeting().Text(TimeAway));
        // At least one MP for every 300 seconds, up to the maximum: 1861 / 300 gives 6 and 46800 /
        // 300 gives 156, as the division drops the rest.
        Assert.InRange(User.MP, Math.Min(seconds / 300, User.MaxMP), User.MaxMP);
    }

    [Fact]
    public void A_shorter_one_leaves_the_session_as_it_is()
    {
        Become(stage: 24, heroLevel: 100);
        var session = PlayerService.Instance.GetAllData;

        // Just too short: six seconds more are enough in the test above.
        Game.Device.Suspend(TimeSpan.FromSeconds(1855));
        Game.Wait(20);
        Assert.Same(session, PlayerService.Instance.GetAllData);
        Game.Relogin();
        Game.Wait(1);

        Assert.False(OfflineDao.Instance.Away.Pays);
    }

    [Fact]
    public void It_adds_to_what_is_unclaimed_and_is_paid_once()
    {
        Become(stage: 24, heroLevel: 100);
        var eggs = GameSteps.Held(ArticleType.PegEgg);
        Game.Device.Suspend(TimeSpan.FromHours(3));
        Greeting();

        Game.Device.Suspend(TimeSpan.FromHours(5));
        // The old form must go first, or Greeting would return it at once with its 3 hours. The 3
        // unclaimed hours and the 5 new ones make 8.
        Game.Until(() => !Game.IsOpen(UIFormId.OfflineForm));
        var greeting = Greeting();
        Assert.Equal("离线时长: 8小时0分钟", greeting.Text(TimeAway));
        greeting.Tap(Receive);
        Game.Relogin();
        Game.Wait(1);

        // One egg for both sleeps together, and no second offer after a new login.
        Assert.Equal((false, eggs + 1), (Game.IsOpen(UIFormId.OfflineForm), GameSteps.Held(ArticleType.PegEgg)));
    }

    [Fact]
    public void The_game_goes_on_in_its_area_though_the_account_has_entered_another_elsewhere()
    {
        Become(stage: 24, heroLevel: 100);
        // Changed only on the server, so a login that followed the account's last area would end
        // up with another role.
        Game.Server.For(Game.Role, player => player.Account!.LastAreaId = 2);

        Game.Device.Suspend(TimeSpan.FromHours(1));
        Greeting();

        Assert.Equal(Game.Role, User.UserData.mRoleId);
    }

    [Fact]
    public void What_a_dead_link_has_swallowed_reaches_the_server_before_the_game_logs_in_anew()
    {
        Become(stage: 24, heroLevel: 100);
        // The link is cut before the money changes, so the change cannot have gone out over it.
        Game.Server.CutLink(Game.Role);
        User.SetMoney(1e9);

        Game.Device.Suspend(TimeSpan.FromHours(1));
        Greeting();

        // A lower bound, since the hour away may add gold of its own.
        Assert.True(User.Money >= 1e9);
    }

    [Fact]
    public void So_does_the_relive_that_was_asked_for()
    {
        Become(stage: 149, heroLevel: 400);
        // The relive is asked for with no server to hear it, and the game also wakes before the
        // server is back. It must still count exactly once and leave no request pending.
        Game.Server.Stop();
        Dao.HeroRelive();

        Game.Device.Suspend(TimeSpan.FromHours(1));
        Game.Wait(3);
        Game.Server.Restart();
        Greeting();

        Assert.Equal((1, false), (Dao.mBattleData.mReliveNum, Dao.reliving));
    }

    [Fact]
    public void A_round_is_played_to_its_end_first()
    {
        Become(stage: 24, heroLevel: 100);
        Game.Open(UIFormId.BoxingGameForm);
        ((GameCenterEntryBaseForm)UiManager.Instance.GetUIFormById(UIFormId.BoxingGameForm)!).OnPlay();
        Game.Settle();

        Game.Device.Suspend(TimeSpan.FromHours(1));
        Game.Wait(5);
        // Five seconds after waking the round still runs. The greeting is awaited only once its
        // form is closed.
        Assert.True(Foreground.IsRoundRunning);
        Game.Close(UIFormId.BoxingGameForm);

        Assert.Equal("离线时长: 1小时0分钟", Greeting().Text(TimeAway));
    }

    /// <summary>The form with the earnings, which comes behind the notices of the day.</summary>
    View Greeting()
    {
        // The condition also acts: at each call it closes a NoticeForm that stands in front.
        Game.Until(() =>
        {
            if (Game.IsOpen(UIFormId.NoticeForm)) Game.Close(UIFormId.NoticeForm);
            return Game.IsOpen(UIFormId.OfflineForm);
        });
        return Game.Form(UIFormId.OfflineForm);
    }
}
