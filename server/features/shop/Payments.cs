namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// Orders for real money. There is no payment provider to ask, so the client's word that it has paid is taken, and only while
/// <see cref="Orders.FreePurchases"/> allows it.
/// </summary>
static class Payments
{
    const int NoSuchOrder = 40203, AlreadyDelivered = 40204, PaymentsClosed = 40206;

    /// <summary>A role's older orders are forgotten, paid or not.</summary>
    const int MostOrders = 50;

    /// <summary>Delivers goods as if they had been ordered and paid for.</summary>
    public static void Simulate(Player player, int goodsId) => Pay(player, NewOrder(player, goodsId));

    // The older order that a request carries was never reported as paid, so there is nothing to deliver for it.
    [Command(Command_BuyCharge)]
    static MallRspOrderId MakeOrder(Player player, MallSendData wish)
    {
        RequireOpenTill(player);
        var order = NewOrder(player, wish.mId);
        return Describe(order, RequireGoods(player, order));
    }

    [Command(Command_MallToPayStatus)]
    static void HearStatus(Player player, NetKeyValue<string, int> report)
    {
        RequireOpenTill(player);
        var orders = player.State<OrderBook>().Latest;
        if (report.Value == MallDao.PaySucceeded) Pay(player, orders.Find(order => order.Id == report.Key));
        else if (report.Value != MallDao.PayPending) orders.RemoveAll(order => order.Id == report.Key && !order.IsPaid);
    }

    static Order NewOrder(Player player, int goodsId)
    {
        var book = player.State<OrderBook>();
        var order = new Order { Id = $"{player.RoleId}-{++book.LastNumber}", GoodsId = goodsId, MadeAt = player.Now };
        book.Latest = [.. book.Latest.Append(order).TakeLast(MostOrders)];
        return order;
    }

    static void Pay(Player player, Order? order)
    {
        Refusal.Unless(order != null, NoSuchOrder);
        Refusal.Unless(!order.IsPaid, AlreadyDelivered);

        // Another order may have used up the limit since this one was made.
        var goods = RequireGoods(player, order);
        order.IsPaid = true;
        OwedGold.Deliver(player, new(Rewards.GiveUnseen(player, goods.mPrizes)) { mOrderList = [Describe(order, goods)] });

        TaskEvents.Report(player, TaskEvent.YuanPaid, goods.mPrice);
        player.Raise(new Sold(goods, 1));
        player.Raise(new Paid(goods.mId, goods.Price));
    }

    static void RequireOpenTill(Player player) => Refusal.Unless(Orders.Of(player.World).FreePurchases, PaymentsClosed);

    static PrizesData RequireGoods(Player player, Order order) =>
        Catalogue.Require(player, new(order.GoodsId, 1, GoodsSource.Order), PrizesData.RealMoney, order.MadeAt);

    static MallRspOrderId Describe(Order order, PrizesData goods) => new(order.GoodsId, order.Id, mOrderSign: "", goods);

    [Saved("payment-orders")]
    sealed class OrderBook
    {
        public long LastNumber;
        public List<Order> Latest = [];
    }

    sealed class Order
    {
        public string Id = "";
        public int GoodsId;
        public long MadeAt;
        public bool IsPaid;
    }
}
