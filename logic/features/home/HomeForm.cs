using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// The main screen: it starts the battle, frames it with its displays, and keeps the link alive. It stays open under all other
/// forms. Its user data is the <see cref="ProcedureHotfixMain"/>; with any other it opens without a battle.
/// </summary>
public sealed class HomeForm : UIBaseForm
{
    const float ConnectCheckSeconds = 1;
    const float HeartBeatSeconds = 15;
    const float PopUpDelaySeconds = 0.1f;

    readonly HomeDisplay[] displays;
    readonly ChatForm chat;
    ProcedureHotfixMain? m_ProcedureMain;

    public HomeForm(Node node)
    {
        var countdown = new HomeBossCountdown(node.Find("TopNode/TopBattleNode"));
        var tapField = new HomeTapField(node);
        chat = new(node.Find("BottomNode/ChatNode"));
        displays =
        [
            new HomeScenery(node.Find("BattleBg")),
            new HomeEnemyPanel(node.Find("TopNode/TopBattleNode/HPNode")),
            countdown,
            new HomeMapProgress(node),
            new HomeMoneyCounter(node.Find("TopNode/TopBattleNode/MoneyBg")),
            new HomeLoot(node),
            new HomeGearDrop(node.Find("GearDrop")),
            tapField,
            new HomeGuideHooks(node, tapField),
            new HomeTaskBanner(node.Find("TopNode/TopBattleNode/TaskNode")),
            new HomeHeroValues(node.Find("BottomNode/HeroAtkInfoNode")),
            new HomeSpecialDamage(node.Find("BottomNode/HeroAtkInfoNode/SpecialDamage")),
            new HomeSkillBar(node.Find("BottomNode/SkillNode")),
            new HomeHeroEffects(node.Find("Effect")),
            new HomeSkillEffects(node.Find("SkillEffects")),
            chat,
            new HomeBattleBoxForm(node.Find("ContentNode/BattleBoxNode")),
            new HomeRoadBall(),
            new HomeFormButtonController(node),
            new HomeFormNav(node.Find("BottomNode/BottomNodes")),
        ];
        AddExit(node.Find<Button>("BottomNode/ChatNode/ChatBigNode/ScaleButton"));

        // On the battle no tap may be lost. The buttons round it must not take the second click on a form that has closed over them.
        node.Find("TopNode").HearsEveryTap = node.Find("BottomNode").HearsEveryTap = false;
    }

    /// <summary>Whether the panels behind the tabs are drawn up to their full height; they share this and set it themselves.</summary>
    public static bool IsUpForm { get; set; }

    /// <summary>The open chat is as high as a low panel.</summary>
    public override float PanelHeight => chat.IsOpen ? ParamDao.Instance.HomeFormHeight[0] : 0;

    /// <summary>Points the arrow of a panel's button for <see cref="IsUpForm"/>.</summary>
    public static void ResetUpBtnImg(Button UpButton)
    {
        var arrow = UpButton.Node.Find("Image");
        arrow.Scale = arrow.Scale with { Y = IsUpForm ? 1 : -1 };
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        m_ProcedureMain = userData as ProcedureHotfixMain;
        Node.OnClick("TopNode/BtnGM", () => UiManager.Instance.ShowForm(UIFormId.GMSystemForm));
        Node.SetActive("TopNode/BtnGM", GameEntry.GmConfig.IsDebugCheat);
        BattleAnchors.Publish(Node);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.InitGameEnd));
        m_ProcedureMain?.StartGame(GameMode.Arcade);
        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.InitRole));

        foreach (var display in displays) display.OnOpen(Events);
        Events.On<bool>(EventId_GameSetting, Constant.Setting.MusicMuted, MuteMusic);
        Events.On(EventId_Home, LoginToHome, () => Timers.After(Scope, PopUpDelaySeconds, ShowLoginPopUps));
        KeepLinkAlive();
        SoundExtension.PlaySound(SceneMusic.Home);
        UserDao.Instance.SendEnterHome();
        CrossServerLeagueDao.Instance.ReqInfo();
        GuideShowDao.Instance.ReqInfo();
        AdDao.Instance.ReqInfo();
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        foreach (var display in displays) display.OnUpdate(elapseSeconds);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        IsUpForm = false;
        foreach (var display in displays) display.OnClose();
    }

    void KeepLinkAlive()
    {
        Timers.Every(Scope, ConnectCheckSeconds, CheckConnect);
        Timers.Every(Scope, HeartBeatSeconds, () => HotfixCommandHandler.Instance.AddCommand(Constant.SocketKey.Command_HeartBeat));
        Events.On(EventId_Socket, SocketReConnect, () => SocketManager.Instance.CheckConnect(quick: true));
    }

    static void CheckConnect() => SocketManager.Instance.CheckConnect(quick: false);

    static void MuteMusic(bool isMuted)
    {
        SoundSettings.Mute(SoundSettings.MusicGroupName, isMuted);
        if (isMuted) SoundExtension.StopMusic();
        else SoundExtension.PlaySound(SceneMusic.Home);
    }

    static void ShowLoginPopUps()
    {
        LoginDao.Instance.SendBindPhoneEvent();
        OfflineDao.Instance.RecoverMP();
        var ui = UiManager.Instance;
        ui.CanShowAutoForm = true;
        ui.AddAutoForm(UIFormId.OfflineForm, isWait: true);
        ui.AddAutoForm(UIFormId.NoticeForm, isWait: true);
        ui.ShowAuto();
    }
}
