namespace Tavoro.Hotfix;

/// <summary>A row of the supply draw's pool: its best goods with their name, and a mark if the row asks for one.</summary>
public sealed class PropsDeliveryShowItem(Node node) : ItemRender<GMPropsDeliveryRewardInfo>(node)
{
    readonly UIGoodsItem cell = new(node.Find("UIGoodsItem"), UIGoodsItem.GlowByQuality);

    public override void Update()
    {
        Node.SetActive("Image_Tip", Data.Launch == 1);
        cell.Hide();
        if (UiManager.Instance.SortReward(Data.Reward, isNormal: false) is not [var best, ..]) return;

        best.ShowName = true;
        cell.SetData(best);
    }
}
