/*
 * Sorts the rewards that come with each opening, shows them as icons that pop in, and fits the
 * frame, grid and scroll view to their count.
 */
namespace Tavoro.Hotfix;

/// <summary>Shows what a chest or a prize holds, the best first.</summary>
public sealed class RewardGoodsForm(Node root) : UIBaseForm
{
    const string GridPath = "Content/Scroll View/Viewport/Content";

    /// <summary>So much of the room above a single line of goods lies behind the title.</summary>
    const float SingleLineRise = 64;

    readonly Node frame = root.Find("CommonBg/Bg"), content = root.Find("Content");
    readonly ScrollView scroll = root.Find<ScrollView>("Content/Scroll View");
    readonly GridGroup grid = root.Find<GridGroup>(GridPath);
    readonly ItemGroup<UIGoodsData> icons = UIGoodsItem.Group(root.Find($"{GridPath}/UIGoodsItem"));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        // Added here and not in OnOpen, which runs at every opening and would stack up handlers.
        Node.OnClick("CommonBg/Bg/Close", CloseQuietly);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var goods = UiManager.Instance.SortReward(Link.DataOf<List<RewardData>>(userData), isNormal: false);
        foreach (var item in goods) item.ShowName = true;

        icons.Show(goods);
        UIGoodsItem.PopIn(icons);
        // Five goods, say, get a top padding of 40 and a height of 664; from seven on the height
        // stays at 720.
        var (padding, height) = goods.Count switch { <= 3 => (144, 520), <= 6 => (40, 664), _ => (20, 720) };
        grid.Padding = grid.Padding with { Top = padding };
        frame.Height = content.Height = height;
        scroll.Node.Nudge = new(0, goods.Count <= 3 ? SingleLineRise : 0);
        // The form object is reused, so the list could otherwise open where it was last scrolled
        // to.
        scroll.JumpTo(Vector2.Zero);
    }
}
