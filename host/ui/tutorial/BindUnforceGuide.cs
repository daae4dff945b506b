namespace Tavoro;

/// <summary>The game logic's say over the finger of a hint.</summary>
public static class BindUnforceGuide
{
    /// <summary>Hides the finger for a while, or shows it again; the hint itself stays.</summary>
    public static void ShowFinger(bool show) => GMNotification.Push(null, UnforceGuide.EventId, UnforceGuide.FingerKey, show);
}
