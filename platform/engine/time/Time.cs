namespace Tavoro.Engine;

/// <summary>The engine's clocks. Game time follows <see cref="Speed"/>; real time doesn't. Both move in whole steps.</summary>
public static class Time
{
    public const int StepsPerSecond = 40;

    /// <summary>The real seconds of one step.</summary>
    public const float RealDelta = 1f / StepsPerSecond;

    /// <summary>Lets a wait of 0.1f seconds, which is slightly more than a tenth, end after four steps.</summary>
    internal const double Tolerance = 1e-4;

    internal static readonly TimeSpan StepLength = TimeSpan.FromTicks(TimeSpan.TicksPerSecond / StepsPerSecond);

    static long realSteps;

    /// <summary>How fast game time runs: 1 is normal, 0 stands still. A change holds from the next step on.</summary>
    public static float Speed { get; set => field = Math.Max(0, value); } = 1;

    /// <summary>Game seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>The game seconds of this step.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds since the start. Safe on any thread.</summary>
    public static double Real => (double)Volatile.Read(ref realSteps) / StepsPerSecond;

    /// <summary>The number of this step.</summary>
    public static long Frame { get; private set; }

    /// <summary>The device's wall clock, which is simulated when there is no window.</summary>
    public static DateTime UtcNow => Stage.IsRunning ? Stage.Device.UtcNow : DateTime.UtcNow;

    internal static double Read(bool realTime) => realTime ? Real : Now;

    internal static void Reset()
    {
        realSteps = 0;
        Frame = 0;
        Now = 0;
        Delta = 0;
        Speed = 1;
    }

    internal static void Skip(long steps) => realSteps += steps;

    internal static void Skip(TimeSpan span) => Skip(span.Ticks / StepLength.Ticks);

    internal static void Tick()
    {
        realSteps++;
        Frame++;
        Delta = RealDelta * Speed;
        Now += (double)Speed / StepsPerSecond;
    }
}
