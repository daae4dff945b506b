using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The pages of the mall, kept while it is open, and its free boxes.
public sealed partial class MallDao
{
    readonly Dictionary<int, GiftPrizesData> mGiftPrizesDic = [];

    /// <summary>Asks for the page of a mall type.</summary>
    public void RequestGiftPrizes(int type) => Query(Command_RequsetGiftPrizes, new MallSendData(mType: type));

    /// <summary>Asks for the page of a mall type after its goods have been renewed.</summary>
    public void RequestRefreshGiftPrizes(int type) => Query(Command_ReqRefreshGiftPrizes, new MallSendData(mType: type));

    /// <summary>Opens the free box of a kind.</summary>
    public void OpenFreeBox(int type) => Send(Command_MallOpenFreeBox, new MallSendData(mType: type));

    public void SpeedUpFreeBox() => Query(Command_MallSpeedUpFreeBox);

    /// <summary>The page of a mall type; null until it has arrived.</summary>
    public GiftPrizesData? GetGiftPrizesDataByType(int type) => mGiftPrizesDic.GetValueOrDefault(type);

    /// <summary>Forgets the page of a mall type; 0 forgets them all.</summary>
    public void ClearGiftPrizesDatas(int type)
    {
        if (type < 1) mGiftPrizesDic.Clear();
        else mGiftPrizesDic.Remove(type);
    }

    public GMMallInfo? GetMallInfoByType(int type) => HotfixGameEntry.DataTable.All<GMMallInfo>().FirstOrDefault(row => row.Type == type);

    void ListenForPages()
    {
        On(Command_RequsetGiftPrizes, RequestGiftPrizesRec);
        On(Command_ReqRefreshGiftPrizes, RequestGiftPrizesRec);
        On(Command_MallSpeedUpFreeBox, RequestGiftPrizesRec);
        On<FreeBoxData>(Command_MallOpenFreeBox, RecOpenFreeBox);
    }

    void RequestGiftPrizesRec(ServerReply reply)
    {
        GMDebug.Log("获取商店数据结束");
        if (reply.Data.IsNullOrEmpty()) return;
        if (Tool.DeSerialize<GiftPrizesData>(reply.Data) is not { mType: > 0 } page)
        {
            GMDebug.Log("数据错误");
            return;
        }

        page.mValue = [.. page.mValue.OrderBy(goods => goods.Price)];
        mGiftPrizesDic[page.mType] = page;
        Push(EventId_GiftEvent, Constant.Notification.RequestGiftPrizes);
    }

    // In the pages themselves: the row that was tapped may have been scrolled away, or its tab left.
    void AnnouncePurchase(int goodsId)
    {
        foreach (var goods in mGiftPrizesDic.Values.SelectMany(page => page.mValue).Where(goods => goods.mId == goodsId))
        {
            goods.mLimit = goods.mLimit > 0 ? goods.mLimit - 1 : goods.mLimit;
            goods.mIsFirst = false;
        }

        Push(EventId_GiftEvent, BuyGiftCharge, goodsId);
    }

    void RecOpenFreeBox(FreeBoxData box)
    {
        if (GetGiftPrizesDataByType(GiftPrizesData.BoxPage) is not { } page)
        {
            GMDebug.LogWarning($"Free box {box.mType} has changed after its page was closed");
            return;
        }

        page.mFreeBoxData = page.mFreeBoxData.ConvertAll(held => held.mType == box.mType ? box : held);
        Push(EventId_FreeBox, RefreshFreeBox, box);
    }
}
