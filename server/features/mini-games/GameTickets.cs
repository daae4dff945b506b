namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The tickets of the game centre. Up to a limit they grow back by themselves, and a few a day are for sale.</summary>
static class GameTickets
{
    const int NoTicket = 70001, SoldOut = 70004;

    /// <summary>Takes the ticket for a round of a game that is open to the role.</summary>
    public static void Spend(Player player, CentreGame game)
    {
        DemandOpen(player, game);
        Refusal.Unless(Inventory.Count(player, game.Ticket) > 0, NoTicket);
        Inventory.Take(player, game.Ticket, 1);
        Grow(player, game);
    }

    /// <summary>Hands over what has grown since the last look; a role begins with a full hand when the game opens to it.</summary>
    public static void Grow(Player player, CentreGame game)
    {
        if (!Unlocks.IsOpen(player, game.Feature)) return;
        var (row, stock) = (RowOf(player, game), StockOf(player, game));
        var (room, interval) = (row.Max - Inventory.Count(player, game.Ticket), row.Recover * TimeSpan.MillisecondsPerSecond);
        var since = stock.GrowingSince ?? player.Now;
        var rounds = Math.Max(0, player.Now - since) / interval;
        var grown = Math.Max(0, Math.Min(room, rounds * row.RecoverNum));

        Inventory.Give(player, game.Ticket, grown);
        stock.GrowingSince = grown < room ? since + rounds * interval : null;
    }

    [On]
    static void GrowAtLogin(Player player, LoggingIn _) => GrowAll(player);

    [On]
    static void GrowInPlay(Player player, Pulse _) => GrowAll(player);

    [On]
    static void Ration(Player player, ArticleAsked asked) =>
        asked.IsRationed |= CentreGame.All.Any(game => (int)game.Ticket == asked.Id);

    [On]
    static void Restock(Player player, CountsRenewed _)
    {
        foreach (var stock in player.State<Stocks>().ByGame.Values) stock.Bought = 0;
    }

    [Command(Command_CheckTicket, ReadOnly = true)]
    static IntKeyIntValue Check(Player player, IntKeyIntValue request) => Allowance(player, GameOf(request));

    [Command(Command_BuyTicket)]
    static IntKeyIntValue Buy(Player player, IntKeyIntValue request)
    {
        var game = GameOf(request);
        DemandOpen(player, game);
        Refusal.Unless(Inventory.Count(player, game.Ticket) < RowOf(player, game).Max, ErrorCode.Outdated);
        Refusal.Unless(Allowance(player, game).mValue > 0, SoldOut);

        Inventory.Take(player, ArticleType.Diamond, player.Tables.Row<GMArticleInfo>((int)game.Ticket).DiamondCost);
        Inventory.Give(player, game.Ticket, 1);
        var stock = StockOf(player, game);
        stock.Bought = Bought(player, game) + 1;
        stock.BuyingPeriod = BuyingPeriod(player, game);
        Grow(player, game);
        return Allowance(player, game);
    }

    static void GrowAll(Player player)
    {
        foreach (var game in CentreGame.All) Grow(player, game);
    }

    static void DemandOpen(Player player, CentreGame game)
    {
        Unlocks.Demand(player, game.Feature);
        Calendar.Demand(player, game.Id);
        Grow(player, game);
    }

    static CentreGame GameOf(IntKeyIntValue request) =>
        CentreGame.Of(request.mKey) is var game && (int)game.Ticket == request.mValue ? game : throw new Refusal(ErrorCode.BadArgument);

    static IntKeyIntValue Allowance(Player player, CentreGame game) =>
        new((int)game.Ticket, Math.Max(0, RowOf(player, game).MaxBuy - Bought(player, game)));

    static int Bought(Player player, CentreGame game) =>
        StockOf(player, game) is var stock && stock.BuyingPeriod == BuyingPeriod(player, game) ? stock.Bought : 0;

    static int BuyingPeriod(Player player, CentreGame game) => player.World.Today.DayNumber / RowOf(player, game).BuyReset;

    static GMTicketInfo RowOf(Player player, CentreGame game) => player.Tables.Row<GMTicketInfo>((int)game.Ticket);

    static Stock StockOf(Player player, CentreGame game)
    {
        var stocks = player.State<Stocks>().ByGame;
        return stocks.TryGetValue(game.Id, out var stock) ? stock : stocks[game.Id] = new();
    }

    sealed class Stock
    {
        /// <summary>When the next tickets began to grow; null while the hand is full. For a new stock that was ages ago.</summary>
        public long? GrowingSince = 0;

        public int Bought, BuyingPeriod;
    }

    [Saved("game-tickets")]
    sealed class Stocks
    {
        public Dictionary<int, Stock> ByGame = [];
    }
}
