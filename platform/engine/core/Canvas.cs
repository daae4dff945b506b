namespace Tavoro.Engine;

/// <summary>
/// The one surface that everything lies on. Game code counts from its centre, right and up ("canvas points");
/// devices and layout files count the same units from its upper left corner, right and down ("screen points").
/// </summary>
public static class Canvas
{
    public const float Width = 1080, Height = 1920;

    /// <summary>Canvas units in one world unit.</summary>
    public const float WorldUnit = 100;

    public static Vector2 Size => new(Width, Height);

    /// <summary>The whole canvas in screen points.</summary>
    public static Rect Screen => new(0, 0, Width, Height);

    public static Vector2 ToScreen(Vector2 canvasPoint) => new(canvasPoint.X + Width / 2, Height / 2 - canvasPoint.Y);

    public static Vector2 FromScreen(Vector2 screenPoint) => new(screenPoint.X - Width / 2, Height / 2 - screenPoint.Y);
}
