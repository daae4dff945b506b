using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The supply draw: one pool, of which each phase features some goods. Odds and price are the server's.</summary>
public sealed class PropsDeliveryDao : BaseDao<PropsDeliveryDao>
{
    /// <summary>The id of the activity, and of its red point.</summary>
    public const int Activity = 100800;

    /// <summary>The values of the first parameter of <see cref="SendData"/>.</summary>
    public const int AskState = 1, Draw = 2;

    /// <summary>The rows of the table ButtonConfigureInfo that hold the prices of one draw and of ten.</summary>
    public const int OneButton = 1001, TenButton = 1002;

    /// <summary>What <see cref="EventId_PropsDeliveryRefreshData"/> tells of.</summary>
    public const int NewState = 0, Drawn = 1;

    bool mFirst = true;

    /// <summary>Null until the server has answered.</summary>
    public PropsDeliveryData? PropsDeliveryData { get; private set; }

    /// <summary>What the last draw has won; null if it was refused.</summary>
    public DrawPrizes? Prizes { get; private set; }

    /// <summary>Whether the form is there to show a draw; otherwise the store shows its prizes.</summary>
    public bool IsWatched { get; set; }

    /// <summary>A button's price in currency; half of it is rounded down.</summary>
    public static int PriceOf(GMButtonConfigureInfo row, bool isHalved) => isHalved ? row.CurrencyNumber / 2 : row.CurrencyNumber;

    public override void InitData()
    {
        On<PropsDeliveryData>(Command_PropsDeliveryData, RecState);
        On<PropsDeliveryRewardData>(Command_PropsDeliveryLotttery, RecDraw);
        OnError(Command_PropsDeliveryLotttery, () => RecDraw(new()));
    }

    public override void Init()
    {
        if (ActivityDao.Instance.IsOpen(Activity)) SendData(AskState);
    }

    public override void RstData()
    {
        PropsDeliveryData = null;
        Prizes = null;
        mFirst = true;
    }

    /// <summary>
    /// Asks for the state, or draws <paramref name="y"/> times: 1 or 10. A second draw would count on the tickets that the first is taking.
    /// </summary>
    public void SendData(int x, int y = 0)
    {
        if (x == AskState) Query(Command_PropsDeliveryData);
        else if (x == Draw && !IsUnanswered(Command_PropsDeliveryLotttery))
            Send(Command_PropsDeliveryLotttery, new NetIntValue(y));
    }

    /// <summary>The goods of the preview, the best first: with 0 the ordinary ones, else those that are featured.</summary>
    public List<UIGoodsData> GetGoods(int type) => GoodsOf(row => row.IsShow == 1 && IsFeatured(row) == (type != 0));

    /// <summary>The featured goods that the form itself shows, the best first.</summary>
    public List<UIGoodsData> GetRecommendGoods() => GoodsOf(row => row.MainPush == 1 && IsFeatured(row));

    static List<UIGoodsData> GoodsOf(Func<GMPropsDeliveryRewardInfo, bool> isWanted) =>
    [
        .. HotfixGameEntry.DataTable.All<GMPropsDeliveryRewardInfo>().Where(isWanted)
            .SelectMany(row => Tool.GetRewards(row.Reward))
            .Select(reward => new UIGoodsData(0, reward.gid, reward.nums))
            .OrderByDescending(goods => goods.Quality),
    ];

    // No delivery follows a draw, so gold and MP are credited here.
    static void Credit(MallRspData prize)
    {
        prize.IsPropsDelivery = true;
        if (prize is { mType: MallRspData.Gold, mGoodsId: < 1 }) GMDebug.Error("十连抽抽取的一个道具gid为0");
        else MallDao.Instance.Credit(prize);
    }

    bool IsFeatured(GMPropsDeliveryRewardInfo row) => row.Type == PropsDeliveryData?.mActivityTime;

    void RecState(PropsDeliveryData state)
    {
        PropsDeliveryData = state;
        Push(EventId_PropsDeliveryRefreshData, userData: NewState);
        RefreshRedDotNum();
    }

    // The answer at the login lights the dot, and the one to the form's opening puts it out.
    void RefreshRedDotNum()
    {
        RedDotDao.Instance.RefreshRedDotData(Activity, mFirst ? 1 : 0);
        mFirst = false;
    }

    void RecDraw(PropsDeliveryRewardData reply)
    {
        Prizes = null;
        if (reply.mValue == PropsDeliveryRewardData.Done)
        {
            PropsDeliveryData?.mFirstLuckDraw = false;
            MallDao.Instance.KeepReceipt(reply.mReceipt);
            reply.mReward.ForEach(Credit);
            Prizes = new(reply.mReward);
        }
        else GMDebug.Log("抽奖失败");
        PushNow(EventId_PropsDeliveryRefreshData, userData: Drawn);
        if (!IsWatched) Prizes?.Show();
    }
}
