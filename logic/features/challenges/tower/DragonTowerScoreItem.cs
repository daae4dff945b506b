namespace Tavoro.Hotfix;

/// <summary>A grade's medal, its time and its rewards, as many as the card has places for.</summary>
sealed class DragonTowerScoreItem(Node node) : ItemRender<DragonTowerScoreItem.DragonTowerScoreData>(node)
{
    const int Places = 4;

    readonly ItemGroup<UIGoodsData> slots = UIGoodsItem.Group(node.Find("Reward/UIGoodsItem"));

    public override void Update()
    {
        Node.SetImage("Score", ParamDao.Instance.GetDragonTowerScoreStr(Data.score));
        Node.SetText("Time", Data.score + 1 == DragonTowerRules.BestGrade ? $"{Data.seconds}秒内才能上楼" : $"{Data.seconds}秒内");
        slots.Show(UiManager.Instance.SortReward(Data.rewards, isNormal: false).Take(Places));
    }

    /// <param name="score">0 for S, 1 for A, 2 for B.</param>
    /// <param name="seconds">The longest fight that still earns it.</param>
    public sealed record DragonTowerScoreData(int score, int seconds, List<RewardData> rewards);
}
