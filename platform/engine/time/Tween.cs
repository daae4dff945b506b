namespace Tavoro.Engine;

/// <summary>A change spread over time. For one after another use <see cref="Delayed"/>, <see cref="Then"/> or a routine.</summary>
public sealed class Tween : Job
{
    /// <summary>The count of rounds that never ends.</summary>
    public const int Forever = -1;

    readonly float seconds;
    readonly Action<float> apply;
    Action? begin, completed;
    Ease ease = Ease.OutQuad;
    double elapsed;
    int rounds = 1;
    bool toAndFro, realTime;

    Tween(Scope scope, float seconds, Action<float> apply) : base(scope) => (this.seconds, this.apply) = (seconds, apply);

    /// <summary>
    /// Calls <paramref name="apply"/> every step with the eased progress from 0 to 1. It eases out unless told otherwise.
    /// </summary>
    public static Tween Start(Scope scope, float seconds, Action<float> apply) => Jobs.Tweens.Add(new Tween(scope, seconds, apply));

    /// <summary>Moves a value from what it is when the tween begins, after any delay.</summary>
    public static Tween From<T>(Scope scope, float seconds, Func<T> read, Action<T, float> apply) where T : struct
    {
        T start = default;
        var tween = Start(scope, seconds, part => apply(start, part));
        tween.begin = () => start = read();
        return tween;
    }

    public Tween Eased(Ease curve)
    {
        ease = curve;
        return this;
    }

    public Tween Delayed(float delay)
    {
        elapsed = -delay;
        return this;
    }

    /// <summary>Runs so many rounds, each from the start, or every second one backwards.</summary>
    public Tween Looped(int count = Forever, bool toAndFro = false)
    {
        rounds = count;
        this.toAndFro = toAndFro;
        return this;
    }

    /// <summary>Ignores the game speed.</summary>
    public Tween InRealTime()
    {
        realTime = true;
        return this;
    }

    /// <summary>Calls when the tween has run to its end; not when it was cancelled.</summary>
    public Tween Then(Action action)
    {
        completed += action;
        return this;
    }

    internal override void Run()
    {
        elapsed += realTime ? Time.RealDelta : Time.Delta;
        if (elapsed < 0) return;
        Guard.Call(begin);
        begin = null;

        var finished = rounds != Forever && elapsed + Time.Tolerance >= seconds * rounds;
        var done = elapsed / Math.Max(seconds, Time.Tolerance);
        var (round, part) = finished ? (rounds - 1, 1) : ((long)done, (float)(done % 1));
        Guard.Call(apply, ease.At(toAndFro && round % 2 == 1 ? 1 - part : part));
        if (!finished || !IsRunning) return;
        Cancel();
        Guard.Call(completed);
    }
}
