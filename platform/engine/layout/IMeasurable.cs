namespace Tavoro.Engine;

/// <summary>A component whose content has a size of its own.</summary>
public interface IMeasurable
{
    /// <summary>The size of the content at a given width; NaN leaves the width free.</summary>
    Vector2 Measure(float width);
}
