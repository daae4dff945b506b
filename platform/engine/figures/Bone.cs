namespace Tavoro.Engine;

/// <summary>Keeps its node on one point of a figure, so that what hangs on it follows every motion.</summary>
public sealed class Bone : Component
{
    /// <summary>From the feet and upwards, at the painting's natural size.</summary>
    public Vector2 Point { get; set; }

    /// <summary>The figure, if it isn't that of the parent.</summary>
    public Figure? Figure { get; init; }

    /// <summary>How far the node is turned while the figure stands upright.</summary>
    public float Turn { get; set; }

    protected override void Update()
    {
        if (Node.Parent is not { } parent || (Figure ?? parent.Get<Figure>()) is not { } figure) return;
        var (joint, above) = (figure.PointAt(Point), figure.PointAt(Point + Vector2.UnitY));
        Node.Position = joint;
        var up = parent.ToLocal(above) - Node.LocalPosition;
        Node.Rotation = Turn + float.RadiansToDegrees(MathF.Atan2(-up.X, up.Y));
    }

    protected override Component Copy() => new Bone { Point = Point, Turn = Turn };
}
