/*
 * Adds one round of paying to the mall habit for each waking. Wake clears the flag, and the first
 * Act after it lets the base class act, pays on the server, spends diamonds and then claims
 * awards. The payments come first because the later two steps build on what they bring.
 */
using Tavoro.Server;
using Tavoro.Tests;

namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

/// <summary>Pays every evening for all that is sold for yuan, and spends the diamonds on all that the mall sells for them.</summary>
sealed class BuyerHabit : MallHabit
{
    bool hasPaidToday;

    public override void Wake()
    {
        base.Wake();
        hasPaidToday = false;
    }

    protected override void Act()
    {
        base.Act();
        if (hasPaidToday) return;

        hasPaidToday = true;
        Game.OnServer(PayForAll);
        // Affordable is looked up anew for each test and each purchase, so what was just spent
        // already counts.
        DoWhile(() => Affordable is not null, () => Buy(Affordable!), most: 100);
        ClaimWhatWasPaidFor();
    }

    /// <summary>
    /// The first match in the order of sale, not the cheapest, or null. With 100 diamonds, goods at
    /// 120 are passed over and goods at exactly 100 are taken.
    /// </summary>
    static PrizesData? Affordable =>
        OnSale.FirstOrDefault(goods => goods.mCostType == PrizesData.Diamonds && Held(ArticleType.Diamond) >= goods.Price);

    static void PayForAll(Player player)
    {
        var tables = player.Tables;
        var ids = tables.All<GMPurchaseDiamondInfo>().Select(row => row.Id)
            .Concat(tables.All<GMPurchaseGiftbagInfo>().Select(row => row.Id))
            .Concat(tables.All<GMPurchaseRebateInfo>().Select(row => row.Id))
            .Concat(tables.All<GMPurchasePushGiftbagInfo>().Select(row => row.Id))
            .Concat(tables.All<GMPrivilegeCardInfo>().Select(row => row.OrderId))
            .Concat(tables.All<GMVipStoreInfo>().Select(row => row.BuyId));
        // An id named in more than one table would otherwise be paid for up to its limit each
        // time.
        foreach (var id in ids.Distinct())
        {
            var asked = new GoodsAsked(id, GoodsSource.Order, player.Now);
            player.Raise(asked);
            // The raised event carries its answer back in Goods. Null, or goods sold for another
            // currency, are skipped.
            if (asked.Goods is not { mCostType: PrizesData.RealMoney } goods) continue;

            // A limit of 3 or of -3 gives three payments, and 0 gives none.
            for (var left = Math.Abs(goods.mLimit); left > 0; left--) Payments.Simulate(player, id);
        }
    }

    void ClaimWhatWasPaidFor()
    {
        var (cards, hall) = (VIPCardDao.Instance, WelfareDao.Instance);
        DoEach(
            cards.GetVIPCardContentAllData(VIPCardContentData.AttributeGroup).Where(HasAward),
            id => cards.VIPCardSend(VIPCardDao.ClaimAward, id));
        DoEach(
            hall.WelfareDiamondsData?.mWelfareDiamondItemDataList.Where(tier => tier.State == ClaimState.Claimable),
            tier => hall.DiamondRebateReward(tier.mId));
        // The switch for the whole rebate is tested with each tier, so while it is off no tier
        // passes.
        DoEach(
            hall.Record.mStoneRebateItemDatas.Where(tier => hall.Record.mStoneRebate && tier.State == ClaimState.Claimable),
            tier => hall.StoneRebateReward(tier.mId));
        DoEach(
            hall.WelfareStrengthenRebateData?.mWelfareStrengthenRebateInfoList.Where(tier => tier.mIsReward == ClaimState.Claimable),
            tier => hall.StrengthenReward(tier.mId));

        bool HasAward(int id) => cards.GetVIPCardContentData(id) is { mPossess: VIPCardContentData.Owned, mAllowGetAward: 0 } card
            && Tool.GetRewards(card.mEveryDayAward).Count > 0;
    }
}
