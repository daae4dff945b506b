namespace Tavoro;

/// <summary>
/// Watches a start on a fetched release until the login screen stands. Whatever throws before that sets the release aside, and from the
/// next start on the package runs. A player whom it leaves on the loading screen is asked for that start.
/// </summary>
sealed class ReleaseTrial
{
    const float PatienceSeconds = 5;

    readonly Scope scope = new(Scope.Application);
    bool hasFailed;

    public ReleaseTrial()
    {
        Log.Written += OnWritten;
        GameEntry.UI.Opened += OnOpened;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandled;
    }

    public void Fail()
    {
        if (hasFailed) return;
        hasFailed = true;
        GameEntry.Updater!.SetAside();
        Timers.After(scope, PatienceSeconds, () => StartFailure.Report("游戏模块启动失败", "The login screen has not come"), realTime: true);
    }

    public void End()
    {
        Log.Written -= OnWritten;
        GameEntry.UI.Opened -= OnOpened;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandled;
        scope.End();
        GameEntry.Trial = null;
    }

    // The login form is the first that opens.
    void OnOpened(UIForm form) => End();

    // The program ends here, so there is nobody left to tell.
    static void OnUnhandled(object sender, UnhandledExceptionEventArgs e) => GameEntry.Updater?.SetAside();

    void OnWritten(LogEntry entry)
    {
        if (entry.Exception != null && Stage.IsMainThread) Fail();
    }
}
