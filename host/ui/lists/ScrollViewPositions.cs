namespace Tavoro;

/// <summary>Finds places in a scroll view whose content is a plain row or column.</summary>
public static class ScrollViewPositions
{
    /// <summary>
    /// The offset, for <see cref="ScrollView.JumpTo"/>, at which so many of the content's shown children have been passed.
    /// </summary>
    public static Vector2 GetPosition(this ScrollView view, int index)
    {
        view.Content.LayoutNow();
        var spacing = new Vector2(view.Content.Get<LineGroup>()?.Spacing ?? 0);
        var passed = view.Content.Children.Where(child => child.Active).Take(index);
        var offset = passed.Aggregate(Vector2.Zero, (sum, child) => sum + child.Size + spacing);
        return new(view.Horizontal ? offset.X : 0, view.Vertical ? offset.Y : 0);
    }
}
