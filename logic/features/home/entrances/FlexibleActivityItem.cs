namespace Tavoro.Hotfix;

/// <summary>The bar of further entrances that folds out beside one, towards the middle of the screen.</summary>
sealed class FlexibleActivityItem
{
    /// <summary>From the middle of the entrance to the near end of the bar.</summary>
    const float Distance = 58;

    const float UnfoldSeconds = 0.18f;

    readonly Node node;
    readonly EntranceBar mButtonItemList;

    public FlexibleActivityItem(Node node)
    {
        this.node = node;
        mButtonItemList = new(node.Find("Content"), (_, row) => Layouts.Instantiate("Home/ActivityButton", row));
        Hide();
    }

    /// <summary>Lists its entrances anew.</summary>
    public void UpdateData() => mButtonItemList.Show(ActivityDao.Instance.GetExtActivityEnter(ActivityDao.FoldingQueue));

    /// <summary>Opens the bar, or closes it if it is open.</summary>
    public void Show()
    {
        node.Active = !node.Active;
        if (!node.Active) return;

        UpdateData();
        var (content, opensLeft) = (mButtonItemList.Node, node.Position.X > 0);
        content.Pivot = content.Pivot with { X = opensLeft ? 1 : 0 };
        content.AnchoredPosition = new(opensLeft ? -Distance : Distance, 0);
        content.Scale = new(0, 1);
        content.ScaleTo(1, UnfoldSeconds).Eased(Ease.OutBack);
    }

    public void Hide() => node.Active = false;
}
