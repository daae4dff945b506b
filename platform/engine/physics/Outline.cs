using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using Vector2 = System.Numerics.Vector2;

namespace Tavoro.Engine;

/// <summary>The rectangle of a collider around its body's pivot, in world units.</summary>
readonly record struct Outline(Vector2 Centre, Vector2 HalfSize, float Radians)
{
    /// <summary>A node that is scaled to nothing still needs a shape, or it would fall through the floor.</summary>
    const float SmallestHalf = 0.04f;

    /// <summary>A capsule's straight part is a little narrower than its ends, so that its corners catch on nothing.</summary>
    const float Waist = 0.96f;

    public static Outline Of(Collider collider, Vector2 bodyScale)
    {
        var (place, box) = (Placement.Of(collider.Node, collider.Body.Node), collider.Node.LocalRect);
        var scale = bodyScale / Canvas.WorldUnit;
        var half = Vector2.Abs(box.Size * place.Scale * scale) / 2;
        return new(place.Apply(box.Center) * scale, Vector2.Max(half, new(SmallestHalf)), place.Radians);
    }

    public Shape[] Shapes(ColliderShape shape, float density)
    {
        if (shape == ColliderShape.Box) return [Box(HalfSize, density)];

        var radius = Math.Min(HalfSize.X, HalfSize.Y);
        var reach = HalfSize - new Vector2(radius);
        if (reach.Length() < SmallestHalf) return [Circle(Vector2.Zero, radius, density)];
        var middle = reach.X > 0 ? reach with { Y = radius * Waist } : reach with { X = radius * Waist };
        return [Circle(reach, radius, density), Circle(-reach, radius, density), Box(middle, density)];
    }

    CircleShape Circle(Vector2 offset, float radius, float density) =>
        new(radius, density) { Position = (Centre + Placement.Turn(offset, Radians)).ToSolver() };

    PolygonShape Box(Vector2 half, float density) => new(PolygonTools.CreateRectangle(half.X, half.Y, Centre.ToSolver(), Radians), density);
}
