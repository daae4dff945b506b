namespace Tavoro.Hotfix;

/// <summary>The flight of an effect that a unit has thrown or shot.</summary>
static class Missile
{
    /// <summary>World units: from a unit's feet to its hand, and how far the way rises above the straight line.</summary>
    static readonly Vector2 Hand = new(0, 1.5f), Rise = new(0, 1.3f);

    /// <summary>The parts of the way over which it comes into sight and leaves it.</summary>
    const float FadeIn = 0.15f, FadeOut = 0.1f;

    /// <summary>Puts a node at a part of its way, from 0 to 1, with its upper side ahead.</summary>
    public static void Place(Node node, Vector2 feet, Vector2 target, float part)
    {
        // It gathers speed, so that it seems to strike.
        var (start, way) = (feet + Hand, part * (1 + part) / 2);
        var heading = target - start + Rise * 4 * (1 - 2 * way);
        node.WorldPosition = Vector2.Lerp(start, target, way) + Rise * 4 * way * (1 - way);
        node.Rotation = float.RadiansToDegrees(MathF.Atan2(-heading.X, heading.Y));
        node.Alpha = Math.Min(1, Math.Min(part / FadeIn, (1 - part) / FadeOut));
    }
}
