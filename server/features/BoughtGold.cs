namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>
/// Gold is the client's to credit, so what has been paid for stays owed until a report of the gold held includes it.
/// What a session leaves owed is delivered again in the next.
/// </summary>
static class BoughtGold
{
    /// <summary>Pushes goods that have been paid for, and notes the gold among them.</summary>
    public static void Deliver(Player player, MallRspOrderData delivery)
    {
        if (delivery.Items.Where(goods => goods.mType == MallRspData.Gold).ToList() is [_, ..] gold)
        {
            var ledger = player.State<Ledger>();
            delivery.mReceipt = ++ledger.LastReceipt;
            ledger.Unconfirmed.Add(new(delivery.mReceipt, gold));
        }

        delivery.mType = (int)RewardShow.Popup;
        player.PushAfterReply(Command_RspRewardMall, delivery);
    }

    /// <summary>The saved gold includes every delivery of this session up to this receipt.</summary>
    public static void Confirm(Player player, long receipt)
    {
        if (receipt > 0) player.State<Ledger>().Unconfirmed.RemoveAll(debt => debt.Receipt <= receipt);
    }

    [On]
    static void CarryOver(Player player, LoggingIn _)
    {
        var ledger = player.State<Ledger>();
        ledger.Overdue.AddRange(ledger.Unconfirmed.SelectMany(debt => debt.Gold));
        ledger.Unconfirmed.Clear();
    }

    // With a heartbeat the battle is running, from which the client works out what the goods are worth.
    [On]
    static void Repay(Player player, Pulse _)
    {
        if (player.State<Ledger>() is not { Overdue.Count: > 0 } ledger) return;

        Deliver(player, new(ledger.Overdue));
        ledger.Overdue = [];
    }

    sealed record Debt(long Receipt, List<MallRspData> Gold);

    [Saved("bought-gold")]
    sealed class Ledger
    {
        public long LastReceipt;

        /// <summary>Delivered in this session.</summary>
        public List<Debt> Unconfirmed = [];

        /// <summary>Left over from earlier ones.</summary>
        public List<MallRspData> Overdue = [];
    }
}
