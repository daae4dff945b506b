namespace Tavoro.Hotfix;

/// <summary>A row of the template GalaRow: a title, some goods, and the button that claims them.</summary>
public abstract class GiftRow<TData> : ItemRender<TData>
{
    readonly Text title;
    readonly GoodsStrip goods;
    readonly ClaimButton button;

    /// <param name="mark">The node that shows on a claimed row.</param>
    protected GiftRow(Node node, string mark = "GetFinish") : base(node)
    {
        (title, goods) = (node.Find<Text>("BgImage/IconBg/Tip"), new(node.Find("Scroll View")) { NamesLoneGoods = true });
        button = new(node.OnClick("GetBtn", OnGetReward), node.Find(mark));
    }

    protected abstract string Title { get; }

    protected abstract List<RewardData> Rewards { get; }

    protected abstract ClaimState State { get; }

    public override void Update()
    {
        title.Value = Title;
        goods.Show(Rewards);
        button.Show(State);
    }

    /// <summary>The button was tapped, which it can be only while the row is claimable.</summary>
    protected abstract void OnGetReward();
}
