namespace Tavoro.Engine;

/// <summary>Sequences that run over many steps, written as iterators that yield a <see cref="Wait"/>.</summary>
public static class Routines
{
    /// <summary>Runs the steps up to the first wait at once, and the rest as they fall due. An exception ends the routine.</summary>
    public static Job Start(Scope scope, IEnumerator<Wait> steps)
    {
        var routine = Jobs.Routines.Add(new Routine(scope, steps));
        if (routine.IsRunning) routine.Begin();
        return routine;
    }

    sealed class Routine(Scope scope, IEnumerator<Wait> steps) : Job(scope)
    {
        Wait wait;
        double since;
        long sinceFrame;

        public void Begin() => Resume(whenDue: false);

        internal override void Run()
        {
            if (!wait.IsEndOfFrame && Time.Frame != sinceFrame) Resume(whenDue: true);
        }

        internal override void RunEndOfFrame()
        {
            if (wait.IsEndOfFrame) Resume(whenDue: false);
        }

        void Resume(bool whenDue)
        {
            try
            {
                if (whenDue && !wait.IsOver(since)) return;
                if (steps.MoveNext())
                {
                    wait = steps.Current;
                    since = wait.Clock;
                    sinceFrame = Time.Frame;
                }
                else Cancel();
            }
            catch (Exception exception)
            {
                Cancel();
                Log.Caught(exception, $"routine {steps.GetType().FullName}");
            }
        }
    }
}
