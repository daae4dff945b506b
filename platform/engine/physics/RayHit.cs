namespace Tavoro.Engine;

/// <summary>What a ray has met, and where, in the units of its world.</summary>
public readonly record struct RayHit(Collider Collider, Vector2 Point, float Distance)
{
    public PhysicsBody Body => Collider.Body;
}
