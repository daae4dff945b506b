namespace Tavoro.Engine;

/// <summary>Where a partly filled image grows to.</summary>
public enum FillWay { None, Right, Left, Up, Down, Round }

/// <summary>A sprite over a node's rectangle. Without a sprite it draws nothing.</summary>
public sealed class Image : Graphic, IMeasurable
{
    public Sprite? Sprite { get; set => SetLaidOut(ref field, value); }

    /// <summary>Drawn in place of <see cref="Sprite"/> for a while, as for a pressed button.</summary>
    public Sprite? Override { get; set; }

    public FillWay FillWay { get; set; }

    /// <summary>How much of it shows, from 0 to 1, if it has a <see cref="FillWay"/>.</summary>
    public float Fill { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>As large as fits, in the sprite's own proportion.</summary>
    public bool KeepsProportion { get; set; }

    /// <summary>Repeated at its native size from the upper left corner, in place of being stretched.</summary>
    public bool IsTiled { get; set; }

    /// <summary>It is light: added to what lies below.</summary>
    public bool Additive { get; set; }

    /// <summary>How far it has turned white, from 0 to 1.</summary>
    public float Flash { get; set; }

    /// <summary>How far it has fallen apart, from 0 to 1.</summary>
    public float Dissolve { get; set; }

    /// <summary>
    /// Shows the sprite "atlas/name"; an empty name shows nothing. It holds at once, so an earlier request can never overtake it.
    /// </summary>
    public void Load(string? name, bool nativeSize = false)
    {
        Sprite = string.IsNullOrEmpty(name) ? null : Sprites.Find(name) ?? Art.Placeholder("sprite", name, Where);
        if (nativeSize) SetNativeSize();
    }

    /// <summary>Gives the node the sprite's own size, unless the art says that the layout's holds.</summary>
    public void SetNativeSize()
    {
        if (Sprite is { KeepsLayoutSize: false }) Node.Size = Sprite.Size;
    }

    public Vector2 Measure(float width) => Sprite?.Size ?? Vector2.Zero;

    protected internal override void Draw(DrawList list, in Placed placed)
    {
        var part = FillWay == FillWay.None ? 1 : Fill;
        if ((Override ?? Sprite) is not { } sprite || Color.A == 0 || part == 0 || placed.Box.IsEmpty) return;

        var box = placed.Box;
        if (KeepsProportion) box = box.Grow((sprite.Size * Math.Min(box.Width / sprite.Size.X, box.Height / sprite.Size.Y) - box.Size) / 2);
        var matrix = FlipX || FlipY ? Matrix3x2.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, box.Center) * placed.Matrix : placed.Matrix;
        var brush = new SpriteBrush(list, sprite, matrix, Ink(Color, placed, Additive), Look(placed, Flash, Dissolve));
        if (IsTiled) brush.DrawTiles(box);
        else if (part == 1) brush.Draw(box);
        else if (FillWay == FillWay.Round) brush.DrawSector(box, part);
        else brush.DrawBar(box, FillWay, part);
    }

    protected override Component Copy() => new Image
    {
        Sprite = Sprite,
        FillWay = FillWay,
        Fill = Fill,
        FlipX = FlipX,
        FlipY = FlipY,
        KeepsProportion = KeepsProportion,
        Additive = Additive,
        IsTiled = IsTiled,
    };
}
