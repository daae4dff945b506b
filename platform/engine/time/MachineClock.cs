namespace Tavoro.Engine;

/// <summary>
/// The machine's clock. Its time stamps count the time for which the machine sleeps, where .NET's own stand still on Linux.
/// </summary>
sealed unsafe class MachineClock : TimeProvider
{
    const int SinceBoot = 7;

    static readonly delegate* unmanaged[Cdecl]<int, nint*, int> read =
        (delegate* unmanaged[Cdecl]<int, nint*, int>)LinuxLibrary.Find("clock_gettime");

    /// <summary>Windows counts sleep by itself; so does whatever else .NET has, where this clock is missing.</summary>
    readonly bool isRead = Read() != null;

    public override long TimestampFrequency => isRead ? TimeSpan.NanosecondsPerTick * TimeSpan.TicksPerSecond : base.TimestampFrequency;

    public override long GetTimestamp() => isRead ? Read()!.Value : base.GetTimestamp();

    /// <summary>The nanoseconds since the machine was started; null where the system doesn't tell.</summary>
    static long? Read()
    {
        var time = stackalloc nint[2];
        return read != null && read(SinceBoot, time) == 0 ? time[0] * 1_000_000_000L + time[1] : null;
    }
}
