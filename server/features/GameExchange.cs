/*
 * Lists and sells the offers kept in one world parameter, which is read again on each call. Both
 * commands compare an offer's limit with the purchases saved for the role. An exchange first
 * checks that the feature is open, that the offer exists and that some are left; only then does it
 * take the cost, give the goods and raise the count, so the number it returns already includes
 * this purchase.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The counter of the game centre, where points buy goods. Its limits begin anew each Monday.</summary>
static class GameExchange
{
    const int OffersParam = 2474, Unlimited = -1;
    const int SoldOut = 70005;

    [Command(Command_GetMiniGameExchangeList, ReadOnly = true)]
    static NetKeyValue<int, List<ExchangeData>> List(Player player, NetIntValue gameId) =>
        new(gameId.Value, Offers(player).ConvertAll(offer => new ExchangeData
        {
            mId = offer.id,
            mCanExchange = Left(player, offer),
            mCostList = offer.cost.ConvertAll(cost => new RewardData(Rewards.IdOf(cost), cost.gid, cost.nums)),
            mRewardList = offer.get,
        }));

    [Command(Command_ExchangeMiniGameReward)]
    static IntKeyIntValue Exchange(Player player, NetIntValue offerId)
    {
        Unlocks.Demand(player, EnumSystemId.GameCenterExchange);
        var offer = Offers(player).Find(offer => offer.id == offerId.Value) ?? throw new Refusal(ErrorCode.NoSuchRow);
        Refusal.Unless(Left(player, offer) != 0, SoldOut);

        Inventory.Take(player, offer.cost);
        Rewards.Give(player, offer.get);
        var taken = Taken(player);
        taken[offer.id] = taken.GetValueOrDefault(offer.id) + 1;
        return new(offer.id, Left(player, offer));
    }

    static List<Offer> Offers(Player player) => Tool.DeSerialize<List<Offer>>(player.World.Param(OffersParam))!;

    /// <summary>
    /// A negative limit yields -1, which passes the test for zero in Exchange. The floor at 0 keeps
    /// that meaning apart: with a limit cut to 3 after 4 purchases, 3 - 4 would otherwise read as
    /// unlimited.
    /// </summary>
    static int Left(Player player, Offer offer) =>
        offer.times < 0 ? Unlimited : Math.Max(0, offer.times - Taken(player).GetValueOrDefault(offer.id));

    /// <summary>
    /// Hands out the saved dictionary itself, so a caller that writes to it records a purchase. The
    /// counts are emptied on the first access in another week, hence reach them through here only.
    /// </summary>
    static Dictionary<int, int> Taken(Player player)
    {
        var (purchases, week) = (player.State<Purchases>(), Period.WeekOf(player.World.Today).Start);
        if (purchases.Week != week) (purchases.Week, purchases.ByOffer) = (week, []);
        return purchases.ByOffer;
    }

    sealed record Offer(int id, List<RewardData> cost, List<RewardData> get, int times);

    [Saved("game-exchange")]
    sealed class Purchases
    {
        public long Week;
        public Dictionary<int, int> ByOffer = [];
    }
}
