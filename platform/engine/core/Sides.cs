namespace Tavoro.Engine;

/// <summary>Distances to the four sides of a rectangle.</summary>
public readonly record struct Sides(float Left, float Top, float Right, float Bottom)
{
    public Sides(float all) : this(all, all, all, all) { }

    /// <summary>Left and top.</summary>
    public Vector2 Corner => new(Left, Top);

    /// <summary>Both sides together, across and down.</summary>
    public Vector2 Sum => new(Left + Right, Top + Bottom);
}
