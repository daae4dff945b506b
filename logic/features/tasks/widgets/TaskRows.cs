namespace Tavoro.Hotfix;

/// <summary>A scrolling column with one row for each task, always in the order in which they are given.</summary>
/// <param name="template">The name of the row in the view's content.</param>
sealed class TaskRows(Node scrollView, string template, Func<Node, ItemRender<ItemTaskEventInfo>> makeRow)
{
    readonly ScrollView scroll = scrollView.Find<ScrollView>("");
    readonly ItemGroup<ItemTaskEventInfo> rows = new(scrollView.Find($"Viewport/Content/{template}"), makeRow);

    public void Show(IEnumerable<ItemTaskEventInfo> tasks) => rows.Show(tasks);

    public void ScrollToTop() => scroll.JumpTo(Vector2.Zero);

    /// <summary>Follows the change of one task. Most come with a tap or a kill and move nothing: then only its row is drawn.</summary>
    public void Refresh(IEnumerable<ItemTaskEventInfo> tasks, int changedId)
    {
        if (rows.Items.Select(row => row.Data).SequenceEqual(tasks)) rows.Items.FirstOrDefault(row => row.Data.mId == changedId)?.Update();
        else Show(tasks);
    }
}
