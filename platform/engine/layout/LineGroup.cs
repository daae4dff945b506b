namespace Tavoro.Engine;

/// <summary>The two directions; the value is the index into a vector.</summary>
public enum Axis { Across, Down }

/// <summary>A row or a column.</summary>
public sealed class LineGroup : LayoutGroup
{
    public Axis Axis { get; set => SetLaidOut(ref field, value); }
    public float Spacing { get; set => SetLaidOut(ref field, value); }

    /// <summary>The children share the width in a row, and each takes all of it in a column.</summary>
    public bool StretchesWidth { get; set => SetLaidOut(ref field, value); }

    /// <summary>The children share the height in a column, and each takes all of it in a row.</summary>
    public bool StretchesHeight { get; set => SetLaidOut(ref field, value); }

    int Main => (int)Axis;
    int Cross => 1 - (int)Axis;

    public override Vector2 Measure(float width) => Padding.Sum + Extent(Share(new(width - Padding.Sum.X, float.NaN)));

    internal override void Arrange(Vector2 size)
    {
        var room = size - Padding.Sum;
        var share = Share(room);
        var along = (room[Main] - Extent(share)[Main]) * Alignment.Share[Main];
        foreach (var child in Node.ChildList)
        {
            if (!Flows(child)) continue;
            var (corner, childSize) = (Padding.Corner, SizeOf(child, share));
            corner[Main] += along;
            corner[Cross] += (room[Cross] - childSize[Cross]) * Alignment.Share[Cross];
            child.PlaceInCorner(new(corner, childSize));
            along += childSize[Main] + Spacing;
        }
    }

    protected override Component Copy() => new LineGroup
    {
        Padding = Padding,
        Alignment = Alignment,
        Axis = Axis,
        Spacing = Spacing,
        StretchesWidth = StretchesWidth,
        StretchesHeight = StretchesHeight,
    };

    /// <summary>The room of one child, if it were stretched.</summary>
    Vector2 Share(Vector2 room)
    {
        var count = Math.Max(1, CountFlowing());
        room[Main] = (room[Main] - Spacing * (count - 1)) / count;
        return room;
    }

    /// <summary>The size of all children together.</summary>
    Vector2 Extent(Vector2 share)
    {
        var (extent, gap) = (Vector2.Zero, 0f);
        foreach (var child in Node.ChildList)
        {
            if (!Flows(child)) continue;
            var size = SizeOf(child, share);
            extent[Main] += gap + size[Main];
            extent[Cross] = Math.Max(extent[Cross], size[Cross]);
            gap = Spacing;
        }
        return extent;
    }

    Vector2 SizeOf(Node child, Vector2 share)
    {
        var size = ContentFit.SizeOf(child, StretchesWidth ? share.X : float.NaN);
        return StretchesHeight && !float.IsNaN(share.Y) ? size with { Y = share.Y } : size;
    }
}
