using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// Carries a session on over a new link, and takes the player back to the login screen when something demands it, whatever form is open
/// or on its way.
/// </summary>
sealed class SessionWatch
{
    readonly Subscriptions events = new();

    static PlayerService Session => PlayerService.Instance;

    static SocketManager Socket => SocketManager.Instance;

    public void Begin()
    {
        events.On(LoginEventType.Reconnected, CarryOn);
        events.On(LoginEventType.ReLogin, LogOut);
        events.On(EventId_Sdk, SdkChangeAccount, () => Session.OnBackToLogin(SdkChangeAccount));
        Stage.Stalled += OnStalled;
        Socket.Resent += CatchUp;
    }

    public void End()
    {
        events.Clear();
        Stage.Stalled -= OnStalled;
        Socket.Resent -= CatchUp;
    }

    static void CarryOn()
    {
        if (!Session.IsRunning) return;

        CatchUp();
        Session.RepeatReports();
    }

    // Behind repeated requests once more: their answers tell how things stood then.
    static void CatchUp()
    {
        if (Session.IsRunning) LoginDao.Instance.PullDataSuc(SnapshotReceipt.Reconnected);
    }

    static void LogOut()
    {
        if (Session.IsRunning) Session.OnBackToLogin();
    }

    // The battle has stood still meanwhile, and what it would have earned is paid at a login.
    static void OnStalled(TimeSpan time)
    {
        if (Session.IsRunning && new TimeAway((long)time.TotalMilliseconds, ParamDao.Instance).Pays)
            Routines.Start(Scope.Session, LogInAnew());
    }

    static IEnumerator<Wait> LogInAnew()
    {
        // The link may have died unnoticed. An answer shows that it lives, or that it has been mended and all is reported again.
        var (wokenAt, step) = (Time.Real, Time.Frame);
        Session.RepeatReports();
        while (Socket.HeardAt <= wokenAt || Awaits() || Foreground.IsRoundRunning) yield return Wait.NextFrame;

        Session.OnBackToLogin(PlayerService.ReloginAfterSleep);

        bool Awaits() => Socket.AwaitsAnswers || Socket.Unanswered.Any(request => request.Step <= step);
    }
}
