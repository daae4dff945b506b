namespace Tavoro.Hotfix;

/// <summary>Shows what a chest or a prize holds, the best first.</summary>
public sealed class RewardGoodsForm(Node root) : UIBaseForm
{
    const string GridPath = "Content/Scroll View/Viewport/Content";

    readonly ScrollView scroll = root.Find<ScrollView>("Content/Scroll View");
    readonly GridGroup grid = root.Find<GridGroup>(GridPath);
    readonly ItemGroup<UIGoodsData> icons = UIGoodsItem.Group(root.Find($"{GridPath}/UIGoodsItem"));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("CommonBg/Bg/Close", CloseQuietly);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var goods = UiManager.Instance.SortReward(Link.DataOf<List<RewardData>>(userData), isNormal: false);
        foreach (var item in goods) item.ShowName = true;

        icons.Show(goods);
        UIGoodsItem.PopIn(icons);
        grid.Padding = grid.Padding with { Top = goods.Count switch { <= 3 => 144, <= 6 => 40, _ => 20 } };
        scroll.JumpTo(Vector2.Zero);
    }
}
