namespace Tavoro.Engine;

/// <summary>Keeps its node on one point of the figure that is its parent, so that what hangs on it follows every motion.</summary>
public sealed class Bone : Component
{
    /// <summary>From the feet and upwards, at the painting's natural size.</summary>
    public Vector2 Point { get; init; }

    protected override void Update()
    {
        if (Node.Parent?.Get<Figure>() is not { } figure) return;
        var (joint, above) = (figure.PointAt(Point), figure.PointAt(Point + Vector2.UnitY));
        Node.Position = joint;
        var up = Node.Parent.ToLocal(above) - Node.LocalPosition;
        Node.Rotation = float.RadiansToDegrees(MathF.Atan2(-up.X, up.Y));
    }

    protected override Component Copy() => new Bone { Point = Point };
}
