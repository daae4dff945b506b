namespace Tavoro.Hotfix;

/// <summary>What forms do with the goods of a delivery.</summary>
public static class DeliveredGoods
{
    extension(UiManager ui)
    {
        /// <summary>Sorts delivered goods in place, after giving those without a quality the one of their table row.</summary>
        public NetArray<MallRspData> SortReward(NetArray<MallRspData> delivered, bool isNormal)
        {
            foreach (var goods in delivered.Items.Where(goods => goods is { mQuality: < 1, IsPropsDelivery: false }))
                goods.mQuality = TableQuality(goods) ?? goods.mQuality;

            delivered.Value?.Sort((a, b) => OrderOf(a).CompareTo(OrderOf(b)));
            return delivered;

            (int, int) OrderOf(MallRspData goods) => UiManager.RewardOrder(goods.mQuality, goods.mGoodsId, isNormal);
        }

        /// <summary>Credits an entry as a delivery does, and gives it back with its amount of gold written in.</summary>
        public MallRspData GetNum(MallRspData itemData)
        {
            MallDao.Instance.Credit(itemData);
            return itemData;
        }
    }

    static int? TableQuality(MallRspData goods) => ArticleDao.Instance.GetArticleInfo(goods.mId) is { } article
        ? UserDao.Instance.IsNumABTest() ? article.NewQuality : article.Quality
        : ArticleDao.Instance.GetGoodsInfo(goods.mGoodsId)?.Quality;
}
