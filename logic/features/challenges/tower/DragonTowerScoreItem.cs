namespace Tavoro.Hotfix;

/// <summary>A grade's medal and its rewards, as many as the card has places for.</summary>
sealed class DragonTowerScoreItem(Node node) : ItemRender<DragonTowerScoreItem.DragonTowerScoreData>(node)
{
    const int Places = 4;

    readonly ItemGroup<UIGoodsData> slots = UIGoodsItem.Group(node.Find("Reward/UIGoodsItem"));

    public override void Update()
    {
        Node.SetImage("Score", ParamDao.Instance.GetDragonTowerScoreStr(Data.score));
        slots.Show(UiManager.Instance.SortReward(Data.rewards, isNormal: false).Take(Places));
    }

    /// <param name="score">0 for S, 1 for A, 2 for B.</param>
    public sealed record DragonTowerScoreData(int score, List<RewardData> rewards);
}
