namespace Tavoro.Engine;

/// <summary>Where a painting looks.</summary>
public enum Facing { Front, Left, Right }

/// <summary>How a painted figure stands.</summary>
/// <param name="Foot">The point that goes on the ground line, in pixels from the upper left corner; below the picture for flyers.</param>
/// <param name="IsWhole">Painted down to its feet; any other ends at a cut that something must hide.</param>
public sealed record Stance(Vector2 Foot, Facing Faces, bool IsWhole)
{
    /// <summary>The factor on the sprite's native size that makes it a stage figure of 560 units, in proportion to all others.</summary>
    public float StageScale { get; init; } = 1;
}
