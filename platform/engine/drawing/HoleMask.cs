namespace Tavoro.Engine;

/// <summary>Its colour over the whole screen, but for a hole with a soft edge: a rectangle, a circle, or anything between.</summary>
public sealed class HoleMask : Graphic
{
    const int Corners = 4, PointsPerCorner = 13;

    /// <summary>Far enough to cover the screen from any point on it.</summary>
    const float Reach = 2 * (Canvas.Width + Canvas.Height);

    /// <summary>The part that stays clear, in screen points.</summary>
    public Rect Hole { get; set; }

    /// <summary>The radius of the hole's corners; half the side of a square makes a circle.</summary>
    public float Rounding { get; set; }

    /// <summary>The distance over which the colour sets in around the hole.</summary>
    public float Softness { get; set; }

    protected internal override void Draw(DrawList list, in Placed placed)
    {
        var ink = Ink(Color, placed);
        for (var point = 0; point < Corners * PointsPerCorner; point++)
        {
            var (from, to) = (EdgeAt(point), EdgeAt((point + 1) % (Corners * PointsPerCorner)));
            DrawBand(list, from, to, (0, default), (Softness, ink));
            DrawBand(list, from, to, (Softness, ink), (Reach, ink));
        }
    }

    protected override Component Copy() => new HoleMask { Hole = Hole, Rounding = Rounding, Softness = Softness };

    static void DrawBand(DrawList list, Edge from, Edge to, (float Distance, Color Ink) inner, (float Distance, Color Ink) outer)
    {
        var white = Art.White;
        list.Quad(white.Page, At(from, inner), At(from, outer), At(to, outer), At(to, inner));

        Vertex At(Edge edge, (float Distance, Color Ink) ring) =>
            new(edge.Point + edge.Outwards * ring.Distance, white.Page.ToUv(white.Source.Center), ring.Ink, default);
    }

    // Each corner's arc has both its ends, so the way from one arc to the next is a straight side.
    Edge EdgeAt(int point)
    {
        var (corner, along) = Math.DivRem(point, PointsPerCorner);
        var (sin, cos) = MathF.SinCos((corner + along / (PointsPerCorner - 1f)) * MathF.Tau / Corners);
        var radius = Math.Min(Rounding, Math.Min(Hole.Width, Hole.Height) / 2);
        var side = new Vector2(corner is 0 or 3 ? 1 : -1, corner is 0 or 1 ? 1 : -1);
        return new(Hole.Center + side * (Hole.Size / 2 - new Vector2(radius)) + new Vector2(cos, sin) * radius, new(cos, sin));
    }

    readonly record struct Edge(Vector2 Point, Vector2 Outwards);
}
