namespace Tavoro.Engine;

/// <summary>Makes a node as wide or as high as its group, text or picture.</summary>
public sealed class ContentFit : Component
{
    public bool FitsWidth { get; set => SetLaidOut(ref field, value); }
    public bool FitsHeight { get; set => SetLaidOut(ref field, value); }

    /// <summary>The upper left corner stays in place when the size changes, not the pivot.</summary>
    public bool KeepsCorner { get; set; }

    /// <summary>The size that a node takes; <paramref name="width"/> is what a stretching parent gives it, or NaN.</summary>
    internal static Vector2 SizeOf(Node node, float width)
    {
        var size = node.Size;
        if (!float.IsNaN(width)) size.X = width;
        if (node.Get<ContentFit>() is not { Enabled: true } fit || ContentOf(node) is not { } content) return size;
        if (fit.FitsWidth && float.IsNaN(width)) size.X = content.Measure(float.NaN).X;
        if (fit.FitsHeight) size.Y = content.Measure(size.X).Y;
        return size;
    }

    internal void Apply()
    {
        var size = SizeOf(Node, float.NaN);
        if (KeepsCorner) Node.AnchoredPosition += Node.Down(Node.PivotInBox(size - Node.Size));
        Node.Size = size;
    }

    protected override Component Copy() => new ContentFit { FitsWidth = FitsWidth, FitsHeight = FitsHeight, KeepsCorner = KeepsCorner };

    static IMeasurable? ContentOf(Node node) => node.Get<LayoutGroup>() ?? node.Get<IMeasurable>();
}
