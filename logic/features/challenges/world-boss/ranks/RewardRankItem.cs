/*
 * Draws one step of the rewards by percent, lit when its rank is the RewardRank that the DAO has
 * worked out from the player's percent.
 */
namespace Tavoro.Hotfix;

/// <summary>The reward for standing within a percent of all; the player's own step is lit.</summary>
sealed class RewardRankItem(Node node) : ItemRender<GMWorldBossData.RewardRankData>(node)
{
    const float Hundred = 100;

    readonly ItemGroup<UIGoodsData> goods = UIGoodsItem.Group(node.Find("PanelReward/UIGoodsItem90/Panel/UIGoodsItem"));

    public override void Update()
    {
        var isOwn = Data.mRank == WorldBossDao.Instance.RewardRank;
        Node.SetActive("Image1", !isOwn);
        Node.SetActive("Image2", isOwn);
        Node.SetText("TextPercent", $"{Data.mDamagePercent}%");
        Node.SetText("TextDamage", $"{Data.mNeedDamage}");
        // The smaller the percent, the fuller the image: 5 fills 0.95 of it.
        Node.Find<Image>("Rank/ImgRank").Fill = 1 - Data.mDamagePercent / Hundred;
        // Missing rewards show as an empty group.
        goods.Show(Data.mRewards?.Select(reward => new UIGoodsData(reward)) ?? []);
    }
}
