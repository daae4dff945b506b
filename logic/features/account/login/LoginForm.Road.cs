/*
 * Leads from the start button to the home screen in stages: ConnectSocket opens the link,
 * GetAllData requests the snapshot and waits for isData, and Leave fades the form out. The field
 * road holds the current stage and filling the bar's animation, so TurnBack can cancel both. A
 * dead link or a timeout ends in GiveUp, while a refusal by the server goes to OnSnapshotRefused
 * and a new account login.
 */
namespace Tavoro.Hotfix;

// From the start button to the home screen: link, snapshot, and the bar that covers the home screen's first moments.
public sealed partial class LoginForm
{
    const int ConnectAttempts = 6;
    const int SnapshotPolls = 30;
    const float ConnectPause = 1, PollPause = 0.5f, EntryPause = 0.2f, BarSeconds = 2, FadeSeconds = 0.3f;

    readonly Node connecting = node.Find("ContentNode/ConnectingNode");
    readonly Node loading = node.Find("ContentNode/LoadingNode");
    readonly Image bar = node.Find<Image>("ContentNode/LoadingNode/BgImage/LoadingImage");

    Job? road;
    Job? filling;
    bool isData;

    static SocketManager Socket => SocketManager.Instance;

    void SetOut()
    {
        ShowConnecting();
        road = StartRoutine(ConnectSocket());
        // Fetches the home screen's layout while the link is still being made.
        Layouts.LoadAhead(HotfixGameEntry.DataTable.Row<GMUIFormInfo>((int)UIFormId.HomeForm).AssetName);
    }

    void TurnBack()
    {
        road?.Cancel();
        filling?.Cancel();
        // Left true, it would make the next attempt skip its wait for the snapshot.
        isData = false;
        connecting.Active = false;
        loading.Active = false;
        Node.Alpha = 1;
    }

    IEnumerator<Wait> ConnectSocket()
    {
        Socket.Close();
        yield return Wait.RealSeconds(ConnectPause);

        Socket.Clean();
        Socket.InitData();
        // Makes up to six attempts, each followed by a one-second pause; the test before each one
        // ends the loop once the link stands.
        for (var attempt = 0; attempt < ConnectAttempts && !Socket.IsConnceted; attempt++)
        {
            Socket.Connect();
            yield return Wait.Seconds(ConnectPause);
        }

        if (Socket.IsConnceted) road = StartRoutine(GetAllData());
        else GiveUp();
    }

    IEnumerator<Wait> GetAllData()
    {
        connecting.Active = false;
        loading.Active = true;
        bar.Fill = 0;
        // The bar runs on time alone, two seconds from empty to full, whatever the state of the
        // snapshot.
        filling = Tween.Start(Scope, BarSeconds, part => bar.Fill = part);
        Login.GetPlayerData(OnSnapshotRefused);
        // Thirty polls of half a second give the snapshot about 15 seconds.
        for (var poll = 0; poll < SnapshotPolls && !isData; poll++)
        {
            // Over a dead link nothing comes but what is here already.
            if (!Socket.IsConnceted) poll = SnapshotPolls;
            yield return Wait.Seconds(PollPause);
        }

        if (!isData)
        {
            GiveUp();
            yield break;
        }

        yield return Wait.Seconds(EntryPause);
        // Sent only once the snapshot has arrived, and before LoginIn is announced.
        Login.PullDataSuc(SnapshotReceipt.Entered);
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.LoginIn));
    }

    void GiveUp()
    {
        Socket.ForceOffline();
        ShowEntry();
        UiManager.Instance.ShowTips(LoginDao.NetworkFailedTip);
    }

    // The reason is newer than the account's login (a ban, a closed area, a forgotten ticket), so that is asked for again.
    void OnSnapshotRefused(int code)
    {
        // The link is dropped and the polling cancelled first, so that GetAllData cannot go on to
        // report a network failure as well.
        Socket.ForceOffline();
        TurnBack();
        ErrorCodeDao.Instance.CheckCode(code, showTips: true);
        LogAccountIn();
    }

    void CloseWhenLoaded() => road = StartRoutine(Leave());

    IEnumerator<Wait> Leave()
    {
        HideLoadingScreen();
        while (filling is { IsRunning: true })
        {
            // The unfilled part times BarSeconds is the time left, so the form stays opaque until
            // 0.3 seconds remain. At a fill of 0.925, 0.15 seconds are left and the alpha is 0.5.
            Node.Alpha = Math.Min(1, (1 - bar.Fill) * BarSeconds / FadeSeconds);
            yield return Wait.NextFrame;
        }

        CloseQuietly();
    }

    void HideLoadingScreen() => GameEntry.Event.Fire(this, Tavoro.UpdateResourceEventArgs.Create(UpdateResourceEventType.CloseForm, false));
}
