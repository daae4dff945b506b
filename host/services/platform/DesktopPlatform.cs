using System.Text.Json;

namespace Tavoro;

/// <summary>The desktop as the application around the game: local accounts, the clipboard, the browser and the way out.</summary>
public class DesktopPlatform(PlatformComponent bridge) : PlatformInterface(bridge)
{
    const string NoAccount = "账号文件损坏或无法读写：\n{0}\n请检查磁盘空间和访问权限，\n或换回您保存过的副本。";

    Node? exitQuestion;

    static GMConfigComponent Config => GameEntry.GmConfig;

    public override int GetVersionCode() => Config.CodeVersion;

    /// <summary>Signs in the account that the configuration names, which is created at its first use.</summary>
    public override void Login()
    {
        var accounts = new LocalAccounts(Config.ProfileFolder);
        var account = accounts.TryOpen(Config.Account);
        if (account is null) ConfirmForm.Show(string.Format(NoAccount, accounts.FilePath), "知道了", null, _ => { });
        Bridge.LoginData(account is null ? "" : LoginReply(account));
    }

    public override void OnLoginOut() => bridge.ChangeAccount();

    /// <summary>Takes no money, and tells the game at once that the order is paid.</summary>
    public override void ToPay(int payId, string payData)
    {
        base.ToPay(payId, payData);
        var order = JsonSerializer.Deserialize<PayInfo>(payData)?.CpOrderId;
        bridge.NormalJniMethod($"Tavoro.Hotfix.MallDao#ToPayStatus#S|{order}&I|{(int)CallBackStatus.CALL_SUCCESS}");
    }

    public override void CopyToClipboard(string input) => Stage.Device.Clipboard = input;

    public override void DownloadApp(string url) => WebPage.Open(url);

    /// <summary>Asks before it quits; asked again, it withdraws the question.</summary>
    public override void exitGame()
    {
        if (exitQuestion is { IsDestroyed: false }) exitQuestion.Destroy();
        else exitQuestion = ConfirmForm.Show("确定要退出游戏吗？", "退出", "继续游戏", OnExitAnswered).Node;
    }

    static void OnExitAnswered(bool isConfirmed)
    {
        if (isConfirmed) Stage.Device.Quit();
    }

    string LoginReply(LocalAccount account) => FieldJson.Write(new Dictionary<string, object>
    {
        ["mSid"] = account.Token,
        ["mUid"] = account.Uid,
        ["mVersionCode"] = GetVersionCode(),
    });
}
