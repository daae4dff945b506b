namespace Tavoro.Hotfix;

/// <summary>
/// The light behind a blade: a ribbon along an arc whose top lies on the node. It opens from left to right and then thins from
/// its tail. Outside it is hard and white, towards the inside it takes its colour and frays.
/// </summary>
sealed class Crescent : Graphic
{
    const int Segments = 24;
    const float OpenSeconds = 0.125f, Seconds = 0.28f;

    /// <summary>Radians of the ellipse to either side of its top.</summary>
    const float Reach = 1.05f;

    /// <summary>The units that the coloured ribbon and its white core are wide at most, and how far the top lies above the node.</summary>
    const float Width = 140, CoreWidth = 44, Rise = 30;

    static readonly Vector2 Radii = new(440, 250);

    /// <summary>The units from one end of the arc to the other.</summary>
    public static readonly float Span = 2 * Radii.X * MathF.Sin(Reach);

    /// <summary>How far both ends lie below the node.</summary>
    public static readonly float EndDepth = Radii.Y * (1 - MathF.Cos(Reach)) - Rise;

    readonly Sprite ribbon = Sprites.Find("Piece/trail") ?? Art.Placeholder("sprite", "Piece/trail", nameof(Crescent));
    double start = double.NegativeInfinity;

    /// <summary>The colour of the hard outer edge.</summary>
    public Color Core { get; set; } = Color.White;

    /// <summary>The seconds since the stroke began, counting its first step as a whole one; negative while it is delayed.</summary>
    public float Age => (float)(Time.Now - start);

    /// <summary>How far along the arc the blade has come, from 0 to 1.</summary>
    float Head => Ease.OutQuad.At(Age / OpenSeconds);

    public void Play(float delay) => start = Time.Now - Time.Delta + delay;

    /// <summary>Where the blade's point is as a canvas point, and the direction in which it points.</summary>
    public (Vector2 Point, Vector2 Outwards) HeadOnCanvas()
    {
        var (edge, outwards) = At(Head);
        var point = Node.ToCanvas(edge);
        return (point, Vector2.Normalize(Node.ToCanvas(edge + outwards) - point));
    }

    protected override void Draw(DrawList list, in Placed placed)
    {
        if (Age is <= 0 or >= Seconds) return;

        var spent = Ease.InQuad.At(Age / Seconds);
        var strength = 1 - spent * spent;
        DrawRibbon(list, placed, spent, Width, Ink(Color.WithAlpha(strength), placed));
        DrawRibbon(list, placed, spent, Width * 0.7f, Ink(Color.WithAlpha(strength), placed, additive: true));
        DrawRibbon(list, placed, spent, CoreWidth, Ink(Core.WithAlpha(strength), placed));
    }

    /// <summary>A point of the outer edge from the node, right and up, and the way out from there.</summary>
    static (Vector2 Edge, Vector2 Outwards) At(float along)
    {
        var (sin, cos) = MathF.SinCos(Reach * (2 * along - 1));
        return (new(Radii.X * sin, Radii.Y * (cos - 1) + Rise), Vector2.Normalize(new(sin / Radii.X, cos / Radii.Y)));
    }

    void DrawRibbon(DrawList list, in Placed placed, float spent, float width, Color ink)
    {
        var (tail, head, source) = (spent * Head, Head, ribbon.Source);
        (Vertex Outer, Vertex Inner) before = default;
        for (var i = 0; i <= Segments; i++)
        {
            // A point at both ends, and widest close behind the blade.
            var part = (float)i / Segments;
            var wide = width * MathF.Sqrt(head - tail) * (1 - spent / 2) * MathF.Sin(MathF.PI * part * MathF.Sqrt(part));
            var (edge, outwards) = At(float.Lerp(tail, head, part));
            var x = source.X + source.Width * part;
            var rib = (
                Outer: Corner(edge + outwards * wide * 0.14f, new(x, source.Y), ink, placed),
                Inner: Corner(edge - outwards * wide * 0.86f, new(x, source.Max.Y), ink, placed));
            if (i > 0) list.Quad(ribbon.Page, before.Outer, rib.Outer, rib.Inner, before.Inner);
            before = rib;
        }
    }

    Vertex Corner(Vector2 point, Vector2 pixel, Color ink, in Placed placed) =>
        new(Vector2.Transform(new(point.X, -point.Y), placed.Matrix), ribbon.Page.ToUv(pixel), ink, Look(placed));
}
