namespace Tavoro.Hotfix;

/// <summary>The flight of an effect that a unit has thrown or shot, in a light that sets it off from the scenery.</summary>
sealed class Missile(Node node)
{
    /// <summary>The part of the flight over which it comes into sight.</summary>
    const float FadeIn = 0.2f;

    /// <summary>A small effect is enlarged by this much at most, and a large one shrinks to so many canvas units.</summary>
    const float MostScale = 1.4f, Largest = 230;

    /// <summary>World units: from a unit's feet to its hand, and how far the way rises above the straight line.</summary>
    static readonly Vector2 Hand = new(0, 1.5f), Rise = new(0, 1.3f);

    readonly Node light = Layouts.Instantiate("Units/MissileLight", node);
    readonly float scale = node.Get<Effect>()?.Recipe?.Size is { } size ? Math.Min(MostScale, Largest / Math.Max(size.X, size.Y)) : 1;

    /// <summary>Puts the effect at a part of its flight, from 0 to 1, with its upper side ahead.</summary>
    public void Place(Vector2 feet, Vector2 target, float part)
    {
        // It gathers speed, so that it seems to strike.
        var (start, way) = (feet + Hand, part * (1 + part) / 2);
        var heading = target - start + Rise * 4 * (1 - 2 * way);
        node.WorldPosition = Vector2.Lerp(start, target, way) + Rise * 4 * way * (1 - way);
        node.Rotation = float.RadiansToDegrees(MathF.Atan2(-heading.X, heading.Y));
        node.Alpha = Math.Min(1, part / FadeIn);
        node.Scale = new(scale);
        light.Active = true;
        light.Scale = new(MostScale / scale);
    }

    /// <summary>Makes it a plain effect again, as its next show may want it.</summary>
    public void Reset()
    {
        node.Alpha = 1;
        node.Scale = Vector2.One;
        node.Rotation = 0;
        light.Active = false;
    }
}
