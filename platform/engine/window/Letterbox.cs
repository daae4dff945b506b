using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>A rectangle of whole window pixels, from the upper left corner.</summary>
[StructLayout(LayoutKind.Sequential)]
readonly record struct PixelBox(int X, int Y, int Width, int Height);

/// <summary>Where the canvas lies in a window: whole, as large as fits, and centred.</summary>
readonly record struct Letterbox
{
    public Letterbox(int windowWidth, int windowHeight)
    {
        (WindowWidth, WindowHeight) = (windowWidth, windowHeight);
        PixelsPerUnit = Math.Min(windowWidth / Canvas.Width, windowHeight / Canvas.Height);
        var size = Vector2.Max(Vector2.One, Vector2.Round(Canvas.Size * PixelsPerUnit));
        Area = new((windowWidth - (int)size.X) / 2, (windowHeight - (int)size.Y) / 2, (int)size.X, (int)size.Y);
    }

    public int WindowWidth { get; }
    public int WindowHeight { get; }
    public float PixelsPerUnit { get; }

    /// <summary>The pixels that the canvas covers.</summary>
    public PixelBox Area { get; private init; }

    /// <summary>The same canvas on a picture of its own.</summary>
    public Letterbox Alone => this with { Area = Area with { X = 0, Y = 0 } };

    Vector2 Corner => new(Area.X, Area.Y);
    Vector2 Scale => new Vector2(Area.Width, Area.Height) / Canvas.Size;

    /// <summary>The screen point in the middle of a window pixel.</summary>
    public Vector2 ToScreen(int x, int y) => (new Vector2(x + 0.5f, y + 0.5f) - Corner) / Scale;

    public Vector2 ToWindow(Vector2 screenPoint) => screenPoint * Scale + Corner;

    /// <summary>Edges are rounded, not sizes, so that neighbours meet.</summary>
    public PixelBox ToWindow(Rect screenRect)
    {
        var (min, max) = (Vector2.Round(ToWindow(screenRect.Min)), Vector2.Round(ToWindow(screenRect.Max)));
        return new((int)min.X, (int)min.Y, (int)(max.X - min.X), (int)(max.Y - min.Y));
    }
}
