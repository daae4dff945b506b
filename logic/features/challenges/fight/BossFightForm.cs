namespace Tavoro.Hotfix;

/// <summary>A fight over the whole screen whose outcome the server judges, and which then shows a result panel.</summary>
public abstract class BossFightForm : UIBaseForm
{
    /// <summary>The panel waits for so long, until the last blow has been seen.</summary>
    const float PanelDelay = 0.55f, PanelSeconds = 0.3f;

    const int VictorySound = 113, DefeatSound = 114;

    /// <summary>Turns while the server judges.</summary>
    readonly Node waiting;

    private protected BossFightForm(Node root, string clockPath)
    {
        Scene = root.Find("Main/bgImage");
        (Panel, ClickMask) = (Scene.Find("Mask"), Scene.Find("ClickMask"));
        Arena = new(Scene, Scene.Find("Organism"), Scene.Find(clockPath));
        waiting = WaitingRing.PlaceIn(Scene);
    }

    public EnumBossBattleStatus status
    {
        get;
        protected set
        {
            field = value;
            waiting.Active = value == EnumBossBattleStatus.Stop;
        }
    }

    private protected BossArena Arena { get; }

    protected Node Scene { get; }

    protected Node Panel { get; }

    /// <summary>Keeps the taps of the fight off the panel.</summary>
    protected Node ClickMask { get; }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Scene.Find<Button>("Close").Clicked += Leave;
        Panel.Find<Button>("").Clicked += () =>
        {
            if (status == EnumBossBattleStatus.Reward) Leave();
        };
        Arena.Tapped += () =>
        {
            if (status == EnumBossBattleStatus.Start) OnTap();
        };
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        status = EnumBossBattleStatus.Start;
        Panel.Active = false;
        ClickMask.Active = false;
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Node.SortingOrder = Layers.Fight;

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        SceneMusic.Resume(isShutdown);
    }

    /// <summary>A tap while the fight is on.</summary>
    protected abstract void OnTap();

    /// <summary>The player has closed the form; with <paramref name="hadResult"/>, on its result.</summary>
    protected abstract void OnLeft(bool hadResult);

    /// <summary>Brings the panel in, behind <see cref="ClickMask"/>.</summary>
    protected void ShowPanel(bool isWin)
    {
        status = EnumBossBattleStatus.Reward;
        Panel.Active = true;
        ClickMask.Active = true;
        Panel.Alpha = 0;
        SoundExtension.StopMusic(PanelDelay);
        var content = Panel.Find("Score");
        Timers.After(Scope, PanelDelay, () =>
        {
            Panel.FadeTo(1, PanelSeconds / 2);
            Tween.Start(content.Scope, PanelSeconds, part => content.Swell = float.Lerp(1.5f, 1, part)).Eased(Ease.OutBack);
            SoundExtension.PlaySound(isWin ? VictorySound : DefeatSound);
        });
    }

    void Leave()
    {
        var hadResult = status == EnumBossBattleStatus.Reward;
        status = EnumBossBattleStatus.End;
        OnLeft(hadResult);
    }
}
