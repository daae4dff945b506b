namespace Tavoro.Hotfix;

/// <summary>A short row, column or grid with one copy of a template for each entry. Copies that are left over wait hidden.</summary>
public sealed class ItemGroup<TData>
{
    readonly List<ItemRender<TData>> items = [];
    readonly Node template;
    readonly Func<Node, ItemRender<TData>> makeItem;

    /// <summary>Hides the template; its copies become its last siblings, and <paramref name="makeItem"/> is called once for each.</summary>
    public ItemGroup(Node template, Func<Node, ItemRender<TData>> makeItem)
    {
        (this.template, this.makeItem) = (template, makeItem);
        template.Active = false;
    }

    /// <summary>The number of entries.</summary>
    public int Count { get; private set; }

    /// <summary>The items of the entries, in their order.</summary>
    public IEnumerable<ItemRender<TData>> Items => items.Take(Count);

    /// <summary>What a click on a copy does, for items that were not given a callback of their own.</summary>
    public Action<TData>? callback { get; set; }

    public void Show(IEnumerable<TData> entries)
    {
        Count = 0;
        foreach (var entry in entries)
        {
            if (Count == items.Count) items.Add(MakeItem());
            var item = items[Count++];
            item.Node.Active = true;
            item.SetData(entry);
        }
        for (var spare = Count; spare < items.Count; spare++) items[spare].Node.Active = false;
    }

    /// <summary>Draws every entry anew.</summary>
    public void Refresh()
    {
        foreach (var item in Items) item.Update();
    }

    // Switched on first, so that the item doesn't hear of it before it has its data.
    ItemRender<TData> MakeItem()
    {
        var copy = template.Clone(template.Parent);
        copy.Name = items.Count.ToString();
        copy.Active = true;
        var item = makeItem(copy);
        LeadingRow.Join(copy);
        item.callback ??= data => callback?.Invoke(data);
        return item;
    }
}
