namespace Tavoro.Engine;

/// <summary>Where a node's pivot lies within one of its ancestors, in canvas units, and how it is turned and scaled there.</summary>
readonly record struct Placement(Vector2 Position, float Radians, Vector2 Scale)
{
    public static Placement Of(Node node, Node within)
    {
        if (node == within) return new(Vector2.Zero, 0, Vector2.One);
        var outer = Of(node.Parent ?? throw new InvalidOperationException($"'{node.Path}' is not within '{within.Path}'"), within);
        return new(outer.Apply(node.LocalPosition), outer.Radians + float.DegreesToRadians(node.Rotation), outer.Scale * node.Scale);
    }

    /// <summary>A point of the node as one of the ancestor.</summary>
    public Vector2 Apply(Vector2 point) => Position + Turn(point * Scale, Radians);

    /// <summary>A point of the ancestor as one of the node.</summary>
    public Vector2 Undo(Vector2 point) => Turn(point - Position, -Radians) / Scale;

    public static Vector2 Turn(Vector2 vector, float radians) =>
        radians == 0 ? vector : Vector2.Transform(vector, Matrix3x2.CreateRotation(radians));
}
