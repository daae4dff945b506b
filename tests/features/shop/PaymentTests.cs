/*
 * Follows an order from its request through the report of payment to the goods, and checks that it
 * pays once although steps are repeated, lost or cut off. In a game from Game.LoggedIn the order
 * goes on to the platform, which pays by itself unless HeldPayments has taken its place. With
 * Game.Connected the order stops at the client, so the test reports the status through
 * MallDao.ToPayStatus. The local Order only asks for an order and gives its id.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Purchases for real money, from the tap to the goods.</summary>
public sealed class PaymentTests
{
    /// <summary>60 diamonds for 6 yuan, and as many again the first time.</summary>
    const int Handful = 40206001;

    /// <summary>The diamonds in the gift for a role's first payment.</summary>
    const int Thanks = 60;

    /// <summary>
    /// Goods with a limit of one: as soon as one order is paid, another can no longer be.
    /// </summary>
    const int SoldOnce = 40204011;

    /// <summary>The gold of a boss, for 25 diamonds.</summary>
    const int BossGold = 40201165, Price = 25;

    static MallDao Mall => MallDao.Instance;

    [Fact]
    public void Diamonds_arrive_with_their_popup_and_only_the_first_purchase_brings_more()
    {
        using var game = Game.LoggedIn();
        var before = ArticleDao.Instance.Diamond;

        Mall.BuyChargeGoods(Handful);
        // The second tap falls while the first order is under way and buys nothing. One purchase
        // gives 60 + 60 and the gift of 60; the later one adds 60, and the two come to 12 yuan.
        Mall.BuyChargeGoods(Handful);
        var popup = game.Form(UIFormId.MallArticleForm);
        Assert.Equal("60", popup.Text("Root/Scroll View/Viewport/Content/0/UIGoodsItem/Number"));
        Assert.Equal(before + 120 + Thanks, ArticleDao.Instance.Diamond);

        Mall.BuyChargeGoods(Handful);
        game.Wait(0.5);
        Assert.Equal(before + 180 + Thanks, ArticleDao.Instance.Diamond);
        Assert.Equal(12, game.Lifetime(TaskEvent.YuanPaid));
    }

    [Fact]
    public async Task Diamonds_are_there_once_when_the_program_ends_right_after_the_payment()
    {
        using var game = Game.Connected();
        // The tuple is evaluated from left to right, so the diamonds are read before the order is
        // made.
        var (before, order) = (ArticleDao.Instance.Diamond, Order(game, Handful));

        MallDao.ToPayStatus(order, MallDao.PaySucceeded);
        game.Quit();
        game.Server.Restart();

        using var client = await ProtocolClient.Entered(game.Server.Address, "tester");
        // The order is reported as paid once more and then also carried by a new request. Neither
        // may add to the 180 diamonds of the first report.
        await client.Ask(Command_MallToPayStatus, new NetKeyValue<string, int>(order, MallDao.PaySucceeded));
        await client.Ask(Command_BuyCharge, new MallSendData(Handful, mOrderId: order));
        var held = (await client.Ask(Command_AllData)).Read<AllData>().mGoodsData!.mGoodsItemDatas!;
        Assert.Equal(before + 120 + Thanks, held.Single(article => article.mID == (int)ArticleType.Diamond).mNum);
    }

    [Theory]
    [InlineData(true, true, 0)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 0)]
    [InlineData(false, false, 1)]
    public void Gold_that_has_not_arrived_comes_once_in_the_next_session(bool isBought, bool arrives, int repayments)
    {
        using var game = Game.LoggedIn();
        game.GiveDiamonds(Price);

        // Gold comes either from a purchase or straight from the server, as both have to survive a
        // lost session.
        if (isBought) Mall.BuyMallGoods(GoodsSource.GiftPage, BossGold, Price, 1);
        else game.Server.For(game.Role, player => Rewards.Give(player, """[{"gid":4,"nums":1}]"""));
        // Without this the session ends before the delivery has reached the client, and the next
        // one has to bring it again.
        if (arrives) game.Settle();

        // The two calls run in order: the first session may repay, the one after it must not.
        Assert.Equal((repayments, 0), (DeliveriesOfNextSession(), DeliveriesOfNextSession()));

        int DeliveriesOfNextSession()
        {
            game.Relogin();
            var gold = UserDao.Instance.Money;
            game.Received.Clear();
            game.Skip(TimeSpan.Zero);
            game.Skip(TimeSpan.Zero);
            // A delivery counts only if the gold has risen as well, so a popup that brings nothing
            // is not taken for a repayment.
            return game.Received.Count(reply => reply.Command == Command_RspRewardMall && UserDao.Instance.Money > gold);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Gold_that_has_died_with_the_link_comes_once_over_the_next(bool isBought)
    {
        using var game = Game.LoggedIn();
        game.GiveDiamonds(2 * Price);
        Deliver();
        game.Settle();
        // The first delivery serves as the measure. The check for twice this sum holds only
        // because the role starts without gold.
        var worth = UserDao.Instance.Money;

        Deliver();
        Game.LoseAnswers();
        game.Until(() => SocketManager.Instance.IsConnceted);
        // Leaves time after the new link for a second copy to arrive, which would make the sum too
        // large.
        game.Wait(2);

        // The second part rules out that 0 is compared with 0.
        Assert.Equal((worth * 2, true), (UserDao.Instance.Money, worth > BigNum.zero));

        void Deliver()
        {
            if (isBought) Mall.BuyMallGoods(GoodsSource.GiftPage, BossGold, Price, 1);
            else game.Server.For(game.Role, player => Rewards.Give(player, """[{"gid":4,"nums":1}]"""));
        }
    }

    [Fact]
    public void Without_free_purchases_nothing_is_ordered_or_paid_and_the_player_is_told()
    {
        using var game = Game.LoggedIn();
        var till = new HeldPayments();
        // This order is made while purchases are still free, so that its later report meets the
        // closed shop too.
        var (before, earlier) = (ArticleDao.Instance.Diamond, Order(game, Handful));
        game.Server.Order("""{ "FreePurchases": false }""");

        Mall.BuyChargeGoods(Handful);
        MallDao.ToPayStatus(earlier, MallDao.PaySucceeded);
        game.Wait(0.5);

        // One tip answers the new order and one the report for the earlier order.
        Assert.Equal(Enumerable.Repeat("本服务器没有开放充值，没有扣除任何费用。", 2), game.Tips);
        // The one order in the till is the earlier one; the refused purchase did not get as far as
        // the platform.
        Assert.Equal((before, 1), (ArticleDao.Instance.Diamond, till.Orders.Count));
    }

    /// <summary>
    /// The cases show the rule for a status: 1 pays, 12 leaves the order open for a later 1, and
    /// after 4 a 1 comes too late. Without a report nothing is paid, though the request below names
    /// the order. A paid order gives 120 + 60 = 180 diamonds, also when it is reported twice.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 0)]
    [InlineData(new[] { 12 }, 0)]
    [InlineData(new[] { 12, 1 }, 120 + Thanks)]
    [InlineData(new[] { 1, 1 }, 120 + Thanks)]
    [InlineData(new[] { 4, 1 }, 0)]
    public void An_order_pays_once_and_only_while_it_is_open(int[] reports, int diamonds)
    {
        using var game = Game.Connected();
        var (before, order) = (ArticleDao.Instance.Diamond, Order(game, Handful));

        foreach (var status in reports) MallDao.ToPayStatus(order, status);
        game.Ask(Command_BuyCharge, new MallSendData(Handful, mOrderId: order));
        game.Settle();

        Assert.Equal(before + diamonds, ArticleDao.Instance.Diamond);
    }

    [Fact]
    public async Task An_order_is_paid_neither_by_another_role_nor_beyond_the_limit()
    {
        using var game = Game.Connected();
        // Both orders are granted because neither is paid yet; the limit has to be checked again
        // at payment.
        var (first, second) = (Order(game, SoldOnce), Order(game, SoldOnce));
        using var stranger = await ProtocolClient.Entered(game.Server.Address);

        Assert.Equal(40203, (await stranger.Ask(Command_MallToPayStatus, Paid(first))).Error);
        // The stranger's failed attempt must leave the order open for its owner.
        Assert.Equal(0, game.Ask(Command_MallToPayStatus, Paid(first)).Error);
        Assert.Equal(40201, game.Ask(Command_MallToPayStatus, Paid(second)).Error);

        static NetKeyValue<string, int> Paid(string order) => new(order, MallDao.PaySucceeded);
    }

    [Fact]
    public void The_payment_is_told_the_price_in_hundredths_and_who_pays()
    {
        using var game = Game.LoggedIn();
        var till = new HeldPayments();

        var order = Order(game, Handful);

        var told = Assert.Single(till.Orders);
        // 6 yuan are told as 600.
        Assert.Equal((order, 600, $"{game.Role}"), (told.CpOrderId, told.Amount, told.RoleId));
        Assert.Equal(("40206001", "40206"), (told.ProductId, told.Ext));
    }

    [Fact]
    public void Pending_orders_go_with_later_requests_one_each_and_stay_with_their_player()
    {
        using var game = Game.LoggedIn();
        // With payments unanswered, the order ids in the requests come only from the reports made
        // below.
        _ = new HeldPayments();

        // The first becomes pending while a request that carries none is under way.
        Mall.BuyChargeGoods(Handful);
        // A repeated id and an empty one are not queued, which leaves A and then B.
        foreach (var order in (string[])["A", "A", "", "B"]) MallDao.ToPayStatus(order, MallDao.PayPending);
        Assert.Equal("A", NextCarried());

        // B is still waiting at this point, but it belongs to the account before, so the second
        // one carries nothing.
        BeAccount("second");
        Assert.Equal("", NextCarried());

        BeAccount("default");
        Assert.Equal(("B", ""), (NextCarried(), NextCarried()));

        string? NextCarried()
        {
            game.Wait(1);
            // Reads the id from the last purchase request that the client has sent; an empty one
            // means that no order was waiting.
            Mall.BuyChargeGoods(Handful);
            game.Settle();
            return ((MallSendData)game.Sent.Last(request => request.Command == Command_BuyCharge).RequestData!).mOrderId;
        }

        void BeAccount(string name)
        {
            GameEntry.GmConfig.Account = name;
            game.Relogin();
        }
    }

    static string Order(Game game, int goodsId) => game.Ask(Command_BuyCharge, new MallSendData(goodsId)).Read<MallRspOrderId>().mOrderId!;

    /// <summary>Takes the desktop's place, and never answers a payment.</summary>
    sealed class HeldPayments : DesktopPlatform
    {
        /// <summary>
        /// Creating the object is enough to put it in place. It wraps the platform in use, so the
        /// game has to exist before.
        /// </summary>
        public HeldPayments() : base(GameEntry.Platform) => GameEntry.Platform.Platform = this;

        public List<PayInfo> Orders { get; } = [];

        /// <summary>
        /// Keeps what the game hands over and reports no status, so the order stays open until a
        /// test reports one.
        /// </summary>
        public override void ToPay(int payId, string payData) => Orders.Add(System.Text.Json.JsonSerializer.Deserialize<PayInfo>(payData)!);
    }
}
