namespace Tavoro.Hotfix;

/// <summary>A row or column of entrances. Its buttons are made as they are needed, and then used again by their place.</summary>
sealed class EntranceBar(Node node, Func<GMActivityEnterInfo, Node, Node> makeButton)
{
    readonly List<ActivityButtonItem> buttons = [];

    public Node Node => node;

    public bool IsEmpty => !buttons.Exists(button => button.IsShow());

    /// <summary>Whether folding would hide anything.</summary>
    public bool CanFold => buttons.Exists(button => button.Folds);

    /// <summary>Shows these entrances. A button that keeps its entrance is not drawn anew.</summary>
    public void Show(List<int> ids)
    {
        var rows = ids.Select(HotfixGameEntry.DataTable.Find<GMActivityEnterInfo>).OfType<GMActivityEnterInfo>().ToList();
        foreach (var (place, row) in rows.Index())
        {
            if (place == buttons.Count) buttons.Add(new(makeButton(row, node)));

            var button = buttons[place];
            if (button.IsShow() && button.Data == row) button.Refresh();
            else button.SetData(row);
        }
        foreach (var spare in buttons.Skip(rows.Count)) spare.Hide();
    }

    /// <inheritdoc cref="ActivityButtonItem.ChangeStatus"/>
    public void ChangeStatus(bool isUnfolded) => buttons.ForEach(button => button.ChangeStatus(isUnfolded));
}
