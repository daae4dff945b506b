using System.Diagnostics;

namespace Tavoro.Engine;

/// <summary>Files that only one process at a time can take. The system ends the hold with the process, however that ends.</summary>
public static class LockFile
{
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(20);

    // How Windows, Linux and macOS say that another process has locked a file.
    static readonly int[] Locked = [32, 11, 35];

    /// <summary>Takes a file until the result is disposed, and waits so long for whoever has it.</summary>
    /// <exception cref="IOException">Somebody still has it, which <see cref="IsHeld"/> tells, or it can't be written.</exception>
    public static IDisposable Take(string path, TimeSpan patience)
    {
        for (var start = Stopwatch.GetTimestamp(); ; Thread.Sleep(Pause))
        {
            try { return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None); }
            catch (IOException fault) when (IsHeld(fault) && Stopwatch.GetElapsedTime(start) < patience) { }
        }
    }

    /// <summary>Whether a file could not be taken because another process has it.</summary>
    public static bool IsHeld(Exception fault) => Locked.Contains(fault.HResult & 0xFFFF);
}
