/*
 * Writes one bracket as a range of places with its goods, taking the start of the range from the
 * bracket before it.
 */
namespace Tavoro.Hotfix;

/// <summary>A range of places with its goods.</summary>
sealed class CrossServerLeagueRewardRankItem(Node node) : ItemRender<GMCrossServerLeagueInfo>(node)
{
    readonly GoodsStrip goods = new(node.Find("Reward"), room: 4);

    public override void Update()
    {
        // Data.Rank is the last place of the bracket. With brackets ending at 1, 3 and 10, the
        // third starts at 3 + 1 and reads 4-10, while the first starts at 0 + 1 and reads as the
        // single place 1.
        var first = CrossServerLeagueDao.Instance.GetNextRank(Data.Level, Data.Rank);
        var places = first == Data.Rank ? $"第{Data.Rank}名" : $"第{first}-{Data.Rank}名";
        Node.SetImage("", RankPlace.RowSprite(Data.Rank, isOwn: false));
        Node.SetText("Rank", places.WrapColor(Data.Rank switch { 1 => "F5F75D", 2 => "5DF785", _ => "FFFFFF" }));
        goods.Show(Tool.GetRewards(Data.Reward).Select(reward => new UIGoodsData(reward)));
    }
}
