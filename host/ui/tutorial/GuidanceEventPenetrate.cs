namespace Tavoro;

/// <summary>Lets taps pass through its node within the rectangle of one control.</summary>
public sealed class GuidanceEventPenetrate : Component, IPointerShape
{
    Node? targetImage;

    /// <summary>Without a target, no tap passes.</summary>
    public void SetTargetImage(Node? target) => targetImage = target;

    /// <summary>Whether a tap at a screen point ends here.</summary>
    public bool IsRaycastLocationValid(Vector2 sp) => targetImage?.ScreenRect.Contains(sp) != true;

    public bool TakesPointerAt(Vector2 canvasPoint) => IsRaycastLocationValid(Canvas.ToScreen(canvasPoint));
}
