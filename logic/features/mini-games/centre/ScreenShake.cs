namespace Tavoro.Hotfix;

/// <summary>Throws a node to and fro along a direction that turns, and lets it come to rest in its place.</summary>
sealed class ScreenShake(Node root)
{
    Job? running;
    Vector2 centerOffset;

    /// <summary>From 0 to 1.</summary>
    float shakeProcess;

    /// <summary>In full turns: the first direction, and how far it turns over the whole shake.</summary>
    float shakeDirAngle, shakeRound;

    /// <summary>How far out a shake is after a part of its time, from -1 to 1; it dies down towards its end.</summary>
    public static float Swing(float part, float cycles = 1) => MathF.Sin(cycles * part * MathF.Tau) * MathF.Cos(part * MathF.PI / 2);

    /// <summary>Starts a shake. One that is under way begins anew from where it is, and keeps its own measures.</summary>
    /// <param name="cycle">How often it swings to and fro.</param>
    /// <param name="force">How far, in canvas units.</param>
    public void Start(float duration, float cycle, float force)
    {
        centerOffset = root.AnchoredPosition;
        shakeDirAngle = centerOffset == Vector2.Zero ? Chance.Between(0, 1) : Chance.Between(0.4f, 0.6f) + ClockwiseTurns(centerOffset);
        shakeRound = (Chance.Between(0.1f, 0.3f) + Chance.Between(0.1f, 0.3f)) * Chance.OneOf([-1, 1]);
        shakeProcess = 0;
        if (running is not { IsRunning: true }) running = Routines.Start(root.Scope, ShakeScreen(duration, cycle, force));
    }

    public void Stop()
    {
        running?.Cancel();
        root.AnchoredPosition = Vector2.Zero;
    }

    static float ClockwiseTurns(Vector2 direction) => -MathF.Atan2(direction.Y, direction.X) / MathF.Tau;

    IEnumerator<Wait> ShakeScreen(float duration, float cycle, float force)
    {
        while ((shakeProcess += Time.Delta / duration) < 1)
        {
            var amplitude = Swing(shakeProcess, cycle);
            var (sin, cos) = MathF.SinCos((shakeDirAngle + shakeProcess * shakeRound) * MathF.Tau);
            root.AnchoredPosition = centerOffset * (1 - shakeProcess) + new Vector2(cos, sin) * amplitude * force;
            yield return Wait.NextFrame;
        }
        Stop();
    }
}
