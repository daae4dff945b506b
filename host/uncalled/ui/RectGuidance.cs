namespace Tavoro;

/// <summary>A spotlight whose hole is the control's own rectangle.</summary>
public sealed class RectGuidance : Guidance
{
    protected override void Surround(Rect target) => Mask.Hole = target;
}
