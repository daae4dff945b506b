namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The packs of draw tickets and of festival currencies, which diamonds buy while their activity runs.</summary>
static class TicketPacks
{
    const int Bought = 1, TooFewDiamonds = -1;

    [Command(Command_SlotsAddLotteryTime)]
    static SlotRecLotData Buy(Player player, NetIntValue packId)
    {
        var pack = player.Tables.Demand<GMSlotsLotteryDrawInfo>(packId.Value);
        DemandOnSale(player, pack);
        if (Inventory.Count(player, ArticleType.Diamond) < pack.NewPrice) return Answer(TooFewDiamonds);

        Inventory.Take(player, ArticleType.Diamond, pack.NewPrice);
        Rewards.Give(player, pack.Reward);
        return Answer(Bought);

        // Whatever the pack holds, the client takes the count for that of the slot machine's tickets.
        SlotRecLotData Answer(int outcome) => new() { mValue = outcome, mTime = Lotteries.Tickets(player, SlotMachine.Ticket) };
    }

    // Singly they could be had while no activity sells them.
    [On]
    static void Ration(Player player, ArticleAsked asked) =>
        asked.IsRationed |= player.Tables.All<GMSlotsLotteryDrawInfo>().Any(pack => pack.PropId == asked.Id);

    static void DemandOnSale(Player player, GMSlotsLotteryDrawInfo pack)
    {
        var window = pack.FestivalType == 0 ? Lotteries.Demand(player, pack.ActivityId) : Festivals.Demand(player, pack.ActivityId);

        // The wheel serves both festivals; each exchange has one of its own.
        Refusal.Unless(pack.ActivityId != TurntableDao.Activity || pack.FestivalType == Festivals.TypeOf(window), ErrorCode.ActivityClosed);
    }
}
