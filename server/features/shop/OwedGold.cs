namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>
/// Gold is the client's to credit, so what is delivered stays owed until a report of the gold held includes it.
/// What is still owed is delivered again over the next link, and what a session leaves owed in the next one.
/// </summary>
static class OwedGold
{
    /// <summary>A client reports its gold as soon as it has credited some: only one that never does comes near this.</summary>
    const int MostDebts = 50;

    /// <summary>Pushes goods that have been given, and notes the gold among them.</summary>
    public static void Deliver(Player player, MallRspOrderData delivery, RewardShow show = RewardShow.Popup)
    {
        delivery.mReceipt = Note(player, delivery.Items, show);
        delivery.mType = (int)show;
        player.PushAfterReply(Command_RspRewardMall, delivery);
    }

    /// <summary>Notes the gold among goods that the client is about to hear of, and gives their receipt; 0 without gold.</summary>
    /// <param name="show">Left out where the answer itself brings them, which the client asks for until it hears it.</param>
    public static long Note(Player player, IEnumerable<MallRspData> delivered, RewardShow? show = null)
    {
        if (delivered.Where(goods => goods.mType == MallRspData.Gold).ToList() is not [_, ..] gold) return 0;

        var ledger = player.State<Ledger>();
        ledger.Unconfirmed = [.. ledger.Unconfirmed.TakeLast(MostDebts - 1), new(++ledger.LastReceipt, gold, show)];
        return ledger.LastReceipt;
    }

    /// <summary>The saved gold includes every delivery of this session up to this receipt.</summary>
    public static void Confirm(Player player, long receipt)
    {
        if (receipt > 0) player.State<Ledger>().Unconfirmed.RemoveAll(debt => debt.Receipt <= receipt);
    }

    // A push behind an answer that has been heard is never asked for again. The client skips what it has credited.
    [On]
    static void CatchUp(Player player, HeardAgain _)
    {
        foreach (var debt in player.State<Ledger>().Unconfirmed.Where(debt => debt.Show != null))
        {
            var again = new MallRspOrderData(debt.Gold) { mReceipt = debt.Receipt, mType = (int)debt.Show! };
            player.PushAfterReply(Command_RspRewardMall, again);
        }
    }

    [On]
    static void CarryOver(Player player, LoggingIn _)
    {
        var ledger = player.State<Ledger>();
        ledger.Overdue = [.. ledger.Overdue.Concat(ledger.Unconfirmed.SelectMany(debt => debt.Gold)).TakeLast(MostDebts)];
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

    sealed record Debt(long Receipt, List<MallRspData> Gold, RewardShow? Show = null);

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
