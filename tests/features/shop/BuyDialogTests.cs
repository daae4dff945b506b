/*
 * Drives the dialogs in which a player picks a count, takes an offer or answers a question, and
 * watches their callbacks. Each test opens a form through UiManager or the game, taps its buttons
 * by node path and checks how often, or with what count, the callback ran. xUnit creates the class
 * anew for each test, so each has its own logged-in game, which Dispose ends.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class BuyDialogTests : IDisposable
{
    const int Stone = 10013, Supplies = 1014;

    readonly Game game = Game.LoggedIn();

    static UiManager UI => UiManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// With 250 diamonds at 2 each, 500 becomes 125. A limit of 0 sets no limit, while 10 cuts 11
    /// down to 10. Zero, an empty field and a price beyond the balance all give 1. Free goods
    /// cannot be bounded by diamonds: without a limit they give 1, with a limit of 9 they give 9.
    /// </summary>
    [Fact]
    public void The_count_stays_between_one_and_what_can_be_had()
    {
        ArticleDao.Instance.GetArticleItemDataByID(ArticleType.Diamond)!.mNum = 250;
        (int Price, int Limit, string Typed, int Count)[] cases =
            [(2, 0, "500", 125), (1, 10, "11", 10), (2, 0, "0", 1), (2, 0, "", 1), (300, 0, "5", 1), (0, 0, "7", 1), (0, 9, "70", 9)];

        Assert.All(cases, test =>
        {
            var bought = 0;
            UI.ShowBuyGoodsForm(new(Stone, Stone, 1) { Price = test.Price }, count => bought = count, test.Limit);
            var form = game.Form(UIFormId.BuyGoodsForm);
            form.Node.Find<InputField>("Main/Count/InputField").Value = test.Typed;
            Assert.Equal($"{test.Count * test.Price}", form.Text("Main/Total/Text"));
            form.Tap("Main/Buy");
            Assert.Equal(test.Count, bought);
        });
    }

    [Fact]
    public void An_offer_is_bought_only_while_purchases_are_left_and_its_advert_buys_nothing()
    {
        var bought = 0;
        var offer = new BuyData("", Stone, cost: 10, canBuyCount: 0, canBuyMax: 5, () => bought++);
        var form = game.Open(UIFormId.BuyForm, offer).Tap("Main/Buttons/Buy");
        Assert.Equal((0, "体力买断货了,明天再来吧", false), (bought, game.Tips.Single(), form.Shows("Main/Buttons/Ad")));

        // Changes the offer while its form is still open after the refusal; the next tap has to go
        // by the new count, run the callback and close the form.
        offer.canBuyCount = 1;
        form.Tap("Main/Buttons/Buy");
        Assert.Equal((1, false), (bought, game.IsOpen(UIFormId.BuyForm)));

        offer.SetData("", Stone, 60, (int)ArticleType.Diamond, 10, Supplies, 1, 5, () => bought++);
        game.Open(UIFormId.BuyForm, offer).Tap("Main/Buttons/Ad");
        game.Until(() => AdDao.Instance.GetLeftCount(Supplies) == 4);
        // The advert has used one of its five views, yet the callback for a purchase has not run
        // again.
        Assert.Equal(1, bought);
    }

    /// <summary>
    /// The count of confirmations runs on through the answers, so both cancels must leave it at 1
    /// and the last confirm raises it to 2. The two-button questions come after the single ones to
    /// show that a button hidden before is back.
    /// </summary>
    [Fact]
    public void Both_buttons_of_a_question_can_be_reached_after_one_stood_alone()
    {
        var confirmed = 0;
        (int Type, string Button, int Confirmed)[] answers =
        [
            (PaymentFormData.ConfirmOnly, "ConfirmBtn", 1), (PaymentFormData.CancelOnly, "CancelBtn", 1),
            (PaymentFormData.BothButtons, "CancelBtn", 1), (PaymentFormData.BothButtons, "ConfirmBtn", 2),
        ];

        Assert.All(answers, answer =>
        {
            UI.ShowPaymentForm(new("开通", "确定吗？", () => confirmed++, answer.Type));
            game.Form(UIFormId.PaymentForm).Tap($"ContentNode/ButtonNode/{answer.Button}");
            Assert.Equal((answer.Confirmed, false), (confirmed, game.IsOpen(UIFormId.PaymentForm)));
        });
    }
}
