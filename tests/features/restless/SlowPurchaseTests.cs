/*
 * Counts the requests that go out when a finger taps on while an answer is under way, so that
 * nothing is bought, drawn or claimed twice. xUnit makes a new instance for each test, so each has
 * its own game, which Dispose ends. Pages are opened first and SlowLink.Lay is called afterwards,
 * which leaves only the act in question delayed. Press and TapUntilRewarded do the tapping, and
 * CountSent gives the verdict.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What is bought and claimed over a slow link by a finger that taps on.</summary>
public sealed class SlowPurchaseTests : IDisposable
{
    readonly Game game = Game.As(PreparedPlayer.Week);

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_order_is_placed_and_paid_once_however_long_it_takes()
    {
        var mall = game.Open(UIFormId.MallForm);
        BuiltForms.TabsOf(UIFormId.MallForm)[^1].Click();
        game.Settle();

        TapUntilRewarded(mall["ContentNode/MidNode/Node1/Scroll View/Viewport/Content/0/Content/BtnBuy"]);

        // The order and the question for its payment may each go out once. A single round trip of
        // three seconds already spans more than eight taps at 0.35 seconds apart.
        Assert.Equal((1, 1), (game.CountSent(Command_BuyCharge), game.CountSent(Command_MallToPayStatus)));
    }

    [Fact]
    public void A_chest_that_has_burst_open_is_claimed_once()
    {
        game.Skip(TimeSpan.FromHours(1));
        var boxes = game.Open(UIFormId.BattleBoxForm);

        TapUntilRewarded(boxes["ContentNode/TopNode/Content/Node2/BtnNode3/BtnYellow1"]);

        Assert.Equal(1, game.CountSent(Command_BattleBoxReward));
    }

    [Theory]
    [InlineData(Lottery.Slots)]
    [InlineData(Lottery.Snatch)]
    [InlineData(Lottery.FestivalWheel)]
    public void Ten_draws_do_not_count_on_the_ticket_that_a_single_one_is_taking(Lottery lottery)
    {
        var (page, stall) = (game.Visit(lottery), Gambling.StallOf(lottery));
        game.Wait(0.5);
        SlowLink.Lay(new(1500, 1500));

        Press(page[stall.One].Node.ScreenRect.Center);
        // 2.5 seconds fall short of the round trip of three, so the single draw is unanswered when
        // the button for ten is pressed. From three seconds on, the second press could rightly
        // send a request of its own and the count would prove nothing.
        game.Wait(2.5);
        Press(page[stall.Ten].Node.ScreenRect.Center);

        Assert.Equal(1, game.CountSent(stall.Command));
    }

    [Fact]
    public void A_button_that_has_paid_waits_with_a_ring_for_as_long_as_the_link_stalls()
    {
        var (page, stall) = (game.Visit(Lottery.Slots), Gambling.StallOf(Lottery.Slots));
        var ten = page[stall.Ten];
        game.Wait(0.5);
        SlowLink.Lay(new(10_000, 10_000));

        Press(ten.Node.ScreenRect.Center);
        // The answer needs twenty seconds, so after six the button must still hold back a second
        // press and show its ring.
        game.Wait(6);
        Press(ten.Node.ScreenRect.Center);
        Assert.Equal((1, true), (game.CountSent(stall.Command), ten.Shows("WaitingRing")));

        SlowLink.Lift();
        game.Until(() => !ten.Shows("WaitingRing"), seconds: 1);

        // As a row does that is drawn anew.
        foreach (var part in ten.Node.Children) part.Active = true;
        // The loop switches on whatever children the button has, a ring among them. It must stay
        // unseen even so, which means that its being hidden may not rest on that flag alone.
        Assert.False(ten.Shows("WaitingRing"));
    }

    [Fact]
    public void What_the_player_has_agreed_to_holds_the_button_that_has_asked()
    {
        game.Hold((int)ArticleType.Diamond, 10_000);
        BuiltForms.Open(game, UIFormId.SlotsGetLotteryNumberForm);
        game.Wait(0.5);
        var pack = game.Form(UIFormId.SlotsGetLotteryNumberForm)["ContentNode/Scroll View/Viewport/Content/0/Button"];
        // Tapped before the link is laid, so the question whether to buy comes up at once and only
        // the purchase itself is slow.
        pack.Tap();
        SlowLink.Lay(new(10_000, 10_000));

        game.Form(UIFormId.TipsForm).Tap("Main/DefaultButton/Enter");
        game.Wait(6);
        Press(pack.Node.ScreenRect.Center);
        // Gives a second question the time to open, so that its absence means something. The pair
        // reads: one request sent, no question open.
        game.Wait(0.5);

        Assert.Equal((1, false), (game.CountSent(Command_SlotsAddLotteryTime), game.IsOpen(UIFormId.TipsForm)));
    }

    [Fact]
    public void A_wheel_that_was_left_during_a_draw_still_waits_for_its_answer()
    {
        var (page, stall) = (game.Visit(Lottery.BossWheel), Gambling.StallOf(Lottery.BossWheel));
        game.Hold((int)ArticleType.WorldBossScore, 10_000);
        SlowLink.Lay(new(1500, 1500));

        page[stall.One].Node.Get<Button>()!.Click();
        // The form is closed and shown again well within the three seconds of the round trip. What
        // is known of the draw under way must therefore outlive the closing, or the ten draws
        // would send a second request.
        UiManager.Instance.CloseFormIfOpen(stall.Form);
        game.Step();
        UiManager.Instance.ShowForm(stall.Form);
        game.Form(stall.Form);
        game.Step();
        page[stall.Ten].Node.Get<Button>()!.Click();

        Assert.Equal(1, game.CountSent(stall.Command));
    }

    [Fact]
    public void An_advert_that_has_yet_to_start_keeps_what_it_is_for()
    {
        SlowLink.Lay(new(1500, 1500));
        AdDao.Instance.PlayAd(SigninDao.AdvertPlace, 3);
        // The second call comes before the first advert has started. It must get only the tip, and
        // leave the 3 of the first call in the request that ends the advert; Single also fails if
        // two such requests were sent.
        AdDao.Instance.PlayAd(SigninDao.AdvertPlace, 4);
        game.Wait(5);

        Assert.Equal("广告加载中", game.Tips[^1]);
        Assert.Equal(3, ((IntKeyIntValue)game.Sent.Single(request => request.Command == Command_AdEnd).RequestData!).Value);
    }

    [Fact]
    public void Rewards_that_come_into_the_fight_stay_until_the_finger_pauses()
    {
        var battlefield = Canvas.ToScreen(new(0, 200));
        // This press comes before the reward, so the finger already counts as fighting when the
        // form opens.
        Press(battlefield);
        game.OnServer(player => Rewards.Give(player, """[{"gid":10002,"nums":5}]""", RewardShow.Popup));

        for (var tap = 0; tap < 15; tap++)
        {
            Press(battlefield);
            game.Wait(0.2);
        }
        Assert.True(game.IsOpen(UIFormId.MallArticleForm));

        // Taps 0.2 seconds apart left the form open for three seconds; with this pause added, the
        // next one must close it. The rest that is asked of the finger thus lies between 0.2 and
        // about 0.7 seconds.
        game.Wait(0.5);
        Press(battlefield);
        Assert.False(game.IsOpen(UIFormId.MallArticleForm));
    }

    /// <summary>
    /// Sends a touch to a place on the screen, not a click to a button, so whatever lies on top
    /// there gets it. The one step has the touch taken in before the caller goes on.
    /// </summary>
    static void Press(Vector2 place)
    {
        Input.Push(InputEvent.Down(place));
        Input.Push(InputEvent.Up(place));
        Stage.Step();
    }

    /// <summary>
    /// Only the reward form ends the loop, so the button must lead to one. Its place is read anew
    /// for each tap, as it may move meanwhile.
    /// </summary>
    void TapUntilRewarded(View button)
    {
        SlowLink.Lay(new(1500, 1500));
        while (!game.IsOpen(UIFormId.MallArticleForm))
        {
            Press(button.Node.ScreenRect.Center);
            game.Wait(0.35);
        }
    }
}
