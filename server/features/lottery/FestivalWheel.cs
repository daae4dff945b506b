/*
 * Puts a festival's window, prices and currencies around a shared PrizeWheel, which does the
 * drawing, refreshing and exchanging. The read-only page and shop ask Calendar for a window that
 * may be shown, while commands that spend something ask Festivals for one first. When events go
 * stale, Tell pushes page, shop and record under the command ids that also answer the client's own
 * requests.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The wheel of a festival, paid with its tickets or with diamonds.</summary>
static class FestivalWheel
{
    const int Activity = TurntableDao.Activity;
    const int OnePriceParam = 700, TenPriceParam = 701, RefreshPriceParam = 702, CurrenciesParam = 2443;

    /// <summary>
    /// One instance serves all players, so player and window are handed in with each call that
    /// needs them.
    /// </summary>
    static readonly PrizeWheel Wheel =
        new(new(Activity, PrizeWheel.Cells, Best: [0, 4], OddsParam: 2440), Command_TurntableRecordData);

    /// <summary>The article that pays for one draw.</summary>
    public static int Ticket(Player player) => player.Params.GetArrayValue<int>(CurrenciesParam)[0];

    [Command(Command_TurntableData, ReadOnly = true)]
    static FestivalTurntableData Page(Player player)
    {
        var window = Calendar.DemandToShow(player, Activity);
        var page = Wheel.Page(player, window);
        page.mFestivalType = Festivals.TypeOf(window);
        page.mArticleIdList = [.. player.Params.GetArrayValue<int>(CurrenciesParam)];
        return page;
    }

    [Command(Command_TurntableLottery)]
    static TurntableLottery Draw(Player player, NetIntValue wish)
    {
        var (window, draws) = (Festivals.Demand(player, Activity), PrizeWheel.DrawsOf(wish));
        // A single draw is priced by parameter 700 and any other number by 701, whose first entry
        // is the price passed for the whole batch, not for each draw.
        Lotteries.Charge(player, Ticket(player), draws, player.Params.GetArrayValue<int>(draws == 1 ? OnePriceParam : TenPriceParam)[0]);
        return Wheel.Draw(player, window, draws);
    }

    [Command(Command_TurntableRefresh)]
    static TurntableRefreshData Refresh(Player player)
    {
        // The window is demanded before the diamonds are taken, so a refusal here costs nothing.
        var window = Festivals.Demand(player, Activity);
        Inventory.Take(player, ArticleType.Diamond, player.Params.GetArrayValue<int>(RefreshPriceParam)[0]);
        return Wheel.Refresh(player, window);
    }

    [Command(Command_TurntableShopData, ReadOnly = true)]
    static TurntableShopData Shop(Player player) => Wheel.Shop(player, Calendar.DemandToShow(player, Activity));

    [Command(Command_TurntableShopExchange)]
    static ExchangeGetRewardData Exchange(Player player, NetIntValue offerId) =>
        Wheel.Exchange(player, Festivals.Demand(player, Activity), offerId.Value);

    /// <summary>
    /// Unlike page and shop, the record is answered without asking for a window.
    /// </summary>
    [Command(Command_TurntableRecordData, ReadOnly = true)]
    static TurntableLotteryRecordData Record(Player player) => Wheel.Record(player);

    [On]
    static void Tell(Player player, EventsStale _)
    {
        // Page and Shop demand a window, so a player without one is passed over here before they
        // are called.
        if (Calendar.Window(player, Activity) is null) return;

        player.Push(Command_TurntableData, Page(player));
        player.Push(Command_TurntableShopData, Shop(player));
        player.Push(Command_TurntableRecordData, Record(player));
    }

    /// <summary>
    /// The article counted for the dots is the one that Draw charges, as both get it from Ticket.
    /// </summary>
    [On]
    static void Count(Player player, CountingDots dots) =>
        Lotteries.CountTickets(player, dots, Activity, Ticket(player), EnumSystemId.FestivalTurntable, EnumSystemId.FestivalForm);
}
