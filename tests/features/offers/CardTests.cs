/*
 * Covers the privilege cards: what each one grants, how long it lasts, the free trial, the daily
 * payment and the forms that announce them. Paid cards are bought with PayFor, the trial through
 * its form, and then the clock is moved on to the edge of their term. Results are read on the
 * client and, for adverts and held cards, also from the server, since both sides keep the
 * privileges.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class CardTests
{
    /// <summary>The order id of a card is its own plus this.</summary>
    const int Orders = 40101000;

    const string Rows = "ContentNode/Scroll View/Viewport/Content", Buttons = "ContentNode1/CurrAward";

    static VIPCardDao Cards => VIPCardDao.Instance;

    /// <summary>
    /// Sums just the attack bonuses that come from cards. With no such entry the result is 0, which
    /// is how the tests see that a card has ended.
    /// </summary>
    static double Attack => TempPropertyDao.Instance.GetAllSystemProperty((int)EnumPropertyType.AllAttack)
        .GetValueOrDefault(HaveTempPropertySystemType.VipCard)?.Sum(bonus => BigNum.Parse(bonus.Value)) ?? 0;

    [Theory]
    [InlineData(2, 2, 0, 0, false, false)]
    [InlineData(3, 3, 1, 0, false, false)]
    [InlineData(4, 2, 1, 1, false, true)]
    [InlineData(5, 0, 0, 0, true, false)]
    [InlineData(6, 0, 0, 0, true, true)]
    public void A_card_grants_what_it_names_for_thirty_days_or_for_ever(
        int card, int attack, int skills, int charging, bool skipsAdverts, bool lasts)
    {
        using var game = Game.Connected();
        // The advert privilege stands twice because the client's flag and the server's answer are
        // checked separately. The last value is whether the server holds the card.
        var granted = (attack, skills, charging, skipsAdverts, skipsAdverts, true);
        game.PayFor(Orders + card);
        // One minute before the thirty days are over everything must still be granted; the next
        // minute ends it.
        game.Skip(TimeSpan.FromDays(30) - TimeSpan.FromMinutes(1));
        Assert.Equal(granted, Privileges());

        game.Skip(TimeSpan.FromMinutes(1));
        game.Wait(5);
        // For a card that ends, default is a tuple of zeros and false, so every privilege must be
        // gone.
        Assert.Equal(lasts ? granted : default, Privileges());
        Assert.False(Cards.StartRefresh(card));

        (int, int, int, bool, bool, bool) Privileges() => (
            (int)Attack,
            UserDao.Instance.GetGameData(EnumGameData.HeroAutoUseSkill),
            UserDao.Instance.GetGameData(EnumGameData.HeroAutoClickCritical),
            Cards.HaveAdCard(),
            game.Ask(Command_AdEnd, new IntKeyIntValue(1014, 0)).Error == 0,
            game.Server.For(game.Role, player =>
            {
                var asked = new CardsAsked();
                player.Raise(asked);
                return asked.Held.Contains((VIPCardType)card);
            }));
    }

    [Fact]
    public void The_trial_is_had_once_and_says_what_it_brought_when_it_ends()
    {
        using var game = Game.LoggedIn();
        game.SaveLevel(18);
        // The free request is refused for card 4, which has to be paid for.
        Assert.Equal(40202, game.Ask(Command_BuyVip, new NetIntValue(4)).Error);
        game.OnServer(RedDots.Refresh);
        Assert.Equal(1, Dot());
        var form = game.Open(UIFormId.VIPCardForm).Tap($"{Rows}/0/{Buttons}/PaymentBtn");
        Assert.Equal(0, Dot());
        game.Wait(1);
        Assert.Equal((2, false), (Attack, form.Shows($"{Rows}/0/{Buttons}/PaymentBtn")));
        // The trial lasts fifteen minutes. The text is matched up to the tens of seconds, as a few
        // seconds have already passed.
        Assert.StartsWith("14：5", form.Text($"{Rows}/0/CountDownTime/CountTime"));
        form.Tap("ContentNode/CloseBtn");

        game.Skip(TimeSpan.FromMinutes(15));
        game.Until(() => UiManager.Instance.HaveCorrespondingForm(UIFormId.VIPCardTipForm), seconds: 6);
        game.Settle();

        Assert.Equal((0, 40102), (Attack, game.Ask(Command_BuyVip, new NetIntValue(1)).Error));
        // The used trial drops out of its group, which leaves the other three cards.
        Assert.Equal([2, 3, 4], Cards.GetVIPCardContentAllData(1));

        static int Dot() => RedDotDao.Instance.RedDotCount(VIPCardContentData.EntranceRedDot);
    }

    [Fact]
    public void A_grade_pops_up_behind_the_rewards_and_the_end_of_the_trial_waits_for_the_page_that_it_leads_to()
    {
        using var game = Game.LoggedIn(new() { PopUps = true });
        // Login may open several forms one after another, so it closes them until none has
        // appeared for a second. A leftover would hold back the ones tested below.
        while (game.Within(1, () => UiManager.Instance.IsShowingAutoForm))
        {
            game.Settle();
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
        }

        VIPCardForm.BuyFreeCard();
        game.PayFor(ThirtyYuan);
        game.Form(UIFormId.MallArticleForm);
        // The reward form has to be dismissed first; the notice of the new grade waits behind it.
        Assert.False(game.IsOpen(UIFormId.VIPTipForm));
        game.DismissRewards();
        game.Form(UIFormId.VIPTipForm).Tap("VIPInfoNode/Button_GoVIP");

        game.Skip(TimeSpan.FromMinutes(15));
        // The trial has ended, but its notice stays away while the VIP page is open and comes when
        // that page is closed.
        Assert.False(game.Within(6, () => game.IsOpen(UIFormId.VIPCardTipForm)));
        game.Close(UIFormId.VIPForm);
        game.Form(UIFormId.VIPCardTipForm).Tap("ContentNode/Content/Button");
        game.Form(UIFormId.VIPCardForm);
    }

    [Fact]
    public void A_bought_card_stops_offering_itself_at_once_and_pays_daily_from_the_next_day_on()
    {
        using var game = Game.LoggedIn();
        var row = game.Open(UIFormId.VIPCardForm)[$"{Rows}/1/{Buttons}"];
        Assert.Equal(40103, Claim());

        row.Tap("PaymentBtn");
        game.DismissRewards();
        game.Form(UIFormId.VipCardAniForm);
        game.Close(UIFormId.VipCardAniForm);
        // The day of purchase counts as claimed, so a request on that day gets AlreadyClaimed and
        // no longer 40103, the refusal without a card.
        Assert.Equal((false, "今日已领取", ErrorCode.AlreadyClaimed), (row.Shows("PaymentBtn"), row.Text("GetFinish/Text"), Claim()));

        game.PassDays(1);
        // The red dot is counted before the tap, to show that it is 1 while the award waits and 0
        // afterwards.
        var (diamonds, dots) = (Diamonds, RedDotDao.Instance.RedDotCount(40100));
        row.Tap("GetAwardBtn");
        Assert.Equal((diamonds + 60, 1, 0), (Diamonds, dots, RedDotDao.Instance.RedDotCount(40100)));
        Assert.Equal(ErrorCode.AlreadyClaimed, Claim());

        int Claim() => game.Ask(Command_GetVipEveryDayAward, new NetIntValue(2)).Error;
    }

    [Fact]
    public void Bonuses_of_two_cards_add_up_and_a_list_redraws_only_its_own_group()
    {
        using var game = Game.LoggedIn();
        var form = game.Open(UIFormId.VIPCardForm);
        game.PayFor(Orders + 2);
        game.PayFor(Orders + 3);

        game.Ask(Command_RefreshVIPCardData, new NetIntValue(2));
        game.Settle();

        // Cards 2 and 3 give 2 and 3 attack, together 5. The request named group 2, so the first
        // row must still carry the trial card's title.
        Assert.Equal((5, "体验卡"), (Attack, form.Text($"{Rows}/0/ContentNode1/Bg/TitleName")));
    }
}
