namespace Tavoro.Hotfix;

/// <summary>A tier of a recharge ladder, on a GalaTier: it leads to the mall until it is reached, and is then claimed.</summary>
public class RechargeItem : ItemRender<RechargeItemInfo>
{
    const int GoodsInView = 4;

    readonly GoodsStrip goods;
    readonly GoOrClaim buttons;

    /// <param name="hub">The form that closes when the player goes to the mall.</param>
    /// <param name="claim">Is given the id of a tier whose button is tapped.</param>
    /// <param name="go">The name of the button that leads there.</param>
    public RechargeItem(Node node, UIFormId hub, Action<int> claim, string go = "Recharge") : base(node)
    {
        goods = new(node.Find("Content/Scroll View"), GoodsInView) { NamesLoneGoods = true };
        buttons = new(
            go: node.OnClick($"Content/{go}", () => UiManager.Instance.GoToMall(hub)),
            claim: node.OnClick("Content/GetBtn", GetAward),
            mark: node.Find("Content/Tip"));

        void GetAward() => claim(Data.Data.mId);
    }

    public override void Update()
    {
        var tier = Data.Data;
        Node.ShowTierChest("Emblem", "Trough/View/Chest");
        Node.SetText("Title/Tip", tier.mTitle);
        Node.SetText("Title/Progress", $"({Math.Min(tier.mAccomplishNumber, tier.mTargetNumber)}/{tier.mTargetNumber})");
        Node.Find<Image>("Title/Bar/Fill").Fill = (float)tier.mAccomplishNumber / Math.Max(tier.mTargetNumber, 1);
        Node.SetActive("Due", tier.State == ClaimState.Claimable);
        buttons.Show(tier.State);
        goods.Show(tier.mAward);
    }
}
