using System.Collections.Concurrent;

namespace Tavoro.Engine;

/// <summary>The door through which other threads and awaited tasks come back into the game.</summary>
sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<Action> posted = new();

    // Also the monitor that wakes a waiting simulated clock.
    readonly List<Holding> holds = [];
    int threadId = Environment.CurrentManagedThreadId;

    public bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    public void Reset()
    {
        threadId = Environment.CurrentManagedThreadId;
        posted.Clear();
        lock (holds) holds.Clear();
    }

    /// <summary>Makes this thread the main one, and lets awaits resume here, until the result is disposed.</summary>
    public Visit Enter()
    {
        var visit = new Visit(Current);
        threadId = Environment.CurrentManagedThreadId;
        SetSynchronizationContext(this);
        return visit;
    }

    public override void Post(SendOrPostCallback d, object? state) => Post(() => d(state));

    public void Post(Action action)
    {
        posted.Enqueue(action);
        lock (holds) Monitor.Pulse(holds);
    }

    /// <summary>Runs what has been posted so far; what that posts in turn waits.</summary>
    public void RunPosted()
    {
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var action); left--) Guard.Call(action);
    }

    public IDisposable Hold(string what)
    {
        var holding = new Holding(holds, what);
        lock (holds) holds.Add(holding);
        return holding;
    }

    public void WaitWhileHeld(TimeSpan patience)
    {
        using var visit = Enter();
        while (IsHeldAfterWaiting(patience)) RunPosted();
    }

    bool IsHeldAfterWaiting(TimeSpan patience)
    {
        lock (holds)
        {
            if (holds.Count > 0 && posted.IsEmpty && !Monitor.Wait(holds, patience))
                throw new TimeoutException($"No answer within {patience.TotalSeconds} s to {string.Join(", ", holds)}");
            return holds.Count > 0;
        }
    }

    public readonly struct Visit(SynchronizationContext? before) : IDisposable
    {
        public void Dispose() => SetSynchronizationContext(before);
    }

    sealed class Holding(List<Holding> holds, string what) : IDisposable
    {
        public void Dispose()
        {
            lock (holds)
            {
                holds.Remove(this);
                Monitor.Pulse(holds);
            }
        }

        public override string ToString() => what;
    }
}
