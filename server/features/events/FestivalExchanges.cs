namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The exchanges, at which the currencies that drop during a festival buy goods.</summary>
static class FestivalExchanges
{
    const int DaysAfterDropsParam = 2202;

    static readonly (int Id, int Festival, EnumSystemId Tab)[] Exchanges =
    [
        (FestivalExchangeDao.Spring, FestivalType.Spring, EnumSystemId.FestivalExchangeForm1),
        (FestivalExchangeDao.Lantern, FestivalType.Lantern, EnumSystemId.FestivalExchangeForm2),
    ];

    /// <summary>When the currencies of an exchange stop dropping, some days before it closes.</summary>
    public static long EndOfDrops(Player player, Period window) =>
        window.End - player.Params.GetIntValue(DaysAfterDropsParam) * TimeSpan.MillisecondsPerDay;

    [Command(Command_FestivalExchangeData, ReadOnly = true)]
    static FestivalExchangeData Show(Player player, NetIntValue activity)
    {
        var (id, festival, _) = Demand(activity.Value);
        var (window, offers) = (Calendar.DemandToShow(player, id), ExchangeOffer.All(player, id));
        var taken = ActivityTally.Of(player, id, window);
        return new()
        {
            mId = id,
            mFestivalType = festival,
            mFinishTimer = window.End,
            mPropTimer = EndOfDrops(player, window),
            mFestivalExchangeItemDataList = [.. offers.Select(offer => offer.Describe(taken))],
            mArticleIdList = [.. offers.SelectMany(offer => offer.Cost).Select(Rewards.IdOf).Distinct()],
        };
    }

    [Command(Command_FestivalExchangeGetAward)]
    static ExchangeGetRewardData Trade(Player player, IntKeyIntValue wish)
    {
        var id = Demand(wish.Key).Id;
        return ExchangeOffer.Demand(player, id, wish.Value).Trade(player, id, Festivals.Demand(player, id));
    }

    // It has no effect, and the client reads no answer to it.
    [Command(Command_FestivalExchangeProp, ReadOnly = true)]
    static void AskProp(Player _) { }

    // The festival names the tab, so a client must know it before the tab is chosen.
    [On]
    static void Tell(Player player, EventsStale _)
    {
        foreach (var exchange in Exchanges.Where(exchange => Calendar.Window(player, exchange.Id) != null))
            player.Push(Command_FestivalExchangeData, Show(player, new(exchange.Id)));
    }

    // While currencies drop, a player may be saving up: only the last days remind of what is left to spend.
    [On]
    static void Count(Player player, CountingDots dots)
    {
        foreach (var (id, _, tab) in Exchanges)
        {
            if (Calendar.Window(player, id) is not { } window || player.Now < EndOfDrops(player, window)) continue;

            var taken = ActivityTally.Of(player, id, window);
            var isWorthALook = ExchangeOffer.All(player, id).Exists(offer => !offer.Describe(taken).IsUsedUp && IsHeld(offer));
            dots.Invite(tab, isWorthALook);
        }

        bool IsHeld(ExchangeOffer offer) => offer.Cost.TrueForAll(cost => Inventory.Count(player, Rewards.IdOf(cost)) >= cost.nums);
    }

    static (int Id, int Festival, EnumSystemId Tab) Demand(int activityId) =>
        Array.Find(Exchanges, exchange => exchange.Id == activityId) is { Id: > 0 } found ? found : throw new Refusal(ErrorCode.NoSuchRow);
}
