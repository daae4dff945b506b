namespace Tavoro.Hotfix;

/// <summary>
/// For testers: chooses the server and the account to log in with. Its user data is an action that is told whether either has changed,
/// and whether to enter the game. A server takes an account's bare id only while its operator allows that.
/// </summary>
public sealed class GMChangeAccountForm(Node root) : UIBaseForm
{
    const string RowsPath = "Content/Scroll View/Viewport/Content";

    readonly Node[] rows = [.. root.Find(RowsPath).Children];
    readonly InputField mInputAccount = root.Find<InputField>("Content/ImgAccount/ImgUrl/Input");

    Node? chosen;
    Action<bool, bool>? mCallAction;

    static SettingComponent Setting => GameEntryBase.Setting;

    static GMConfigComponentBase Config => GameEntryBase.GmConfig;

    static string ServerUrl => HotfixHttpManager.Instance.GetServerUrl() is [_, ..] url ? url : Config.CommandUrl;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        foreach (var row in rows) row.OnClick("BtnLogin", () => OnSelect(row));

        // The local server takes another port at each start, so no layout can name it.
        AddressOf(Node.Find($"{RowsPath}/Test")).Value = Config.TestServerUrl;
        AddressOf(Node.Find($"{RowsPath}/Release")).Value = Config.ServerUrl;

        CloseOnClick("Content/CloseButton");
        Node.OnClick("Content/ImgAccount/BtnLogin", () => OnLogin(startGame: false));
        Node.OnClick("Content/ImgAccount/BtnStart", () => OnLogin(startGame: true));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        mCallAction = Link.DataOf<Action<bool, bool>>(userData);
        foreach (var row in rows) row.Active |= Setting.GetBool(TesterCodes.DebugShowFormalUrl);

        Mark(null);
        OnSelect(rows.FirstOrDefault(row => AddressOf(row).Value == ServerUrl) ?? rows[0]);
        mInputAccount.Value = Setting.GetString(LoginDao.LoginIdSetting);
    }

    static InputField AddressOf(Node row) => row.Find<InputField>("Input");

    static bool TakeAccount(string account)
    {
        if (account == Setting.GetString(LoginDao.LoginIdSetting)) return false;

        Setting.SetString(LoginDao.LoginIdSetting, account);
        return true;
    }

    static bool TakeAddress(string address)
    {
        if (address == ServerUrl) return false;

        Setting.SetString(Constant.NetKey.LastHttpUrl, address == Config.CommandUrl ? "" : address);
        HotfixHttpManager.Instance.SetServerUrl(address);
        return true;
    }

    void OnSelect(Node row)
    {
        if (row == chosen) return;

        if (AddressOf(row).Value == "") UiManager.Instance.ShowTips("先输入Url");
        else Mark(row);
    }

    void Mark(Node? marked)
    {
        chosen = marked;
        foreach (var row in rows) row.SetActive("BtnLogin/ImgSelect", row == marked);
    }

    void OnLogin(bool startGame)
    {
        if (chosen is null || AddressOf(chosen).Value is not [_, ..] address) UiManager.Instance.ShowTips("未输入Url");
        else if (mInputAccount.Value == "") UiManager.Instance.ShowTips("未输入账号");
        else
        {
            var changed = TakeAccount(mInputAccount.Value) | TakeAddress(address);
            mCallAction?.Invoke(changed, startGame);
            Close();
        }
    }
}
