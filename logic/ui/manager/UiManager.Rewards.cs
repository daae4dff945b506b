namespace Tavoro.Hotfix;

// The order in which rewards are shown: by quality, rising when "isNormal" and else falling, then by goods id.
public sealed partial class UiManager
{
    /// <summary>The rewards of a table's reward text as sorted icons.</summary>
    public List<UIGoodsData> SortReward(string? reward, bool isNormal) => SortReward(Tool.GetRewards(reward), isNormal);

    /// <summary>Rewards as sorted icons.</summary>
    public List<UIGoodsData> SortReward(List<RewardData>? rewards, bool isNormal) =>
        SortGoods(rewards?.Select(reward => new UIGoodsData(reward)) ?? [], isNormal);

    /// <summary>Sorts icons of any origin as rewards are sorted.</summary>
    public List<UIGoodsData> SortGoods(IEnumerable<UIGoodsData> goods, bool isNormal) =>
        [.. goods.OrderBy(item => RewardOrder(item.Quality, item.Gid, isNormal))];

    /// <summary>The key by which a reward is sorted.</summary>
    internal static (int, int) RewardOrder(int quality, int goodsId, bool isNormal) => (isNormal ? quality : -quality, goodsId);
}
