namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The exchanges, at which the currencies that drop during a festival buy goods.</summary>
static class FestivalExchanges
{
    const int OfferTaskType = 7, DaysAfterDropsParam = 2202;

    static readonly (int Id, int Festival, EnumSystemId Tab)[] Exchanges =
    [
        (FestivalExchangeDao.Spring, Festivals.Spring, EnumSystemId.FestivalExchangeForm1),
        (FestivalExchangeDao.Lantern, Festivals.Lantern, EnumSystemId.FestivalExchangeForm2),
    ];

    /// <summary>When the currencies of an exchange stop dropping, some days before it closes.</summary>
    public static long EndOfDrops(Player player, Period window) =>
        window.End - player.Params.GetIntValue(DaysAfterDropsParam) * TimeSpan.MillisecondsPerDay;

    [Command(Command_FestivalExchangeData, ReadOnly = true)]
    static FestivalExchangeData Show(Player player, NetIntValue activity)
    {
        var (id, festival, _) = Array.Find(Exchanges, exchange => exchange.Id == activity.Value);
        Refusal.Unless(id != 0, ErrorCode.NoSuchRow);

        var (window, offers) = (Calendar.Demand(player, id), Offers(player, id));
        var taken = ActivityTally.Of(player, id, window);
        return new()
        {
            mId = id,
            mFestivalType = festival,
            mFinishTimer = window.End,
            mPropTimer = EndOfDrops(player, window),
            mFestivalExchangeItemDataList = [.. offers.Select(offer => offer.Describe(taken))],
            mArticleIdList = [.. offers.SelectMany(offer => offer.Cost).Select(cost => cost.mId).Distinct()],
        };
    }

    [Command(Command_FestivalExchangeGetAward)]
    static ExchangeGetRewardData Trade(Player player, IntKeyIntValue wish) =>
        ExchangeOffer.Demand(Offers(player, wish.Key), wish.Value).Trade(player, wish.Key, Festivals.Demand(player, wish.Key));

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
            dots.Add(tab, Offers(player, id).Exists(offer => !offer.Describe(taken).IsUsedUp && IsHeld(offer)), EnumSystemId.FestivalForm);
        }

        bool IsHeld(ExchangeOffer offer) => offer.Cost.TrueForAll(cost => Inventory.Count(player, cost.mId) >= cost.nums);
    }

    static List<ExchangeOffer> Offers(Player player, int activityId) =>
    [
        .. player.Tables.All<GMBattleTaskInfo>().Where(row => row.TaskType == OfferTaskType && row.EventNum == activityId).Select(OfferOf),
    ];

    /// <summary>The column Levels holds: 0, an article and its count, a second one or 0 and its count, the limit or -1.</summary>
    static ExchangeOffer OfferOf(GMBattleTaskInfo row)
    {
        var cost = row.Levels[1..^1].Chunk(2).Where(pair => pair[0] > 0).Select(pair => new RewardData(pair[0], pair[0], pair[1]));
        return new(row.Id, [.. cost], Tool.GetRewards(row.Reward), Times: row.Levels[^1]);
    }
}
