using System.Diagnostics.CodeAnalysis;

namespace Tavoro.Hotfix;

// The gold held includes the price of a purchase until its answer. The server takes the price when it agrees, and again from every
// report that names the purchase as unanswered: so it keeps the right amount, at whatever moment the link or the program ends.
public sealed partial class UserDao
{
    /// <summary>The prices of the purchases under way, by the index of their request.</summary>
    readonly Dictionary<int, BigNum> unansweredPrices = [];

    /// <summary>The gold held, less the prices of the purchases under way.</summary>
    public BigNum SpareMoney => unansweredPrices.Values.Aggregate(Money, (gold, price) => gold - price);

    /// <summary>Whether the gold pays for <paramref name="price"/> as well as for the purchases under way.</summary>
    public bool CanAfford(BigNum price) => SpareMoney >= price;

    /// <summary>
    /// The one way to buy with gold; ask <see cref="CanAfford"/> first. The request is kept until it is answered, and its price
    /// is taken then, unless the answer is a refusal: an error, or the level -1.
    /// </summary>
    public void BuyWithGold(string command, object request, BigNum price)
    {
        if (HasUnreportedDrops) SaveMoney();

        var purchase = new HotfixNetData(command, request) { AgainSend = true };
        unansweredPrices[purchase.Index] = price;
        HotfixCommandHandler.Instance.AddCommand_A(purchase);
    }

    [SuppressMessage("ApiDesign", "RS0030", Justification = "The one place that charges for purchases.")]
    void ListenForPurchases() => Events.On<ServerReply>(ServerReply.EventId, reply =>
    {
        if (!unansweredPrices.Remove(reply.Index, out var price)) return;
        if (reply.Error == 0 && reply.Read<HeroLevelReply>().mLevel != HeroLevelReply.Refused) CostMoney(price);
    });
}
