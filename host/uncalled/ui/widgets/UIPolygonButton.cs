namespace Tavoro;

/// <summary>Lets its node take the pointer only within a polygon. It draws nothing.</summary>
public sealed class UIPolygonButton : Component, IPointerShape
{
    /// <summary>The corners in order, from the node's pivot. Without any, the node takes no tap.</summary>
    public IReadOnlyList<Vector2> Polygon { get; set; } = [];

    public bool TakesPointerAt(Vector2 canvasPoint)
    {
        var (point, isInside) = (Node.ToLocal(canvasPoint), false);
        for (var i = 0; i < Polygon.Count; i++)
        {
            // Each side that a ray to the right crosses leads in or out.
            var (from, to) = (Polygon[i], Polygon[(i + 1) % Polygon.Count]);
            if (from.Y > point.Y != to.Y > point.Y) isInside ^= point.X < float.Lerp(from.X, to.X, (point.Y - from.Y) / (to.Y - from.Y));
        }
        return isInside;
    }

    protected override void OnAttach() => Node.TakesPointer = true;

    protected override Component Copy() => new UIPolygonButton { Polygon = Polygon };
}
