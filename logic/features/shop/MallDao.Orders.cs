using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// Real money: the server makes an order, the platform takes the payment, and only the server's delivery credits anything.
public sealed partial class MallDao
{
    /// <summary>The states of a payment that the game knows; any other has failed.</summary>
    public const int PaySucceeded = 1, PayPending = 12;

    const int OrderIntervalMillis = 1000, CentsPerYuan = 100;

    List<string>? mOrderList;
    long mCurOrderTime;

    static string OrderCacheKey => $"OrderC{UserDao.Instance.UserData.mRoleId}";

    /// <summary>This player's orders whose payment is pending, oldest first; they outlive the program.</summary>
    List<string> OrderCache => mOrderList ??= GameEntryBase.Setting.GetObject<List<string>>(OrderCacheKey) ?? [];

    /// <summary>Takes the platform's word on the payment of an order.</summary>
    [CallableFromOutside]
    public static void ToPayStatus(string order, int status)
    {
        if (status == PayPending) Instance.SetOrderCache(order);
        Instance.Send(Command_MallToPayStatus, new NetKeyValue<string, int>(order, status));
    }

    /// <summary>Buys goods for real money. A second call within a second is taken for a slip of the finger.</summary>
    public void BuyChargeGoods(int id)
    {
        if (GMTimeUtils.CurrentTimeMillis() - mCurOrderTime < OrderIntervalMillis) return;

        mCurOrderTime = GMTimeUtils.CurrentTimeMillis();
        GMDebug.Log($"购买商品请求{id}");
        Send(Command_BuyCharge, new MallSendData(id, mOrderId: GetOrderCache()));
    }

    static string ProductIdOf(PrizesData goods) => goods.mIosId.IsNullOrEmpty() ? $"{goods.mId}" : goods.mIosId;

    static void HandToPayment(MallRspOrderId order)
    {
        if (LoginDao.Instance is not { LoginData: { } login, Area: { } area })
        {
            GMDebug.LogWarning($"Order {order.mOrderId} is not paid: the login names no area");
            return;
        }

        var goods = order.mPrizesData;
        var payment = new ChargePayData(
            order.mOrderId, $"{goods.mType}", goods.Price * CentsPerYuan, login.mLoginId, $"{area.Id}", area.mName, login.mPlayerId,
            UserDao.Instance.UserData.mRoleName, ProductIdOf(goods), goods.mName, goods.mDesc, order.mOrderSign);
        GameEntry.Platform.ToPay(order.mId, Tool.Serialize(payment));
    }

    void ListenForOrders()
    {
        On(Command_BuyCharge, reply => BuyMallChargeRec(reply.Read<MallRspOrderId>(), (reply.Request as MallSendData)?.mOrderId));
        OnError(Command_BuyCharge, () => GMDebug.Log("计费订单号获取失败"));
    }

    void ForgetOrders()
    {
        mOrderList = null;
        mCurOrderTime = 0;
    }

    /// <param name="settled">The unconfirmed order that went with the request.</param>
    void BuyMallChargeRec(MallRspOrderId order, string? settled)
    {
        if (order.mOrderId.IsNullOrEmpty())
        {
            GMDebug.Log("计费订单号没有返回");
            return;
        }

        GMDebug.Log("计费订单号获取成功");
        DeleOrderCache(settled);
        HandToPayment(order);
    }

    void ChargeRewardSuccess(MallRspOrderId order)
    {
        var (goods, login) = (order.mPrizesData, LoginDao.Instance.LoginData);
        AnnouncePurchase(order.mId);
        PushTaskEvent(TaskEvent.YuanPaid, goods.mPrice);
        if (!order.mOrderId.IsNullOrEmpty())
        {
            Push(EventId_PlumetaEvent, Plumeta_UserPay, new Dictionary<string, object>
            {
                ["userId"] = login?.mLoginId ?? "",
                ["serverId"] = login?.AreaID ?? 0,
                ["cpOrderId"] = order.mOrderId,
                ["amount"] = goods.Price * CentsPerYuan,
                ["productId"] = ProductIdOf(goods),
                ["productName"] = goods.mName,
            });
        }

        SlotsDao.Instance.SlotsSend(SlotsDao.AskPage);
    }

    string GetOrderCache() => OrderCache.FirstOrDefault("");

    void SetOrderCache(string order)
    {
        if (order.IsNullOrEmpty() || OrderCache.Contains(order)) return;

        OrderCache.Add(order);
        SaveOrderCache();
    }

    void DeleOrderCache(string? order)
    {
        if (order != null && OrderCache.Remove(order)) SaveOrderCache();
    }

    void SaveOrderCache()
    {
        GameEntryBase.Setting.SetObject(OrderCacheKey, OrderCache);
        GameEntryBase.Setting.Save();
    }
}
