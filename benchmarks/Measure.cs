using System.Diagnostics;

namespace Tavoro.Benchmarks;

/// <summary>Times work beside a yardstick, in turns, so that a busy machine slows both alike.</summary>
static class Measure
{
    static long sink;

    /// <summary>The yardstick for game code: ten million plain additions.</summary>
    public static void Additions()
    {
        var sum = sink;
        for (var i = 0; i < 10_000_000; i++) sum += i;
        sink = sum;
    }

    /// <summary>Prints the best time of each, their ratio, and what one run of <paramref name="work"/> allocates.</summary>
    public static void Compare(string what, Action work, string against, Action yardstick, int rounds = 30)
    {
        // Long enough for the runtime to have compiled both at its highest tier.
        for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 600;)
        {
            work();
            yardstick();
        }

        var (best, bestYardstick) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < rounds; round++)
        {
            best = Math.Min(best, Milliseconds(work));
            bestYardstick = Math.Min(bestYardstick, Milliseconds(yardstick));
        }

        var ratio = best / bestYardstick;
        Console.WriteLine($"  {what}: {best:0.###} ms, {ratio:0.##} x {against} ({bestYardstick:0.###} ms), {Bytes(work)} B");
    }

    /// <summary>How long one run takes.</summary>
    public static double Milliseconds(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>What one run allocates on this thread.</summary>
    public static long Bytes(Action work)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
