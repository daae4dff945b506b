namespace Tavoro;

/// <summary>A round spotlight that closes in on its control, and does so again for a player who taps beside it.</summary>
public sealed class CircleGuidance : Guidance
{
    /// <summary>The hole's radius, unless the control is too large for it, and the radius from which it closes in.</summary>
    const float Radius = 100, OpenRadius = 2500;

    /// <summary>The least seconds between two replays.</summary>
    const float Interval = 1;

    const float ShrinkSeconds = 0.45f, Softness = 46;

    double shownAt = double.NegativeInfinity;

    /// <summary>Lets the hole close in from beyond the screen.</summary>
    public void ShowAnimation()
    {
        shownAt = Time.Real;
        Update();
    }

    /// <summary>Replays the animation, unless it has only just played.</summary>
    public void ClickGuide()
    {
        if (Time.Real - shownAt > Interval) ShowAnimation();
    }

    protected override void OnAttach() => Node.GetOrAdd<Button>().Clicked += ClickGuide;

    protected override void Surround(Rect target)
    {
        var left = 1 - (float)Math.Min(1, (Time.Real - shownAt) / ShrinkSeconds);
        var radius = float.Lerp(Math.Max(Radius, Math.Min(target.Width, target.Height) / 2), OpenRadius, left * left * left * left);
        Mask.Hole = new Rect(target.Center, Vector2.Zero).Grow(new(radius));
        Mask.Rounding = radius;
        Mask.Softness = Softness;
    }
}
