namespace Tavoro.Hotfix;

// The order in which rewards are shown: by quality, rising when "isNormal" and else falling, then by goods id.
public sealed partial class UiManager
{
    /// <summary>The rewards of a table's reward text as sorted icons.</summary>
    public List<UIGoodsData> SortReward(string? reward, bool isNormal) => SortReward(Tool.GetRewards(reward), isNormal);

    /// <summary>Rewards as sorted icons.</summary>
    public List<UIGoodsData> SortReward(List<RewardData>? rewards, bool isNormal) =>
        SortGoods(rewards?.Select(reward => new UIGoodsData(reward)) ?? [], isNormal);

    /// <summary>Sorts delivered goods in place, after giving those without a quality the one of their table row.</summary>
    public NetArray<MallRspData> SortReward(NetArray<MallRspData> delivered, bool isNormal)
    {
        foreach (var goods in delivered.Items.Where(goods => goods is { mQuality: < 1, IsPropsDelivery: false }))
            goods.mQuality = TableQuality(goods) ?? goods.mQuality;

        delivered.Value?.Sort((a, b) => Rank(a.mQuality, a.mGoodsId, isNormal).CompareTo(Rank(b.mQuality, b.mGoodsId, isNormal)));
        return delivered;
    }

    /// <summary>Sorts icons of any origin as rewards are sorted.</summary>
    public List<UIGoodsData> SortGoods(IEnumerable<UIGoodsData> goods, bool isNormal) =>
        [.. goods.OrderBy(item => Rank(item.Quality, item.Gid, isNormal))];

    /// <summary>Credits an entry as a delivery does, and gives it back with its amount of gold written in.</summary>
    public MallRspData GetNum(MallRspData itemData)
    {
        MallDao.Instance.Credit(itemData);
        return itemData;
    }

    static (int, int) Rank(int quality, int goodsId, bool isNormal) => (isNormal ? quality : -quality, goodsId);

    static int? TableQuality(MallRspData goods) => ArticleDao.Instance.GetArticleInfo(goods.mId) is { } article
        ? UserDao.Instance.IsNumABTest() ? article.NewQuality : article.Quality
        : ArticleDao.Instance.GetGoodsInfo(goods.mGoodsId)?.Quality;
}
