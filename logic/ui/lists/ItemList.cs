namespace Tavoro.Hotfix;

/// <summary>A recycling list of any length whose cells are drawn by one class of item.</summary>
public sealed class ItemList<TData>
{
    readonly Dictionary<Node, ItemRender<TData>> items = [];
    readonly Func<Node, ItemRender<TData>> makeItem;

    /// <summary>Where to scroll once there are entries.</summary>
    Func<TData, bool>? firstPlace;

    /// <summary>Binds a layout's list; <paramref name="makeItem"/> is called once for each cell that it comes to need.</summary>
    public ItemList(Node scrollView, Func<Node, ItemRender<TData>> makeItem)
    {
        this.makeItem = makeItem;
        ScrollList = ScrollList.On(scrollView);
        ScrollList.onItemRender += Render;
    }

    public ScrollList ScrollList { get; }

    /// <summary>The entries as they were at the last <see cref="Show"/>.</summary>
    public IReadOnlyList<TData> Entries { get; private set; } = [];

    /// <summary>Whether there is nothing to show, and not only because the server has yet to say what.</summary>
    public bool IsKnownEmpty => Entries.Count == 0 && ScrollList.Node.Get<AwaitedRows>() is not { IsAwaited: true };

    /// <summary>The items that show an entry just now, in no order.</summary>
    public IEnumerable<ItemRender<TData>> Items => items.Values.Where(item => item.Node.Active);

    /// <summary>What a click on a cell does, for items that were not given a callback of their own.</summary>
    public Action<TData>? callback { get; set; }

    /// <summary>Shows these entries, keeping the scroll position.</summary>
    public void Show(IEnumerable<TData> entries)
    {
        Entries = [.. entries];
        ScrollList.ChildCount = Entries.Count;
        if (firstPlace != null && Entries.Count > 0) ScrollTo(firstPlace);
    }

    /// <summary>Shows these entries from the first on.</summary>
    public void ShowFromTop(IEnumerable<TData> entries)
    {
        ScrollList.ChildCount = 0;
        Show(entries);
    }

    /// <summary>
    /// Scrolls to the first entry of a kind, with the one before it still in view; to the top if there is none. A list whose entries have
    /// yet to come scrolls as they do.
    /// </summary>
    public void ScrollTo(Func<TData, bool> isWanted)
    {
        firstPlace = Entries.Count == 0 ? isWanted : null;
        ScrollList.SetPosition(Math.Max(0, Entries.Index().FirstOrDefault(entry => isWanted(entry.Item)).Index - 1));
    }

    /// <summary>Draws the entries in view anew.</summary>
    public void Refresh() => ScrollList.RefreshViewItem();

    void Render(int index, Node cell)
    {
        if (!items.TryGetValue(cell, out var item))
        {
            items[cell] = item = makeItem(cell);
            item.callback ??= Report;
            LeadingRow.Join(cell);
        }
        item.SetData(Entries[index]);
    }

    void Report(TData data) => callback?.Invoke(data);
}
