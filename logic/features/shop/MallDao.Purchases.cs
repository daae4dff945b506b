using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// Goods for diamonds or for nothing.
public sealed partial class MallDao
{
    /// <summary>Buys goods for diamonds; false, after the prompt, when the player holds fewer than <paramref name="cost"/>.</summary>
    /// <param name="type">A <see cref="GoodsSource"/>.</param>
    public bool BuyMallGoods(int type, int id, int cost, int num)
    {
        if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, cost)) return false;

        GMDebug.Log($"开始购买商品：{id}");
        Send(Command_BuyMall, new MallSendData(id, num, type));
        return true;
    }

    /// <summary>Asks for goods that cost nothing; <paramref name="type"/> is the <see cref="GoodsSource"/> that offered them.</summary>
    public void RewardMallGoods(int id, int type, int num)
    {
        GMDebug.Log($"给与奖励商品：{id}");
        Send(Command_RewardMall, new MallSendData(id, num, type));
    }

    /// <summary>Buys an article at its single price, if the player holds the <paramref name="diamond"/> that it comes to.</summary>
    public void ReqBuyArticle(int id, int diamond, int num)
    {
        if (id > 0 && num > 0 && ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, diamond))
            Send(Command_MallBuyArticle, new IntKeyIntValue(id, num));
    }

    void ListenForPurchases()
    {
        On<MallBuyReply>(Command_BuyMall, BuyMallRec);
        On<MallBuyReply>(Command_RewardMall, RewardMallRec);
    }

    void BuyMallRec(MallBuyReply reply)
    {
        var isRefused = reply.mValue == NetValue.Refused;
        GMDebug.Log("商品购买结束");
        GMDebug.Log(isRefused ? "数据错误，商品购买失败" : "商品购买成功");
        if (isRefused) return;

        PushTaskEvent(TaskEvent.MallPurchases, reply.mCount);
        if (reply.mType is GoodsSource.GiftPage or GoodsSource.BoxPage) AnnouncePurchase(reply.mId);
    }

    void RewardMallRec(MallBuyReply reply)
    {
        var isRefused = reply.mValue == NetValue.Refused;
        GMDebug.Log("商品奖励结束");
        GMDebug.Log(isRefused ? "数据错误，商品奖励失败" : "商品奖励成功");
        if (!isRefused && reply.mType == GoodsSource.GiftPage) AnnouncePurchase(reply.mId);
    }
}
