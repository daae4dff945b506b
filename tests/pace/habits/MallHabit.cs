/*
 * Asks for all the pages, takes free goods and ready boxes, and then weighs purchases with
 * diamonds. OnSale reads the store anew at each use, so goods taken for free can drop out before
 * the priced list is made. Buy sets hasBoughtToday, which limits unasked purchases of the cheapest
 * goods until Wake clears it. The protected members let a derived habit reuse the store, the
 * offers and Buy.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// Takes all that is free in the mall. Buys metal for the arms with spare diamonds, and the cheapest goods when a task asks.
/// </summary>
class MallHabit() : Habit(EnumSystemId.Mall)
{
    const int RareMetal = 10012;

    static readonly int[] Pages = [40201, 40202, 40203, GiftPrizesData.BoxPage];

    bool hasBoughtToday;

    protected static MallDao Store => MallDao.Instance;

    /// <summary>
    /// A limit of zero hides the goods, while a negative one passes. Pages without data add
    /// nothing.
    /// </summary>
    protected static IEnumerable<PrizesData> OnSale =>
        Pages.SelectMany(page => Store.GetGiftPrizesDataByType(page)?.mValue ?? []).Where(goods => goods.mLimit != 0);

    protected override int[] Deeds => [TaskEvent.MallPurchases];

    public override void Wake()
    {
        base.Wake();
        hasBoughtToday = false;
    }

    protected override void Act()
    {
        DoEach(Pages, Store.RequestGiftPrizes);
        DoEach(
            OnSale.Where(goods => goods.mCostType == PrizesData.Free),
            goods => Store.RewardMallGoods(goods.mId, GoodsSource.GiftPage, 1));
        var boxes = Store.GetGiftPrizesDataByType(GiftPrizesData.BoxPage)!.mFreeBoxData;
        DoEach(boxes.Where(box => box.mStatus == FreeBoxData.Ready), box => Store.OpenFreeBox(box.mType));

        var priced = OnSale.Where(goods => goods.mCostType == PrizesData.Diamonds).OrderBy(goods => goods.Price).ToList();
        if (IsOpen(EnumSystemId.MercenaryEquip) && priced.Find(IsMetal) is { } metal && CanSpare(metal.Price)) Buy(metal);
        // Worked out after the metal, so buying metal already counts as the day's purchase, unless
        // the main task asks for one.
        var isDue = !hasBoughtToday || IsAskedFor(TaskEvent.MallPurchases);
        // The cheapest goods need just enough diamonds in hand; unlike metal, they are not held to
        // CanSpare.
        if (isDue && priced is [var cheapest, ..] && Held(ArticleType.Diamond) >= cheapest.Price) Buy(cheapest);
    }

    /// <summary>
    /// The rare metal counts as long as none is held, so one piece in stock is enough.
    /// </summary>
    static bool IsMetal(PrizesData goods) =>
        goods.mPrizes.Exists(prize => prize.gid == (int)ArticleType.MetalStone || (prize.gid == RareMetal && Held(RareMetal) == 0));

    protected void Buy(PrizesData goods)
    {
        var source = goods.mType == GiftPrizesData.BoxPage ? GoodsSource.BoxPage : GoodsSource.GiftPage;
        Do(() => Store.BuyMallGoods(source, goods.mId, goods.Price, 1));
        hasBoughtToday = true;
    }
}
