namespace Tavoro;

/// <summary>The pauses of timed routines. A <see cref="Wait"/> is a value, so none of them allocates and none needs keeping.</summary>
public static class ShareWait
{
    public static Wait EndOfFrame => Wait.EndOfFrame;

    /// <summary>Until the next step; all steps have the same length.</summary>
    public static Wait FixedStep => Wait.NextFrame;

    public static Wait ForSeconds(float seconds) => Wait.Seconds(seconds);

    public static Wait ForRealtime(float seconds) => Wait.RealSeconds(seconds);
}
