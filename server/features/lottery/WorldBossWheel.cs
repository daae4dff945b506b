/*
 * Ties a PrizeWheel to the world boss: the current week serves as its window, and the score is its
 * currency. The wheel itself takes no payment for draws and refreshes, so these handlers call
 * Charge first, which also checks the unlock. The views check no unlock, and Tell pushes them
 * again when events go stale.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The wheel of the world boss, paid with the score of its fights. It never closes, and begins anew each Monday.</summary>
static class WorldBossWheel
{
    const int OnePriceParam = 710, TenPriceParam = 711, RefreshPriceParam = 712;

    static readonly PrizeWheel Wheel = new(
        new((int)UIFormId.WorldBossTurntable, PrizeWheel.Cells, WorldBossTurntableDao.PreciousCells, OddsParam: 2430),
        Command_WorldBossTurntableRecordData);

    [Command(Command_WorldBossTurntableData, ReadOnly = true)]
    static FestivalTurntableData Page(Player player) => Wheel.Page(player, Week(player));

    [Command(Command_WorldBossTurntableLottery)]
    static TurntableLottery Draw(Player player, NetIntValue wish)
    {
        // The number is checked before any score is taken. Only one and ten get through, so the
        // other branch below means ten.
        var draws = PrizeWheel.DrawsOf(wish);
        Charge(player, draws == 1 ? OnePriceParam : TenPriceParam);
        return Wheel.Draw(player, Week(player), draws);
    }

    [Command(Command_WorldBossTurntableRefresh)]
    static TurntableRefreshData Refresh(Player player)
    {
        Charge(player, RefreshPriceParam);
        return Wheel.Refresh(player, Week(player));
    }

    [Command(Command_WorldBossTurntableShopData, ReadOnly = true)]
    static TurntableShopData Shop(Player player) => Wheel.Shop(player, Week(player));

    [Command(Command_WorldBossTurntableShopExchange)]
    static ExchangeGetRewardData Exchange(Player player, NetIntValue offerId)
    {
        // An exchange does not pass through Charge, so it has to check the unlock itself.
        Unlocks.Demand(player, EnumSystemId.WorldBossSmall);
        return Wheel.Exchange(player, Week(player), offerId.Value);
    }

    [Command(Command_WorldBossTurntableRecordData, ReadOnly = true)]
    static TurntableLotteryRecordData Record(Player player) => Wheel.Record(player);

    [On]
    static void Tell(Player player, EventsStale _)
    {
        // Page would deal a ring to a role that has none, so roles that have not met the wheel are
        // left out.
        if (!Wheel.IsKnown(player)) return;

        player.Push(Command_WorldBossTurntableData, Page(player));
        player.Push(Command_WorldBossTurntableShopData, Shop(player));
        player.Push(Command_WorldBossTurntableRecordData, Record(player));
    }

    static Period Week(Player player) => Period.WeekOf(player.World.Today);

    static void Charge(Player player, int priceParam)
    {
        Unlocks.Demand(player, EnumSystemId.WorldBossSmall);
        Inventory.Take(player, ArticleType.WorldBossScore, player.Params.GetArrayValue<int>(priceParam)[0]);
    }
}
