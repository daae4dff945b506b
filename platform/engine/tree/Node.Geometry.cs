namespace Tavoro.Engine;

// Canvas units and fractions, counted right and up.
public sealed partial class Node
{
    static readonly Vector2 middle = new(0.5f);

    /// <summary>The lower left corner of the part of the parent that the node holds on to.</summary>
    public Vector2 AnchorMin { get; set => SetLaidOut(ref field, value); } = middle;

    /// <summary>
    /// The upper right corner of that part. Where it differs from <see cref="AnchorMin"/>, the node stretches with its parent.
    /// </summary>
    public Vector2 AnchorMax { get; set => SetLaidOut(ref field, value); } = middle;

    /// <summary>The point of the node that positions mean, and around which it turns, scales and grows.</summary>
    public Vector2 Pivot { get; set => SetLaidOut(ref field, value); } = middle;

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition { get; set; }

    /// <summary>The size beyond what the anchors span: simply the size, for a node that doesn't stretch.</summary>
    public Vector2 SizeDelta { get; set => SetLaidOut(ref field, value); }

    /// <summary>Scales the picture around the pivot, not the room in a row. A negative value mirrors.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>A passing displacement of the picture alone, as in a shake.</summary>
    public Vector2 Nudge { get; set; }

    /// <summary>A passing scale of the picture alone around its middle, as under a finger.</summary>
    public float Swell { get; set; } = 1;

    /// <summary>A row, column or grid above this node leaves it where it is.</summary>
    public bool IgnoresLayout
    {
        get;
        set
        {
            field = value;
            InvalidateLayout();
        }
    }

    public Vector2 Size
    {
        get => SizeWithin(ParentSize);
        set => SizeDelta = value - ParentSize * (AnchorMax - AnchorMin);
    }

    public float Width { get => Size.X; set => Size = Size with { X = value }; }

    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>From the parent's pivot to this one.</summary>
    public Vector2 LocalPosition
    {
        get => AnchorFromParentPivot + AnchoredPosition;
        set => AnchoredPosition = value - AnchorFromParentPivot;
    }

    /// <summary>The pivot as a canvas point.</summary>
    public Vector2 Position
    {
        get => Parent?.ToCanvas(LocalPosition) ?? LocalPosition;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    /// <summary><see cref="Position"/> in world units.</summary>
    public Vector2 WorldPosition { get => Position / Canvas.WorldUnit; set => Position = value * Canvas.WorldUnit; }

    /// <summary>The rectangle around the pivot, before turning and scaling.</summary>
    public Rect LocalRect => new(-Size * Pivot, Size);

    /// <summary>The upright rectangle that the node covers, in screen points.</summary>
    public Rect ScreenRect => new Rect(Vector2.Zero, Size).Bounds(BoxToScreen);

    internal bool LayoutIsStale { get; set; } = true;

    /// <summary>The size for which the children were last laid out.</summary>
    internal Vector2 ArrangedSize { get; set; }

    Vector2 ParentSize => Parent?.Size ?? (isRoot ? Canvas.Size : Vector2.Zero);

    /// <summary>The point of the parent, as a fraction, from which <see cref="AnchoredPosition"/> counts.</summary>
    Vector2 AnchorPoint => AnchorMin + (AnchorMax - AnchorMin) * Pivot;

    Vector2 AnchorFromParentPivot => ParentSize * (AnchorPoint - (Parent?.Pivot ?? middle));

    /// <summary>Where the box rests, whatever swell or nudge the picture has just now.</summary>
    internal Matrix3x2 BoxToScreen =>
        BoxToParentBox(ParentSize) * (Parent?.BoxToScreen ?? Matrix3x2.CreateTranslation((Canvas.Size - ParentSize) / 2));

    /// <summary>A point counted from this node's pivot, as a canvas point.</summary>
    public Vector2 ToCanvas(Vector2 localPoint) => Canvas.FromScreen(Vector2.Transform(PivotInBox(Size) + Down(localPoint), BoxToScreen));

    /// <summary>A canvas point, counted from this node's pivot.</summary>
    public Vector2 ToLocal(Vector2 canvasPoint) =>
        Matrix3x2.Invert(BoxToScreen, out var inverse)
            ? Down(Vector2.Transform(Canvas.ToScreen(canvasPoint), inverse) - PivotInBox(Size))
            : Vector2.Zero;

    /// <summary>Fills the parent, at these distances from its sides.</summary>
    public void Stretch(Sides margin = default)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = -margin.Sum;
        AnchoredPosition = new Vector2(margin.Left, margin.Bottom) * (Vector2.One - Pivot) - new Vector2(margin.Right, margin.Top) * Pivot;
    }

    /// <summary>Takes a box counted from the parent's upper left corner, right and down, as layout files write it.</summary>
    public void PlaceInCorner(Rect box)
    {
        AnchorMin = AnchorMax = Vector2.UnitY;
        SizeDelta = box.Size;
        AnchoredPosition = Down(box.Min + PivotInBox(box.Size));
    }

    /// <summary>Settles rows, columns, grids and fitted sizes of this node and below it now, not at the end of the step.</summary>
    public void LayoutNow() => LayoutPass.Force(this);

    /// <summary>Says that something has changed on which sizes or places depend.</summary>
    public void InvalidateLayout()
    {
        LayoutIsStale = true;
        for (var node = Parent; node is { LayoutIsStale: false }; node = node.Parent) node.LayoutIsStale = true;
    }

    internal Vector2 SizeWithin(Vector2 parentSize) => parentSize * (AnchorMax - AnchorMin) + SizeDelta;

    /// <summary>The pivot in the node's box: from its upper left corner, right and down.</summary>
    internal Vector2 PivotInBox(Vector2 size) => size * new Vector2(Pivot.X, 1 - Pivot.Y);

    internal Matrix3x2 BoxToParentBox(Vector2 parentSize)
    {
        var matrix = Matrix3x2.CreateScale(Scale);
        if (Rotation != 0) matrix *= Matrix3x2.CreateRotation(float.DegreesToRadians(-Rotation));
        var pivot = parentSize * AnchorPoint + AnchoredPosition;
        matrix.Translation =
            new Vector2(pivot.X, parentSize.Y - pivot.Y) - Vector2.TransformNormal(PivotInBox(SizeWithin(parentSize)), matrix);
        return matrix;
    }

    /// <summary>Turns a distance that counts up into one that counts down, and back.</summary>
    internal static Vector2 Down(Vector2 distance) => new(distance.X, -distance.Y);

    void SetLaidOut(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        InvalidateLayout();
    }

    void CopyGeometryTo(Node copy)
    {
        copy.AnchorMin = AnchorMin;
        copy.AnchorMax = AnchorMax;
        copy.Pivot = Pivot;
        copy.AnchoredPosition = AnchoredPosition;
        copy.SizeDelta = SizeDelta;
        copy.Scale = Scale;
        copy.Rotation = Rotation;
        copy.IgnoresLayout = IgnoresLayout;
    }
}
