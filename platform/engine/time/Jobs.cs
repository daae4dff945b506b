namespace Tavoro.Engine;

/// <summary>The jobs of one kind, run in the order in which they were started.</summary>
sealed class Jobs
{
    public static readonly Jobs Routines = new(), Timers = new(), Tweens = new();

    readonly List<Job> jobs = [];

    public static void Clear()
    {
        foreach (var kind in (ReadOnlySpan<Jobs>)[Routines, Timers, Tweens])
        {
            kind.jobs.ForEach(job => job.Cancel());
            kind.jobs.Clear();
        }
    }

    public T Add<T>(T job) where T : Job
    {
        jobs.Add(job);
        return job;
    }

    public void Run()
    {
        ForEachRunning(static job => job.Run());
        jobs.RemoveAll(static job => !job.IsRunning);
    }

    public void RunEndOfFrame() => ForEachRunning(static job => job.RunEndOfFrame());

    // Jobs that are started meanwhile wait for the next round.
    void ForEachRunning(Action<Job> action)
    {
        for (int i = 0, count = jobs.Count; i < count && i < jobs.Count; i++)
        {
            if (jobs[i].IsRunning) action(jobs[i]);
        }
    }
}
