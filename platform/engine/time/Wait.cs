namespace Tavoro.Engine;

/// <summary>What a routine yields: the moment at which it wants to go on.</summary>
public readonly struct Wait
{
    readonly float seconds;
    readonly bool realTime;
    readonly Job? awaited;

    Wait(float seconds = 0, bool realTime = false, Job? awaited = null, bool endOfFrame = false) =>
        (this.seconds, this.realTime, this.awaited, IsEndOfFrame) = (seconds, realTime, awaited, endOfFrame);

    public static Wait NextFrame => default;

    /// <summary>Later in this step, when everything has been updated and laid out.</summary>
    public static Wait EndOfFrame => new(endOfFrame: true);

    internal bool IsEndOfFrame { get; }

    public static Wait Seconds(float seconds) => new(seconds);

    public static Wait RealSeconds(float seconds) => new(seconds, realTime: true);

    /// <summary>Until a tween, timer or other routine is over.</summary>
    public static Wait For(Job job) => new(awaited: job);

    internal double Clock => Time.Read(realTime);

    internal bool IsOver(double since) => awaited is null ? Clock - since + Time.Tolerance >= seconds : !awaited.IsRunning;
}
