namespace Tavoro.Hotfix;

/// <summary>An offer of a festival's exchange.</summary>
public sealed class FestivalExchangeItem(Node node, int mActivityId) : ExchangeOfferItem(node)
{
    protected override void SendExchange() => FestivalExchangeDao.Instance.SendData(FestivalExchangeDao.Exchange, mActivityId, Data.mId);
}
