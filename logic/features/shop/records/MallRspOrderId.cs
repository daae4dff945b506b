namespace Tavoro.Hotfix;

/// <summary>An order for the goods <paramref name="mId"/>, to be paid with real money.</summary>
/// <param name="mOrderId">Empty when none was made.</param>
/// <param name="mOrderSign">Passed on to the payment as it is.</param>
public sealed record MallRspOrderId(int mId, string? mOrderId, string? mOrderSign, PrizesData mPrizesData);

/// <summary>Delivered goods, with the orders that have paid for them.</summary>
public sealed class MallRspOrderData(IEnumerable<MallRspData> goods) : NetArray<MallRspData>(goods)
{
    /// <summary>Absent from a delivery that no payment has caused.</summary>
    public List<MallRspOrderId>? mOrderList;

    /// <summary>Above 0 when there is gold among the goods; every later <see cref="GoldReport"/> names it.</summary>
    public long mReceipt;
}
