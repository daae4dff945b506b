namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What the slot machine, the wheels and the treasure snatch share.</summary>
static class Lotteries
{
    public const int TenDraws = 10;

    /// <summary>Refuses a game of the activity hub while it is closed, or the role has not come far enough.</summary>
    public static Period Demand(Player player, int activityId)
    {
        Unlocks.Demand(player, EnumSystemId.WonderfulActivity);
        return Calendar.Demand(player, activityId);
    }

    /// <summary>How many of a game's tickets the role holds.</summary>
    public static int Tickets(Player player, int ticket) => int.CreateSaturating(Inventory.Count(player, ticket));

    /// <summary>Takes a ticket for each draw if the role holds as many, and otherwise the whole price in diamonds.</summary>
    public static void Charge(Player player, int ticket, int draws, int diamonds)
    {
        if (Tickets(player, ticket) >= draws) Inventory.Take(player, ticket, draws);
        else Inventory.Take(player, ArticleType.Diamond, diamonds);
    }

    /// <summary>Pays a prize, and gives the entry by which the client shows it once its picture has come to rest.</summary>
    public static MallRspData Pay(Player player, Prize prize, bool isRare)
    {
        var goods = Rewards.GiveUnseen(player, [new(0, prize.gid, prize.nums)])[0];
        goods.mRare = isRare;
        return goods;
    }

    /// <summary>Tells the area of a prize, with a row of ChatInfo.</summary>
    public static void Announce(Player winner, int lineId, Prize prize) =>
        Chat.Post(winner, ChatType.System, lineId, [$"{winner.Tables.Row<GMGoodsInfo>(prize.gid).Name}x{prize.nums}"]);

    /// <summary>Puts a red dot on a game's tab in its hub while the role holds tickets for it.</summary>
    public static void CountTickets(Player player, CountingDots dots, int activityId, int ticket, EnumSystemId tab, EnumSystemId hub) =>
        dots.Invite(tab, Tickets(player, ticket) > 0 && Unlocks.IsOpen(player, hub) && Calendar.Window(player, activityId) != null);
}
