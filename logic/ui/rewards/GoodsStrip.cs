namespace Tavoro.Hotfix;

/// <summary>Goods side by side in a scroll view, which moves only when they are more than it has room for.</summary>
/// <param name="scrollView">Holds the template Viewport/Content/UIGoodsItem.</param>
/// <param name="room">How many goods stand still.</param>
public sealed class GoodsStrip(Node scrollView, int room = 3)
{
    const string ContentPath = "Viewport/Content";

    readonly ScrollView scroll = scrollView.Find<ScrollView>("");
    readonly LayoutGroup group = scrollView.Find<LayoutGroup>(ContentPath);
    readonly bool namesAll = scrollView.TryFind($"{ContentPath}/UIGoodsItem/Name") is { Active: true };
    readonly Sides layoutPadding = scrollView.Find<LayoutGroup>(ContentPath).Padding;

    /// <summary>Whether goods that stand still do so in the middle.</summary>
    public bool IsCentred { get; init; }

    /// <summary>Whether goods that are alone in the strip show their name beside them. Where the layout shows names, all do.</summary>
    public bool NamesLoneGoods { get; init; }

    public ItemGroup<UIGoodsData> Cells { get; } = UIGoodsItem.Group(scrollView.Find($"{ContentPath}/UIGoodsItem"));

    /// <summary>Shows the rewards of a table's text, the best first.</summary>
    public void Show(string? rewards) => Show(Tool.GetRewards(rewards));

    /// <summary>Shows rewards, the best first.</summary>
    public void Show(List<RewardData>? rewards) => Show(UiManager.Instance.SortReward(rewards, isNormal: false));

    /// <summary>Shows goods in the order given, from the left end on.</summary>
    public void Show(IEnumerable<UIGoodsData> goods)
    {
        List<UIGoodsData> shown = [.. goods];
        if (namesAll) shown.ForEach(each => each.ShowName = true);
        else if (NamesLoneGoods && shown is [var lone]) lone.ShowName = true;
        Cells.Show(shown);
        scroll.Horizontal = Cells.Count > room;
        if (IsCentred) group.Padding = scroll.Horizontal ? layoutPadding : new(SpareWidth() / 2, 0, 0, 0);
        scroll.JumpTo(Vector2.Zero);
    }

    float SpareWidth() => scrollView.Width - (group.Measure(scrollView.Width).X - group.Padding.Sum.X);
}
