/*
 * Puts the client on a delayed link to its server and checks what the player sees and may do
 * before the answer comes. The delay is set either in the options, so that it holds from the login
 * on, or by SlowLink.Lay once a page is open. A test then acts by a tap, a message or a broken
 * link, moves the game's time on with Wait, Step or Until, and looks at forms, tips or the
 * server's record. The length of each wait matters, as it puts the next act before or after the
 * answer.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

public sealed class SlowLinkTests
{
    const string Board = "Content/Scroll View", Start = "ContentNode/EntryNode/BtnStart";

    /// <summary>
    /// A message takes 1500 ms, so an answer comes about three seconds after its question. The
    /// waits of 0.5, 1 and 4 seconds in the tests that use this are measured against those three.
    /// </summary>
    static readonly Latency Slow = new(1500, 1500);

    [Fact]
    public void A_broken_link_is_mended_however_long_it_takes_to_open_another()
    {
        using var game = Game.LoggedIn(new() { Latency = Slow });

        game.Reconnect();

        // An answer without an error proves that the new link carries messages both ways, not just
        // that it was opened.
        Assert.Equal(0, game.Ask(Constant.SocketKey.Command_HeartBeat).Error);
    }

    [Fact]
    public void A_link_that_breaks_on_the_way_in_gives_the_start_button_back_at_once()
    {
        using var game = Game.LoggedIn(new() { Latency = new(300, 300) });
        PlayerService.Instance.OnBackToLogin();
        var login = game.Form(UIFormId.LoginForm);
        game.Until(() => login.Shows(Start));

        game.Device.Tap(login[Start].Node);
        // The restart has to fall while the answer with the player's data is under way. Waiting
        // until that request is the last one sent makes sure that the login has come so far, and
        // 300 ms each way leaves the time to break it.
        game.Until(() => game.Sent[^1].Command == Constant.SocketKey.Command_AllData);
        game.Server.Restart();

        game.Until(() => login.Shows(Start), seconds: 3);
        Assert.Equal(LoginDao.NetworkFailedTip, game.Tips[^1]);
    }

    [Fact]
    public void Gold_that_was_earned_without_a_link_reaches_the_server_though_the_form_that_awaits_one_is_closed()
    {
        using var game = Game.LoggedIn(new() { Latency = Slow });
        // The answers are lost before the gold is earned, so the gain has to outlast the broken
        // link. The amount is 5e50, and the test recognises it on the server by its exponent, 50.
        Game.LoseAnswers();
        UserDao.Instance.AddMoney(new(5, 50), EnumMoneySource.GMMoney);

        game.Until(() =>
        {
            // Closing is part of the condition, so it happens again at each check until the link
            // is open. A form that comes back to wait for the link cannot stay, and reconnecting
            // must not depend on it.
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
            return SocketManager.Instance.IsOpen;
        });
        game.Settle();

        game.OnServer(player => Assert.Equal(50, Server.Profiles.Record(player).mMoneyJingDu));
    }

    [Fact]
    public void A_sleep_is_paid_although_the_battle_always_has_a_report_under_way()
    {
        using var game = Game.As(PreparedPlayer.Month);
        // Laid only after the player is in, so the login itself is quick. A round trip now takes
        // eight seconds, and the ten that follow give the battle time to have reports on their way
        // when the device is suspended.
        SlowLink.Lay(new(4000, 4000));
        game.Wait(10);

        game.Device.Suspend(TimeSpan.FromHours(1));

        game.Until(() => game.IsOpen(UIFormId.LoginForm));
    }

    [Fact]
    public void A_list_that_is_waited_for_says_so_and_comes_over_the_next_link_if_this_one_breaks()
    {
        using var game = Game.LoggedIn(new() { Latency = Slow, Player = PreparedPlayer.Week });
        UiManager.Instance.ShowForm(UIFormId.RankForm);
        var board = game.Form(UIFormId.RankForm);
        // One second is less than the round trip of three, so the list cannot have come yet and
        // the ring must turn.
        game.Wait(1);
        Assert.True(board.Shows($"{Board}/WaitingRing"));

        // Breaks the link while the question is still out. The first row can then appear only if
        // the list is asked for again over the next link.
        game.LoseLink();
        game.Until(() => board.Shows($"{Board}/Viewport/Content/0"));

        Assert.False(board.Shows($"{Board}/WaitingRing"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_profile_opens_only_for_a_player_who_has_not_left_the_board_on_which_he_has_asked_for_it(bool leaves)
    {
        using var game = Game.LoggedIn(new() { Latency = Slow, Player = PreparedPlayer.Week });
        var board = game.Open(UIFormId.RankForm);
        game.Until(() => board.Shows($"{Board}/Viewport/Content/0"));

        game.Device.Tap(board[$"{Board}/Viewport/Content/0"].Node);
        if (leaves) game.Device.Press(Key.Escape);
        // Four seconds outlast the round trip, so the answer is there in both cases. With a
        // shorter wait the case of the player who leaves would pass merely because nothing had
        // arrived yet.
        game.Wait(4);

        Assert.Equal(!leaves, game.IsOpen(UIFormId.PlayerInfoForm));
    }

    [Theory]
    [InlineData(UIFormId.DragonTower, "Main/Tower/ChallengeRoot/Challenge", UIFormId.DragonTowerBattle)]
    [InlineData(UIFormId.WorldBoss, "Main/Enter", UIFormId.WorldBossBig)]
    [InlineData(UIFormId.UnionBossShowForm, "Bg/ChallengeBtn", UIFormId.UnionBossForm)]
    public void A_fight_that_is_paid_for_opens_although_its_player_wants_to_leave_before_the_answer(UIFormId hub, string start, UIFormId fight)
    {
        using var game = Game.LoggedIn(new() { Latency = Slow, Player = PreparedPlayer.Month });
        var page = game.Open(hub);

        game.Device.Tap(page[start].Node);
        // Half a second after the tap the request is out and its answer some 2.5 seconds away, so
        // Escape falls in between. Unlike a profile, a fight must open all the same.
        game.Wait(0.5);
        game.Device.Press(Key.Escape);

        game.Until(() => game.IsOpen(fight));
    }

    [Fact]
    public void A_player_who_is_kept_for_long_by_a_server_that_answers_nothing_may_log_in_anew()
    {
        const string Relogin = "WaitingCover/Relogin", Challenge = "Main/Tower/ChallengeRoot/Challenge";
        using var game = Game.As(PreparedPlayer.Month);
        var hub = game.Open(UIFormId.DragonTower);
        // The page is opened before this, as it could not load over such a link. With a minute
        // each way, no answer can arrive within the 21 seconds that the test waits.
        SlowLink.Lay(new(60_000, 60_000));

        game.Device.Tap(hub[Challenge].Node);
        // After 15 seconds there is neither an offer to log in anew nor a ring on the button;
        // after 21 the offer must be there to be tapped. Its delay may change only between these
        // two.
        game.Wait(15);
        Assert.False(hub.Shows(Relogin) || hub.Shows($"{Challenge}/WaitingRing"));

        game.Wait(6);
        game.Device.Tap(hub[Relogin].Node);
        // The tap has to be taken in before the link is lifted, since lifting can let the held
        // answer through and so end the wait that the tap is about. The login form is then reached
        // without delay.
        game.Step();
        SlowLink.Lift();
        game.Form(UIFormId.LoginForm);
    }

    [Theory]
    [InlineData(UIFormId.GodEquipForm, "Image", "Empty", "GodEquipList")]
    [InlineData(UIFormId.Friend, "Main/Friend/Page/Friend", "Null", "List")]
    public void A_list_that_is_known_to_be_empty_says_so_and_turns_no_ring_while_it_asks_again(
        UIFormId id, string panel, string hint, string list)
    {
        using var game = Game.LoggedIn(new() { Latency = Slow });
        UiManager.Instance.ShowForm(id);
        var part = game.Form(id)[panel];
        game.Wait(1);

        // After one second the new answer is still out, so the hint can only come from what the
        // client already knows. The pair reads: hint shown, ring not shown.
        Assert.Equal((true, false), (part.Shows(hint), part.Shows($"{list}/WaitingRing")));
    }

    [Fact]
    public void The_offer_of_a_sheep_waits_until_a_finger_that_fights_on_has_paused()
    {
        using var game = Game.LoggedIn(new() { Latency = Slow, Player = PreparedPlayer.Week });
        BattleDao.Instance.FlyEvent((int)EnumFlyEvent.FlySheep);
        game.Device.Tap(Canvas.ToScreen(new(0, 200)));
        var offer = game.Form(UIFormId.FlySheepRewardForm);
        var place = offer["Main/Buttons/Cancel"].Node.ScreenRect.Center;

        // Ten taps at 0.2 seconds apart fall right on the Cancel button for two seconds. None may
        // close the offer, as the finger never rests long enough between them.
        for (var taps = 0; taps < 10; taps++)
        {
            Input.Push(InputEvent.Down(place));
            Input.Push(InputEvent.Up(place));
            game.Wait(0.2);
        }
        Assert.True(offer.Shows());

        offer.Tap("Main/Buttons/Cancel");
        Assert.False(game.IsOpen(UIFormId.FlySheepRewardForm));
    }
}
