namespace Tavoro.Engine;

/// <summary>A picture on a texture page. Its measures are known before its pixels are loaded.</summary>
/// <param name="Name">As "atlas/name".</param>
/// <param name="Source">Its pixels on the page, from the page's upper left corner, bleed included.</param>
public sealed record Sprite(string Name, TexturePage Page, Rect Source)
{
    /// <summary>Canvas units for one pixel at native size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>
    /// Nine-slice margins in pixels, bleed included. All 0: the whole picture scales. Only left and right: the middle stretches across.
    /// </summary>
    public Sides Slices { get; init; }

    /// <summary>Pixels of glow and shadow on every side, drawn outside the node's rectangle.</summary>
    public float Bleed { get; init; }

    /// <summary>The layout's size holds, even when code asks for the native one.</summary>
    public bool KeepsLayoutSize { get; init; }

    /// <summary>How it stands, if it is a painted figure.</summary>
    public Stance? Stance { get; init; }

    /// <summary>The same picture in more pixels on a page of its own, which is loaded only where it is drawn enlarged.</summary>
    public Sprite? Sharper { get; init; }

    /// <summary>The native size in canvas units, without bleed.</summary>
    public Vector2 Size => (Source.Size - new Vector2(2 * Bleed)) * Scale;
}
