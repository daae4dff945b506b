namespace Tavoro;

/// <summary>Finds places in a scroll view whose content is a plain row or column.</summary>
public static class ScrollViewPositions
{
    /// <summary>
    /// How far the content must move, right and down, to pass so many of its shown children. Normalised, that is a part of the whole
    /// way: across from 0 at the left, and down from 1 at the top.
    /// </summary>
    public static Vector2 GetPosition(this ScrollView view, int index, bool isNormalized = false)
    {
        var spacing = new Vector2(view.Content.Get<LineGroup>()?.Spacing ?? 0);
        var passed = view.Content.Children.Where(child => child.Active).Take(index).Aggregate(Vector2.Zero, (sum, child) => sum + child.Size + spacing);
        if (isNormalized)
        {
            var part = Vector2.Min(passed / Vector2.Max(view.Content.Size - view.Viewport.Size, Vector2.One), Vector2.One);
            passed = new(part.X, 1 - part.Y);
        }
        return new(view.Horizontal ? passed.X : 0, view.Vertical ? passed.Y : 0);
    }
}
