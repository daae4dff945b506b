namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The presents of pig and sheep. The client lets them fly; the server pays no more of them than can have flown.</summary>
static class FlyingBonuses
{
    const int PigRewardParam = 1808;

    /// <summary>The most creatures that come within one interval: a pig, or a sheep with its companion.</summary>
    const int MostPigs = 1, MostSheep = 2;

    [Command(Command_PullFlyEvent)]
    static NetStringValue Catch(Player player, FlyEventSendData request)
    {
        var (type, flights) = ((EnumFlyEvent)request.mType, player.State<Flights>());
        Refusal.Unless(Enum.IsDefined(type), ErrorCode.BadArgument);
        Refusal.Unless(Battle.Record(player).mMaxMapLevel >= BattleDao.FirstFlyingLevel, ErrorCode.FeatureLocked);
        if (type == EnumFlyEvent.FlyPig)
        {
            Count(player, flights.Pigs, MostPigs);
            Rewards.Give(player, player.Params.GetStringValue(PigRewardParam));
            return new("");
        }

        Count(player, flights.Sheep, MostSheep);
        if (type == EnumFlyEvent.RedBagFlySheep) Inventory.Take(player, ArticleType.RedBagSheep, 1);
        flights.Offer = DrawOffer(player, type);
        return new(flights.Offer);
    }

    [Command(Command_PullFlyEventReward)]
    static void TakeOffer(Player player)
    {
        var flights = player.State<Flights>();
        Rewards.Give(player, flights.Offer ?? throw new Refusal(ErrorCode.NotClaimable));
        flights.Offer = null;
    }

    static void Count(Player player, List<long> catches, int most)
    {
        var interval = player.Params.FlyEventSeconds * TimeSpan.MillisecondsPerSecond;
        catches.RemoveAll(time => time <= player.Now - interval);
        Refusal.Unless(catches.Count < most, ErrorCode.TooFrequent);
        catches.Add(player.Now);
    }

    static string DrawOffer(Player player, EnumFlyEvent creature)
    {
        List<GMFlyingOfferInfo> offers = [.. player.Tables.All<GMFlyingOfferInfo>().Where(offer => offer.Creature == (int)creature)];
        return player.World.Random.Pick(offers, offer => offer.Weight).Reward;
    }

    [Saved("flying-bonuses")]
    sealed class Flights
    {
        /// <summary>The times of the latest catches.</summary>
        public List<long> Pigs = [], Sheep = [];

        /// <summary>The reward text that the last sheep has offered, until it is taken.</summary>
        public string? Offer;
    }
}
