namespace Tavoro;

/// <summary>
/// Watches a start on a fetched release until the login screen stands. The release is set aside meanwhile, so whatever ends the program
/// or holds it up has the package run at the next start. A player who is left on the loading screen is asked for that start.
/// </summary>
sealed class ReleaseTrial
{
    const float PatienceSeconds = 5, LongestStartSeconds = 30;

    readonly Scope scope = new(Scope.Application);
    readonly double startedAt = Time.Real;
    bool hasFailed;

    public ReleaseTrial()
    {
        GameEntry.Updater!.SetAside();
        Log.Written += OnWritten;
        GameEntry.UI.Opened += OnOpened;
        GiveUpAfter(LongestStartSeconds);
    }

    /// <summary>Something has gone wrong: the release stays aside, even if the login screen comes.</summary>
    public void Fail()
    {
        if (hasFailed) return;
        hasFailed = true;
        GameEntry.Updater!.GiveUp();
        GiveUpAfter(PatienceSeconds);
    }

    /// <summary>The player leaves. Whoever does so at once has not waited in vain.</summary>
    public void Leave()
    {
        if (Time.Real - startedAt < PatienceSeconds) Readmit();
        End();
    }

    public void End()
    {
        Log.Written -= OnWritten;
        GameEntry.UI.Opened -= OnOpened;
        scope.End();
        GameEntry.Trial = null;
    }

    // The login form is the first that opens.
    void OnOpened(UIForm form)
    {
        Readmit();
        End();
    }

    void OnWritten(LogEntry entry)
    {
        if (entry.Exception != null && Stage.IsMainThread) Fail();
    }

    void Readmit()
    {
        if (!hasFailed) GameEntry.Updater!.Readmit();
    }

    void GiveUpAfter(float seconds) =>
        Timers.After(scope, seconds, () => StartFailure.Report("游戏模块启动失败", "The login screen has not come"), realTime: true);
}
