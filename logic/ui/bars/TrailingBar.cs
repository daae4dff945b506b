namespace Tavoro.Hotfix;

/// <summary>A bar that shows what it has just lost: a second fill lies behind it, stays for a moment and then drains after it.</summary>
sealed class TrailingBar(Image bar, Image trail)
{
    const float HoldSeconds = 0.3f;

    /// <summary>The trail closes this part of its gap in a second, and the least part of the whole bar beside it.</summary>
    const float DrainRate = 4, LeastDrain = 0.05f;

    float holdLeft;

    /// <summary>Sets the bar, from 0 to 1. Hits in a row don't renew the hold, or the trail would never move.</summary>
    public void Show(float fill)
    {
        if (trail.Fill <= bar.Fill) holdLeft = HoldSeconds;
        if (fill > bar.Fill) trail.Fill = fill;
        bar.Fill = fill;
    }

    public void Update(float elapseSeconds)
    {
        var gap = trail.Fill - bar.Fill;
        if (gap <= 0) return;

        holdLeft -= elapseSeconds;
        if (holdLeft <= 0) trail.Fill = Math.Max(bar.Fill, trail.Fill - (gap * DrainRate + LeastDrain) * elapseSeconds);
    }
}
