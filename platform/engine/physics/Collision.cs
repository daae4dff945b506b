namespace Tavoro.Engine;

/// <summary>A contact of two solid colliders, as one of them sees it. It holds only while it is being reported.</summary>
public readonly struct Collision
{
    readonly List<ContactPoint> points;
    readonly bool isReversed;

    internal Collision(Collider other, List<ContactPoint> points, bool isReversed) =>
        (Collider, this.points, this.isReversed) = (other, points, isReversed);

    /// <summary>The other collider.</summary>
    public Collider Collider { get; }

    /// <summary>The other body.</summary>
    public PhysicsBody Body => Collider.Body;

    public IEnumerable<ContactPoint> Points =>
        isReversed ? points.Select(point => new ContactPoint(point.Point, -point.Normal, -point.RelativeVelocity)) : points;
}

/// <summary>A place where two colliders touch, in the units of their world.</summary>
/// <param name="Normal">Points away from the other collider.</param>
/// <param name="RelativeVelocity">The other's velocity less one's own, just before they met.</param>
public readonly record struct ContactPoint(Vector2 Point, Vector2 Normal, Vector2 RelativeVelocity);
