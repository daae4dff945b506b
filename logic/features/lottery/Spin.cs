namespace Tavoro.Hotfix;

/// <summary>The motion of a heavy thing that is set turning: it gathers speed, keeps it, and runs out.</summary>
static class Spin
{
    /// <summary>Calls <paramref name="apply"/> every step with the part of the way that is done.</summary>
    /// <param name="runUp">The seconds in which it gathers speed.</param>
    /// <param name="runOut">The seconds in which it comes to rest.</param>
    public static Tween Start(Scope scope, float seconds, float runUp, float runOut, Action<float> apply)
    {
        var whole = seconds - (runUp + runOut) / 2;
        return Tween.Start(scope, seconds, part => apply(Way(part * seconds) / whole)).Eased(Ease.Linear);

        // In seconds at full speed.
        float Way(float time) =>
            time < runUp ? time * time / (2 * runUp)
            : time < seconds - runOut ? time - runUp / 2
            : whole - (seconds - time) * (seconds - time) / (2 * runOut);
    }
}
