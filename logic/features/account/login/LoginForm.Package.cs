/*
 * Sets up the parts of the login screen that depend on the package's configuration, the channel
 * and stored tester settings. Most controls are wired in any case and then shown or hidden by a
 * condition. The account switcher leads back into the login through ToChangeAccount, and
 * copyPressedAt carries the time of a press over to its release.
 */
namespace Tavoro.Hotfix;

// What only some packages, channels and testers get to see.
public sealed partial class LoginForm
{
    const string ChannelWithAccountButton = "yingyongbao";
    const float CopyHoldSeconds = 3;

    readonly Node agreementMark = node.Find("ContentNode/EntryNode/AgreementNode/Button1/Image");
    double copyPressedAt;

    static GMConfigComponent Config => GameEntry.GmConfig;

    static bool AsksForAgreement => Config.GameType == GameTypeId.Brastel_AS_Morlet;

    /// <summary>
    /// Packages that do not ask count as agreed. In the others the visibility of the mark is itself
    /// the state, so hiding the mark withdraws the agreement.
    /// </summary>
    bool HasAgreed => !AsksForAgreement || agreementMark.Active;

    /// <summary>What the account switcher calls: <paramref name="relogin"/> says that it has changed the account or the server.</summary>
    public void ToChangeAccount(bool relogin, bool startGame)
    {
        // The earlier choice belonged to the former account or server, so it is dropped before the
        // new login.
        if (relogin) chosenArea = 0;
        // When a login is needed, the start waits as its continuation; otherwise it runs at once.
        // With both flags false and a login present, nothing happens.
        if (relogin || !isLogin) LogAccountIn(startGame ? OnEntryGame : null);
        else if (startGame) OnEntryGame();
    }

    void BindPackageControls()
    {
        var agreement = entry.Find("AgreementNode");
        agreement.Active = AsksForAgreement;
        agreementMark.Active = false;
        agreement.OnClick("Button1", () => agreementMark.Active = !agreementMark.Active);
        agreement.OnClick("Button2", () => WebPage.Open(Config.UserAgreementUrl));
        agreement.OnClick("Button3", () => WebPage.Open(Config.PrivacyPolicyUrl));

        Node.OnClick("ContentNode/Notice", NoticeDao.Instance.LoadingOpenNotice);

        var platform = GameEntry.Platform;
        Node.OnClick("ContentNode/BtnYellow1", platform.OnLoginOut).Node.Active = platform.GetChannel() == ChannelWithAccountButton;

        var version = Node.Find<Text>("ContentNode/GameVersionText");
        var resourceVersion = GameEntryBase.Setting.GetInt("ResourceVersion");
        version.Value = $"v{Config.VersionName}.{resourceVersion}({Login.CodeVersion})";
        // Hidden while no resource version of at least 1 is stored. Name 1.0, resources 12 and
        // code 7 would read v1.0.12(7).
        version.Node.Active = resourceVersion >= 1;
    }

    void ShowGMFunc()
    {
        // Without an address the manager keeps the one it has.
        if (AccountServer() is { Length: > 0 } address) HotfixHttpManager.Instance.SetServerUrl(address);

        Action<bool, bool> changed = ToChangeAccount;
        var switcher = entry.OnClick("BtnGM", () => UiManager.Instance.ShowForm(UIFormId.GMChangeAccountForm, changed));
        switcher.Node.Active = Config.IsDebugCheat || GameEntryBase.Setting.GetBool(TesterCodes.DebugSelectHttp);

        var copyArea = Node.Find("ContentNode/CopyInfo").GetOrAdd<PointerArea>();
        copyArea.Pressed += _ => copyPressedAt = Time.Real;
        copyArea.Released += _ => CopyIdsIfHeld();
    }

    /// <summary>
    /// The first match wins: a package with both IsOnlineUrl and IsDebugCheat set uses ServerUrl,
    /// not the stored address.
    /// </summary>
    static string? AccountServer() => Config switch
    {
        { IsOnlineUrl: true } => Config.ServerUrl,
        { IsReleaseTest: true } => Config.ReleaseTestUrl,
        { IsDebugCheat: true } => GameEntryBase.Setting.GetString(Constant.NetKey.LastHttpUrl),
        _ => null,
    };

    void CopyIdsIfHeld()
    {
        // Only a hold longer than three seconds copies. Before a login the text has the device id
        // alone.
        if (Time.Real - copyPressedAt <= CopyHoldSeconds) return;

        var role = Login.LoginData is { } account ? $" PlayerID: {account.mPlayerId}" : "";
        GameEntry.Platform.CopyToClipboard($"DeviceUID: {Config.DeviceUniqueIdentifier}{role}");
    }

    void ShowLogo()
    {
        var logo = Node.Find<Image>("ContentNode/LogoImage");
        // A missing row or an empty name hides the logo, and nothing is loaded.
        var name = HotfixGameEntry.DataTable.Find<GMGameTypeInfo>((int)Config.GameType)?.LogoName;
        logo.Node.Active = !name.IsNullOrEmpty();
        if (logo.Node.Active) logo.Load($"Login/{name}");
    }
}
