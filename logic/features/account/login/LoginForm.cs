using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// The login screen. It signs the account in by itself, and its start button leads into the chosen area.
/// Its user data is the reason given to <see cref="PlayerService.OnBackToLogin"/>, if any.
/// </summary>
public sealed partial class LoginForm(Node node) : UIBaseForm
{
    const int TitleMusic = 5;

    readonly Node entry = node.Find("ContentNode/EntryNode");
    readonly Node areaButton = node.Find("ContentNode/EntryNode/BtnArea");

    /// <summary>Whether the account is logged in, so that an area can be entered. If not, the button starts from the platform.</summary>
    bool isLogin;

    /// <summary>The area that the player has chosen, or goes on in; 0 for none. No answer to a login undoes that.</summary>
    int chosenArea;

    protected override FormEntrance Entrance => FormEntrance.None;

    protected override bool IsWindow => false;

    static LoginDao Login => LoginDao.Instance;

    /// <summary>Whether the last word was that the player may enter the chosen area.</summary>
    static bool IsAdmitted => Login is { LoginData.mStatus: EnumRoleStatus.Normal, Area.IsOpen: true };

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        entry.OnClick("BtnStart", OnEntryGame);
        entry.OnClick("BtnArea", () => UiManager.Instance.ShowForm(UIFormId.AreaForm));
        entry.OnClick("BtnCredits", () => UiManager.Instance.ShowForm(UIFormId.CreditsForm));
        BindPackageControls();
        ShowGMFunc();
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(LoginEventType.InitGameEnd, CloseWhenLoaded);
        Events.On(LoginEventType.ReLogin, OnTurnedBack);
        Events.On(LoginEventType.LoginSuc, () => isData = true);
        Events.On<int>(LoginEventType.ChooseArea, ChooseArea);
        Events.On<string?>(EventId_Sdk, SdkChangeAccountSuccess, OnAccountChanged);

        var reason = Link.DataOf<string>(userData);
        var goesOn = reason == PlayerService.ReloginAfterSleep;

        // The server preselects the area that the account has entered last, perhaps on another device.
        chosenArea = goesOn ? Login.Area?.Id ?? 0 : 0;
        isLogin = false;
        ShowLogo();
        ShowEntry();
        TitleMotion.Play(Node);
        SoundExtension.PlaySound(TitleMusic);
        if (reason != SdkChangeAccount && !Config.IsDebugCheat) SignIn(goesOn);
        if (reason == PlayerService.ReloginChooseArea) UiManager.Instance.ShowForm(UIFormId.AreaForm);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (isShutdown) return;

        HideLoadingScreen();
        GMNotification.Push(this, EventId_Home, LoginToHome);
    }

    void OnEntryGame()
    {
        if (!HasAgreed) UiManager.Instance.ShowTips("请先阅读并同意用户协议及隐私政策");
        else if (!isLogin) SignIn();
        else if (IsAdmitted) SetOut();

        // A ban or a closed area may have come or gone.
        else LogAccountIn(EnterArea);
    }

    void EnterArea()
    {
        var account = Login.LoginData!;
        if (IsAdmitted) SetOut();
        else if (account.mStatus == EnumRoleStatus.Ban) UiManager.Instance.ShowForm(UIFormId.BanForm);
        else if (account.mStatus == EnumRoleStatus.Normal && !account.mUpdateNotice.IsNullOrEmpty())
            UiManager.Instance.ShowForm(UIFormId.UpdateForm, account.mUpdateNotice);
    }

    /// <param name="goesOn">Whether the game is entered too, as by the start button.</param>
    void SignIn(bool goesOn = false)
    {
        ShowConnecting();
        Login.ToSdkLogin(WhileOpen(succeeded => OnSdkAnswered(succeeded, goesOn)));
    }

    // If a session has ended by this, the form has only just opened, and is signing in.
    void OnTurnedBack()
    {
        if (road is { IsRunning: true }) ShowEntry();
    }

    void OnAccountChanged(string? session)
    {
        chosenArea = 0;
        if (session.IsNullOrEmpty()) LogAccountIn();
        else Login.OnSdkLoginSuccess(session, WhileOpen(succeeded => OnSdkAnswered(succeeded, goesOn: false)));
    }

    void OnSdkAnswered(bool succeeded, bool goesOn)
    {
        if (succeeded) LogAccountIn(goesOn && HasAgreed ? EnterArea : null);
        else ShowEntry();
    }

    /// <param name="onward">What follows a success.</param>
    void LogAccountIn(Action? onward = null)
    {
        isLogin = false;
        ShowConnecting();
        Login.LoginGame(WhileOpen(succeeded =>
        {
            isLogin = succeeded;
            if (succeeded) ChooseArea(chosenArea);
            ShowEntry();
            (UiManager.Instance.GetUIFormById(UIFormId.AreaForm) as AreaForm)?.Refresh();
            if (succeeded) onward?.Invoke();
        }));
    }

    /// <summary>An answer to one opening of the form must not reach the next.</summary>
    Action<bool> WhileOpen(Action<bool> handler)
    {
        var opening = Scope.Epoch;
        return succeeded =>
        {
            if (Scope.Epoch == opening) handler(succeeded);
        };
    }

    /// <summary>Takes the start button away while the server is waited for, so that no press goes unheeded.</summary>
    void ShowConnecting()
    {
        entry.Active = false;
        connecting.Active = true;
    }

    /// <summary>Ends any attempt to enter, and waits for the start button.</summary>
    void ShowEntry()
    {
        TurnBack();
        entry.Active = true;
        areaButton.Active = isLogin;
        Node.SetActive("ContentNode/Notice", isLogin && AsksForAgreement);
        entry.SetText("BtnStart/Text", isLogin ? "开始游戏" : "登录游戏");
        if (isLogin) InitArea(Login.Area!);
    }

    void ChooseArea(int areaId)
    {
        chosenArea = areaId;
        if (Login.GetAreaInfoByAreaID(areaId) is not { } area) return;

        Login.ChooseArea(area);
        InitArea(area);
    }

    void InitArea(AreaInfo area)
    {
        var caption = areaButton.Find<Text>("AreaText");
        caption.Value = area.IsOpen ? area.mTypeName ?? "" : "维护";
        caption.Grey = !area.IsOpen;
        areaButton.SetText("NameText", area.mName ?? "");
        areaButton.SetActive("NewText", area.mNew);
        areaButton.SetImage("IconImage", area.StateIcon);
    }
}
