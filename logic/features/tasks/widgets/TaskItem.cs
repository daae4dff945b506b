namespace Tavoro.Hotfix;

/// <summary>The first of some rewards with its amount, on a button in the frame of its quality. A click shows them all.</summary>
/// <param name="icon">The path of its picture, as <paramref name="number"/> is that of its amount.</param>
public sealed class TaskItem(Node node, string icon = "Icon", string number = "Number") : ItemRender<List<RewardData>?>(node)
{
    readonly Image mIcon = node.Find<Image>(icon);
    readonly Text mNumber = node.Find<Text>(number);

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    public override void Update()
    {
        Show();
        mIcon.Enabled = mNumber.Node.Active = Data is [_, ..];
        if (Data is not [var first, ..]) return;

        mNumber.Value = first.GetStringNum();
        if (ArticleDao.Instance.GetGoodsInfo(first.gid) is not { } goods) return;

        UIUtils.ReplaceImageInAtlas(mIcon, goods.Icon);
        Node.Get<Image>()?.Load(QualityLook.FrameOf(goods.Quality));
    }

    /// <summary>Does what a click does.</summary>
    public void ShowReward()
    {
        if (Data is [_, ..]) UiManager.Instance.ShowRewardGoodsForm(Data);
        else GMDebug.Log("分数无法从GoodsInfo表读取数据，不显示");
    }

    protected override void OnClickButton() => ShowReward();
}
