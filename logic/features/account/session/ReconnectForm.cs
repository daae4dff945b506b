/*
 * Runs a reconnection as two parts that meet in the state of the socket. The routine closes and
 * reopens the link in timed steps, first unseen and then behind a dialog with the game stopped,
 * while OnUpdate watches for an open link and closes the form. After the last cycle hasGivenUp
 * turns that watch off, and the player leaves by the button, which asks for a new login. OnClose
 * lets the game run again on either way out.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Holds the game while its connection is rebuilt. Its user data says whether to show at once or try quietly first.</summary>
public sealed class ReconnectForm(Node node) : UIBaseForm
{
    const int MaxCycles = 30;
    const int CyclesBeforeButton = 5;
    const float QuietSeconds = 2;
    const float CycleSeconds = 2;
    const float RingArc = 0.3f;
    const string ReloginButton = "BgImage2/ContentNode/Button";

    readonly Node dialog = node.Find("BgImage2");
    readonly Image ring = node.Find<Image>("BgImage2/Panel/Ring");
    int count;
    bool hasGivenUp;

    /// <summary>Whether the form is open.</summary>
    public static bool IsShow { get => Socket.IsReconnectShown; private set => Socket.IsReconnectShown = value; }

    protected override FormEntrance Entrance => FormEntrance.None;

    static SocketManager Socket => SocketManager.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick(ReloginButton, LogInAgain);
        ring.Fill = RingArc;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        IsShow = true;
        // A closed form can be kept and opened again without another OnInit, so what the last run
        // left is cleared here.
        count = 0;
        hasGivenUp = false;
        dialog.Active = false;
        Node.SetActive(ReloginButton, false);
        ShowState("正在重新连接，请稍候…");
        Track("开始");

        // A nearby server can have the link open again before this form has loaded.
        if (!Socket.IsOpen) StartRoutine(Reconnect(quick: userData is true));
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (hasGivenUp || !Socket.IsOpen) return;

        CloseQuietly();
        Track("成功");
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Node.SortingOrder = Layers.Reconnect;

    public override void OnClose(bool isShutdown, object? userData)
    {
        IsShow = false;
        GameSpeed.Instance.IsStopped = false;
        GameEntryBase.Setting.SetInt(Constant.NetKey.LastReconnectCount, count);
        base.OnClose(isShutdown, userData);
    }

    IEnumerator<Wait> Reconnect(bool quick)
    {
        if (!quick)
        {
            foreach (var wait in Paced(QuietSeconds, Socket.Close, Socket.Connect)) yield return wait;
        }

        dialog.Active = true;
        GameSpeed.Instance.IsStopped = true;
        // In real time, because the game has just been stopped.
        Tween.Start(Scope, 1, Spin).Looped().InRealTime();
        // Thirty cycles of 2 seconds give about a minute before it gives up.
        while (count < MaxCycles)
        {
            count++;

            // To open a link takes several messages there and back. On a slow one that outlasts a cycle.
            if (Socket.IsOpening) yield return Wait.RealSeconds(CycleSeconds);
            else foreach (var wait in Paced(CycleSeconds, Socket.Close, Socket.Clean, Socket.InitData, Socket.Connect)) yield return wait;
            // Reached at the end of the fifth cycle, about 10 seconds after the dialog appears;
            // equality is enough, as the count grows by one.
            if (count == CyclesBeforeButton) Node.SetActive(ReloginButton, true);
        }

        hasGivenUp = true;
        ShowState(LoginDao.NetworkFailedTip);
        Track("失败");
    }

    /// <summary>
    /// Waits after each step, the last included, so the steps share the time evenly: 2 seconds over
    /// four steps make 0.5 each, over the two quiet ones 1 each. Being lazy, a step runs only when
    /// the routine asks for the next wait.
    /// </summary>
    static IEnumerable<Wait> Paced(float seconds, params Action[] steps)
    {
        foreach (var step in steps)
        {
            step();
            yield return Wait.RealSeconds(seconds / steps.Length);
        }
    }

    void Spin(float part)
    {
        ring.Node.Active = !hasGivenUp;
        ring.Node.Rotation = -360 * part;
    }

    void ShowState(string text) => dialog.SetText("Panel/State", text);

    void LogInAgain()
    {
        CloseQuietly();
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ReLogin));
        GameEntryBase.Setting.SetString(Constant.NetKey.LastOfflineTime, $"{Time.UtcNow.ToLocalTime():yyyy-MM-dd HH:mm:ss}");
    }

    void Track(string stage) => GMNotification.Push(this, EventId_StatisticsTrack, StatisticsDissconnection, new Dictionary<string, object>
    {
        ["disconnection_name"] = "断线重连",
        ["disconnection_type"] = stage,
        ["time"] = GMTimeUtils.CurrentNetTime.Hour,
    });
}
