namespace Tavoro.Engine;

/// <summary>Delayed and repeating calls. None comes in the step that set it, and none more than once a step.</summary>
public static class Timers
{
    /// <summary>Calls once; <paramref name="onStep"/> gets the seconds gone by, every step until then.</summary>
    public static Job After(Scope scope, float seconds, Action? action, bool realTime = false, Action<float>? onStep = null) =>
        Jobs.Timers.Add(new Alarm(scope, seconds, action, realTime, onStep, repeats: false));

    /// <summary>
    /// Calls again and again, without drift; <paramref name="onStep"/> gets the seconds of the current round, every step.
    /// </summary>
    public static Job Every(Scope scope, float seconds, Action? action, bool realTime = false, Action<float>? onStep = null) =>
        Jobs.Timers.Add(new Alarm(scope, seconds, action, realTime, onStep, repeats: true));

    sealed class Alarm(Scope scope, float seconds, Action? action, bool realTime, Action<float>? onStep, bool repeats) : Job(scope)
    {
        readonly long setInFrame = Time.Frame;
        double roundStart = Time.Read(realTime);

        internal override void Run()
        {
            if (Time.Frame == setInFrame) return;
            var now = Time.Read(realTime);
            Guard.Call(onStep, (float)Math.Min(now - roundStart, seconds));
            if (!IsRunning || now - roundStart + Time.Tolerance < seconds) return;

            // Rounds that a stall or a very short interval has missed are not made up for.
            roundStart = now - roundStart < 2 * seconds ? roundStart + seconds : now;
            if (!repeats) Cancel();
            Guard.Call(action);
        }
    }
}
