namespace Tavoro.Tests;

/// <summary>Counts what code allocates on the heap.</summary>
static class Allocation
{
    const int Runs = 4;

    /// <summary>
    /// The bytes of the leanest of a few runs. What the code itself allocates shows in every run; caches that fill and the
    /// runtime's own doings on this thread do not.
    /// </summary>
    public static long OnceWarm(Action work) => Enumerable.Range(0, Runs).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
