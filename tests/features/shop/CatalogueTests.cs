/*
 * Sends purchases and free claims to the server and compares its error codes, the diamonds and the
 * stones. Some go out as raw commands, which can carry wishes the client's own screens would not
 * make, others through MallDao. HalfPriceStall is registered as a server feature and offers goods
 * of its own by answering GoodsAsked. After a MallDao call the test has to Settle before it reads
 * the results, whereas Ask returns the answer itself.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Goods for diamonds and for nothing: the server alone decides on price and limit.</summary>
public sealed class CatalogueTests : IDisposable
{
    const int TutorialGift = 1003, FreeDaily = 40201011, ForYuan = 40201033, ThriceFor90 = 40201053, Stone = 10013, WheelTicket = 12903;

    readonly Game game = Game.Connected(new() { ServerFeatures = [typeof(HalfPriceStall)] });

    public void Dispose() => game.Dispose();

    [Fact]
    public void Wishes_that_the_server_has_not_offered_are_refused_and_cost_nothing()
    {
        // With 1000 more diamonds, a shortage is not what refuses the ordinary cases. The stall's
        // goods are asked for int.MaxValue times: at 12 each, a 32-bit product would wrap to -12
        // and seem affordable, so the expected shortage needs a wider or checked sum.
        game.OnServer(player => Inventory.Give(player, ArticleType.Diamond, 1000));
        var before = Diamonds;
        (string Command, object Wish, int Error)[] cases =
        [
            (Command_BuyMall, new MallSendData(ThriceFor90, 0, GoodsSource.GiftPage), ErrorCode.BadCount),
            (Command_BuyMall, new MallSendData(ThriceFor90, -1, GoodsSource.GiftPage), ErrorCode.BadCount),
            (Command_BuyMall, new MallSendData(ThriceFor90, 4, GoodsSource.GiftPage), 40201),
            (Command_BuyMall, new MallSendData(ForYuan, 1, GoodsSource.GiftPage), 40202),
            (Command_BuyMall, new MallSendData(HalfPriceStall.Id, int.MaxValue, GoodsSource.PushedPack), ErrorCode.NotEnoughDiamonds),
            (Command_RewardMall, new MallSendData(ThriceFor90, 1, GoodsSource.GiftPage), 40202),
            (Command_RewardMall, new MallSendData(FreeDaily, 2, GoodsSource.GiftPage), ErrorCode.BadCount),
            (Command_RewardMall, new MallSendData(FreeDaily, 1, GoodsSource.Drop), 40202),
            (Command_RewardMall, new MallSendData(TutorialGift, 1, GoodsSource.GiftPage), 40202),
            (Command_RewardMall, new MallSendData((int)ArticleType.Diamond, 1, GoodsSource.Drop), 40202),
            (Command_BuyCharge, new MallSendData(ThriceFor90), 40202),
            (Command_MallBuyArticle, new IntKeyIntValue(Stone, -5), ErrorCode.BadCount),
            (Command_MallBuyArticle, new IntKeyIntValue(-1, 1), 40202),
            (Command_MallBuyArticle, new IntKeyIntValue((int)ArticleType.DragonTowerPower, 1), 40202),
            (Command_MallBuyArticle, new IntKeyIntValue((int)ArticleType.WorldBossPower, 1), 40202),
            (Command_MallBuyArticle, new IntKeyIntValue((int)CentreGame.All[0].Ticket, 1), 40202),
            (Command_MallBuyArticle, new IntKeyIntValue(WheelTicket, 1), 40202),
        ];

        Assert.Equal(cases.Select(test => test.Error), cases.Select(test => game.Ask(test.Command, test.Wish).Error));
        Assert.Equal(before, Diamonds);
    }

    /// <summary>
    /// The client claims a cost of 1, but the server charges its own: 25 at 50 percent is 12.5,
    /// rounded down to 12, so three cost 36 and bring six stones.
    /// </summary>
    [Fact]
    public void A_feature_sells_its_own_goods_at_the_servers_price_whatever_the_client_thinks()
    {
        var (diamonds, stones) = (Diamonds, ArticleDao.Instance.GetArticleCount(Stone));

        Assert.True(MallDao.Instance.BuyMallGoods(GoodsSource.PushedPack, HalfPriceStall.Id, cost: 1, num: 3));
        game.Settle();

        Assert.Equal((diamonds - 3 * 12, stones + 3 * 2), (Diamonds, ArticleDao.Instance.GetArticleCount(Stone)));
    }

    [Fact]
    public void An_article_costs_its_single_price()
    {
        var (diamonds, stones) = (Diamonds, ArticleDao.Instance.GetArticleCount(Stone));
        // ReqBuyArticle is given the price for all four together, not for one.
        var price = 4 * ArticleDao.Instance.GetArticleInfo(Stone)!.DiamondCost;

        MallDao.Instance.ReqBuyArticle(Stone, price, num: 4);
        game.Settle();

        Assert.Equal((diamonds - price, stones + 4), (Diamonds, ArticleDao.Instance.GetArticleCount(Stone)));
    }

    // The clock starts on Monday, the 7th of January.
    [Theory]
    [InlineData(FreeDaily, GoodsSource.GiftPage, 0, true)]
    [InlineData(40202011, GoodsSource.GiftPage, 6, true)]
    [InlineData(40203011, GoodsSource.GiftPage, 24, true)]
    [InlineData(TutorialGift, GoodsSource.Drop, 400, false)]
    public void Free_goods_are_had_once_in_their_period(int id, int source, int daysLeft, bool returns)
    {
        // The days add up, since each call moves the clock on before it asks. From Monday the 7th,
        // 6 days lead to Sunday, still the same week, and one more to the next. For the monthly
        // goods 24 days lead to the 31st and one more to the 1st of February. The tutorial gift
        // stays refused even after 401 days.
        Assert.Equal([true, false, returns], new[] { 0, daysLeft, 1 }.Select(IsGivenAfter));

        bool IsGivenAfter(int days)
        {
            game.Device.Sleep(TimeSpan.FromDays(days));
            return game.Ask(Command_RewardMall, new MallSendData(id, 1, source)).Error == 0;
        }
    }

    /// <summary>
    /// The page is requested after the purchase, so two of the three allowed are gone and its limit
    /// reads 1.
    /// </summary>
    [Fact]
    public void A_page_arrives_cheapest_first_with_what_is_left_of_each_limit()
    {
        MallDao.Instance.BuyMallGoods(GoodsSource.GiftPage, ThriceFor90, cost: 180, num: 2);
        MallDao.Instance.RequestGiftPrizes(40201);
        game.Settle();

        var goods = MallDao.Instance.GetGiftPrizesDataByType(40201)!.mValue;
        Assert.Equal(goods.Select(item => item.Price).Order(), goods.Select(item => item.Price));
        Assert.Equal(1, goods.Single(item => item.mId == ThriceFor90).mLimit);
    }

    /// <summary>
    /// Goods that exist solely through this handler. It must return on other ids without touching
    /// the question, as it is asked about the rest of the catalogue as well.
    /// </summary>
    static class HalfPriceStall
    {
        public const int Id = 7;

        [On]
        static void Offer(Player _, GoodsAsked asked)
        {
            if (asked.Id != Id) return;
            asked.Goods = new() { mId = Id, mCostType = PrizesData.Diamonds, mPrice = 25, mDiscount = 50, mPrizes = [new(0, Stone, 2)] };
        }
    }
}
