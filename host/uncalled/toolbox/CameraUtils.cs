namespace Tavoro;

/// <summary>What the one camera sees, which is the canvas.</summary>
public static class CameraUtils
{
    /// <summary>Whether a point in world units lies on the canvas, its edges included.</summary>
    public static bool IsInView(Vector2 worldPos) => Canvas.Screen.Contains(Canvas.ToScreen(worldPos * Canvas.WorldUnit));
}
