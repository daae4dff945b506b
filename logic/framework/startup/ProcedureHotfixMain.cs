namespace Tavoro.Hotfix;

/// <summary>Current from the end of the preload until the game logic stops: opens the first forms and drives the game mode.</summary>
public sealed class ProcedureHotfixMain : ProcedureBase
{
    const float LoginFormDelay = 0.3f;

    /// <summary>The user data that tells the login form that the program has just started.</summary>
    const int FirstLogin = 1;

    readonly Dictionary<GameMode, GameBase> games = [];
    readonly SessionWatch sessions = new();

    /// <summary>The game mode last started; it stays current after it is closed.</summary>
    public GameBase? CurrentGame { get; private set; }

    /// <summary>Called by the home form each time it opens.</summary>
    public void StartGame(GameMode mode)
    {
        CurrentGame = games[mode];
        CurrentGame.Initialize();
    }

    /// <summary>Shuts a game mode down, unless none was ever started.</summary>
    public void CloseGame(GameMode mode)
    {
        if (CurrentGame is null) return;
        CurrentGame = games[mode];
        CurrentGame.Shutdown();
    }

    protected override void OnInit(IFsm fsm) => games.Add(GameMode.Arcade, new ArcadeGame());

    protected override void OnEnter(IFsm fsm)
    {
        base.OnEnter(fsm);
        Events.On(Constant.Notification.EventId_Home, Constant.Notification.HomeCloseGame, () => CloseGame(GameMode.Arcade));
        Events.On(LoginEventType.LoginIn, OnLoginIn);
        Events.On(LoginEventType.ShowHome, OpenHome);
        sessions.Begin();
        GameEntry.Event.Fire(this, Tavoro.UpdateResourceEventArgs.Create(UpdateResourceEventType.ShowVideo));
        Timers.After(Scope, LoginFormDelay, () => GameEntry.UI.OpenUIForm(UIFormId.LoginForm, FirstLogin));
    }

    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds) =>
        CurrentGame?.Update(elapseSeconds, realElapseSeconds);

    protected override void OnLeave(IFsm fsm, bool isShutdown)
    {
        base.OnLeave(fsm, isShutdown);
        sessions.End();
        CurrentGame?.Shutdown();
        CurrentGame = null;
        GameEntry.Entity.HideAllLoadedEntities();
    }

    protected override void OnDestroy(IFsm fsm)
    {
        base.OnDestroy(fsm);
        games.Clear();
    }

    void OnLoginIn()
    {
        if (!GuideHooks.Instance.IsHeldBack && GuideDao.Instance.CheckDh()) GameEntry.UI.OpenUIForm(UIFormId.XsdhForm);
        else OpenHome();
    }

    void OpenHome() => GameEntry.UI.OpenUIForm(UIFormId.HomeForm, this);
}
