namespace Tavoro.Hotfix;

/// <summary>An offer of either wheel's exchange.</summary>
sealed class TurntableExchangeItem(Node node, ITurntableStore store) : ExchangeOfferItem(node)
{
    protected override void SendExchange() => store.SendData(WheelRequest.Exchange, Data.mId);
}
