/*
 * Buys the goods of the shop's tables from a test server and compares what arrives, what is
 * charged and when a limit begins anew. The constructor readies a player with diamonds, member
 * points and a first payment already made, and xUnit runs it again for each test. PushedOffers,
 * MallPacks, MemberPacks and CardOffers bring four kinds of goods into one Offer record, whose
 * Order delegate knows how its kind is bought. BuyUp then buys through Buy as often as is allowed
 * and expects the next order to be refused.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Every offer of the tables, bought as the client is shown it.</summary>
public sealed class OfferWalkTests : IDisposable
{
    /// <summary>
    /// Days since the start, compared with the days walked so far. The Monday after the start is
    /// day 7. Once is larger than any day the walk reaches, so such an offer stays sold out.
    /// </summary>
    const int Once = int.MaxValue, Daily = 1, Weekly = 7, Monthly = 25, AfterThirtyDays = 30;

    readonly Game game = Game.Connected();

    public OfferWalkTests()
    {
        game.GiveDiamonds(10_000_000);
        game.OnServer(player => Membership.AddPoints(player, int.MaxValue));

        // The first payment brings a gift of its own.
        game.PayFor(SixYuan);
    }

    public void Dispose() => game.Dispose();

    // The clock starts on Monday, the 7th of January: the 1st of February is 25 days on.
    [Fact]
    [Trait("kind", "slow")]
    public void Every_offer_delivers_and_charges_what_it_shows_and_keeps_its_limit_through_day_week_and_month()
    {
        // The packs have to be offered on the server first, because PushedOffers reads them from
        // the client's own list.
        game.OnServer(player =>
        {
            foreach (var row in Rows<GMPurchasePushGiftbagInfo>()) PushedPacks.Offer(player, row);
        });
        // The spread runs the lazy queries here, so the walk keeps the prices and limits of the
        // first day.
        Offer[] offers = [.. PushedOffers(), .. MallPacks(), .. MemberPacks(), .. CardOffers()];
        // Guards against offers that drop out of a page unnoticed. The four mall pages hold one
        // pack fewer than their table has rows, and the 5 are the cards.
        Assert.Equal(Rows<GMPurchasePushGiftbagInfo>().Count + Rows<GMPurchaseGiftbagInfo>().Count - 1 + Rows<GMVipStoreInfo>().Count + 5,
            offers.Length);
        foreach (var offer in offers) BuyUp(offer, offer.Limit);

        // The steps add up to days 1, 7 and 25. On day 7, for example, daily and weekly offers
        // sell up to their limit again, while a monthly one gets 0 purchases and BuyUp only checks
        // that it is refused.
        foreach (var (days, renewed) in new[] { (1, Daily), (6, Weekly), (18, Monthly) })
        {
            game.Skip(TimeSpan.FromDays(days));
            foreach (var offer in offers) BuyUp(offer, offer.ReturnsAfter <= renewed ? offer.Limit : 0);
        }

        // Day 31 lies past the thirty days of the cards bought at the start.
        game.PassDays(6);
        foreach (var card in CardOffers()) BuyUp(card, card.ReturnsAfter == AfterThirtyDays ? 1 : 0);
    }

    [Fact]
    public void Every_diamond_pack_adds_its_bonus_once_and_has_no_limit()
    {
        // The constructor has already used up the first purchase of SixYuan.
        foreach (var row in Rows<GMPurchaseDiamondInfo>().Where(row => row.Id != SixYuan))
        {
            var own = Tool.GetRewards(row.Reward);
            var offer = new Offer(row.Id, own, PrizesData.RealMoney, (int)row.Price, 0, Once, () => game.PayFor(row.Id));
            // The bonus goes last, because Buy compares the goods in their order.
            Buy(offer with { Goods = [.. own, new(0, (int)ArticleType.Diamond, row.FirstReward)] });
            Buy(offer);
        }
    }

    [Fact]
    [Trait("kind", "slow")]
    public void Every_offer_of_the_shelf_comes_up_and_sells_once_a_day_at_four_fifths_of_its_single_prices()
    {
        var unseen = Rows<GMDiamondAllProps>().Select(row => 40205000 + row.Id).ToHashSet();
        // The walk goes on until each row has been on the shelf; the 1000 days end it if some row
        // does not come up.
        for (var day = 0; day < 1000 && unseen.Count > 0; day++, game.PassDays(1))
        {
            var shelf = Page(GiftPrizesData.BoxPage);
            Assert.Equal(6, shelf.DistinctBy(goods => goods.mId).Count(goods => goods.mLimit == 1));
            // Remove gives true only the first time, so goods that return on a later day are not
            // bought again.
            foreach (var goods in shelf.Where(goods => unseen.Remove(goods.mId)))
            {
                // Three pieces of gid 6, for example, are worth 300 and must cost 240. Decimal
                // keeps 0.8 exact until the cast cuts off the fraction.
                Assert.Equal((int)(goods.mPrizes.Sum(Worth) * 4 / 5), goods.Price);
                BuyUp(OfMall(goods, Daily), 1);
            }
            // What is still unseen is not on today's shelf, so an order by its id has to fail.
            if (unseen.Count > 0) BuyUp(OfMall(new() { mId = unseen.First(), mCostType = PrizesData.Diamonds }, Daily), 0);
        }
        Assert.Empty(unseen);

        static decimal Worth(RewardData prize) =>
            prize.nums * (prize.gid == 4 ? 0.8m : prize.gid == 6 ? 100 : ArticleDao.Instance.GetArticleInfo(prize.gid)!.DiamondCost);
    }

    static IReadOnlyList<T> Rows<T>() where T : HotfixDataTable, new() => HotfixGameEntry.DataTable.All<T>();

    List<PrizesData> Page(int type) => game.Ask(Command_RequsetGiftPrizes, new MallSendData(mType: type)).Read<GiftPrizesData>().mValue;

    /// <summary>
    /// The position in the array picks the page: 40201 is daily, 40202 weekly, 40203 monthly and
    /// 40204 sold once.
    /// </summary>
    IEnumerable<Offer> MallPacks() =>
        new[] { Daily, Weekly, Monthly, Once }.SelectMany((period, page) => Page(40201 + page).Select(goods => OfMall(goods, period)));

    Offer OfMall(PrizesData goods, int period) =>
        new(goods.mId, goods.mPrizes, goods.mCostType, goods.Price, goods.mLimit, period, () => Order(goods.mId, goods.mCostType));

    IEnumerable<Offer> PushedOffers() =>
        from pack in PushGiftbagDao.Instance.PushGiftbagData.mGiftbagInfos
        let cost = pack.mCurrencyType == 0 ? PrizesData.RealMoney : PrizesData.Diamonds
        select new Offer(pack.mId, Tool.GetRewards(pack.mReward), cost, pack.mPrice, pack.mLimitBuy, Once, () => Order(pack.mId, cost));

    IEnumerable<Offer> MemberPacks() =>
        from pack in VipDao.Instance.VipData!.mVipGiftBagDataList
        let row = VipDao.Instance.GetVIPGiftBagInfo(pack.mId)!
        select new Offer(pack.mId, Tool.GetRewards(row.EveryDayGift),
            row.CostType == 3 ? PrizesData.RealMoney : PrizesData.Diamonds, row.Cost,
            row.Limit, row.LimitType == 1 ? Daily : Weekly,
            () => row.CostType == 3 ? game.PayFor(pack.mBuyId) : game.Ask(Command_VipBuyGiftBag, new NetIntValue(pack.mId)).Error);

    /// <summary>
    /// Of the cards with ids 2 to 6, 4 and 6 do not come back after thirty days.
    /// </summary>
    IEnumerable<Offer> CardOffers() =>
        from id in Enumerable.Range(2, 5)
        let card = VIPCardDao.Instance.GetVIPCardContentData(id)!
        select new Offer(id, Tool.GetRewards(card.mCurrDayAward), PrizesData.RealMoney, (int)card.mPrice, 1,
            id is 4 or 6 ? Once : AfterThirtyDays, () => game.PayFor(card.mBuyId));

    int Order(int id, int costType) => costType == PrizesData.RealMoney
        ? game.PayFor(id)
        : game.Ask(costType == PrizesData.Free ? Command_RewardMall : Command_BuyMall, new MallSendData(id, 1, GoodsSource.GiftPage)).Error;

    void BuyUp(Offer offer, int times)
    {
        for (var time = 0; time < times; time++) Buy(offer);
        Assert.True(offer.Order() > 0, $"{offer.Id} was sold more than {times} times");
    }

    void Buy(Offer offer)
    {
        // Both totals are read and the old replies dropped before the order, so that the checks
        // see this purchase alone.
        var (diamonds, yuan) = (Diamonds, YuanPaid());
        game.Received.Clear();

        Assert.True(offer.Order() == 0, $"{offer.Id} was refused");

        var delivered = game.Received.Where(reply => reply.Command == Command_RspRewardMall)
            .SelectMany(reply => reply.Read<MallRspOrderData>().Items);
        // Diamonds among the goods hide a part of the charge and are added back. With 1000 held, a
        // pack for 300 that contains 50 leaves 750, and 1000 + 50 - 750 gives the 300 again.
        var gained = offer.Goods.Where(goods => goods.gid == (int)ArticleType.Diamond).Sum(goods => goods.nums);
        Assert.Equal(offer.Goods.Select(Amount), delivered.Select(goods => (goods.mGoodsId, goods.Amount.Show())));
        // The id stands on both sides only so that a failure names the offer.
        Assert.Equal(
            (offer.Id, Charged(PrizesData.Diamonds), Charged(PrizesData.RealMoney)),
            (offer.Id, (int)(diamonds + gained - Diamonds), (int)(YuanPaid() - yuan)));

        int Charged(int costType) => offer.CostType == costType ? offer.Price : 0;
    }

    static (int, string) Amount(RewardData goods) =>
        (goods.gid, goods.gid == ReliveRules.StoneGoods ? goods.GetStringNum() : ((BigNum)goods.nums).Show());

    long YuanPaid() => game.Lifetime(TaskEvent.YuanPaid);

    /// <param name="ReturnsAfter">The days from the start after which its limit begins anew.</param>
    /// <param name="Order">Buys it once, and gives the error.</param>
    sealed record Offer(int Id, List<RewardData> Goods, int CostType, int Price, int Limit, int ReturnsAfter, Func<int> Order);
}
