/*
 * Lists the offers and sells them for their cost, counting in the player's saved state how often
 * each was bought. Both commands reach the counts through Taken, which empties them on the first
 * look in a new week, so no timed reset is needed.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The counter of the game centre, where points buy goods. Its limits begin anew each Monday.</summary>
static class GameExchange
{
    const int Id = (int)EnumSystemId.GameCenterExchange, Unlimited = -1;
    const int SoldOut = 70005;

    [Command(Command_GetMiniGameExchangeList, ReadOnly = true)]
    static NetKeyValue<int, List<ExchangeData>> List(Player player, NetIntValue gameId) =>
        new(gameId.Value, ExchangeOffer.All(player, Id).ConvertAll(offer => new ExchangeData
        {
            mId = offer.Id,
            mCanExchange = Left(player, offer),
            mCostList = offer.Cost.ConvertAll(cost => new RewardData(Rewards.IdOf(cost), cost.gid, cost.nums)),
            mRewardList = offer.Goods,
        }));

    [Command(Command_ExchangeMiniGameReward)]
    static IntKeyIntValue Exchange(Player player, NetIntValue offerId)
    {
        Unlocks.Demand(player, EnumSystemId.GameCenterExchange);
        var offer = ExchangeOffer.Demand(player, Id, offerId.Value);
        // Unlimited is -1 and passes this test too; only a used-up limit gives 0.
        Refusal.Unless(Left(player, offer) != 0, SoldOut);

        Inventory.Take(player, offer.Cost);
        Rewards.Give(player, offer.Goods);
        var taken = Taken(player);
        taken[offer.Id] = taken.GetValueOrDefault(offer.Id) + 1;
        return new(offer.Id, Left(player, offer));
    }

    /// <summary>
    /// With a limit of 5 and 2 taken, 3 are left. Max keeps a limit that was lowered below the
    /// count from giving a negative number, which would read as unlimited.
    /// </summary>
    static int Left(Player player, ExchangeOffer offer) =>
        offer.Times < 0 ? Unlimited : Math.Max(0, offer.Times - Taken(player).GetValueOrDefault(offer.Id));

    static Dictionary<int, int> Taken(Player player)
    {
        var (purchases, week) = (player.State<Purchases>(), Period.WeekOf(player.World.Today).Start);
        if (purchases.Week != week)
        {
            purchases.Week = week;
            purchases.ByOffer = [];
        }

        // This is the stored dictionary itself, so what Exchange writes to it is kept.
        return purchases.ByOffer;
    }

    [Saved("game-exchange")]
    sealed class Purchases
    {
        public long Week;
        public Dictionary<int, int> ByOffer = [];
    }
}
