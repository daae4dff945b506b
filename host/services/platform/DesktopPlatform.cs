using System.Text.Json;

namespace Tavoro;

/// <summary>The desktop as the application around the game: local accounts, the clipboard and the browser.</summary>
public class DesktopPlatform(PlatformComponent bridge) : PlatformInterface(bridge)
{
    static GMConfigComponent Config => GameEntry.GmConfig;

    public override int GetVersionCode() => Config.CodeVersion;

    /// <summary>Signs in the account that the configuration names, which is created at its first use.</summary>
    public override void Login() => Bridge.LoginData(OpenAccount() is { } account
        ? FieldJson.Write(new Dictionary<string, object> { ["mSid"] = account.Token, ["mUid"] = account.Uid, ["mVersionCode"] = GetVersionCode() })
        : "");

    public override void OnLoginOut() => bridge.ChangeAccount();

    public override void CopyToClipboard(string input) => Stage.Device.Clipboard = input;

    public override void DownloadApp(string url) => WebPage.Open(url);

    public override void exitGame() => Stage.Device.Quit();

    static LocalAccount? OpenAccount()
    {
        var accounts = new LocalAccounts(Config.ProfileFolder);
        try { return accounts.Open(Config.Account); }
        catch (Exception exception) when (exception is JsonException || FileUtils.IsFileFailure(exception))
        {
            GMDebug.Error($"Nobody can sign in, because {accounts.FilePath} cannot be used: {exception.Message}");
            return null;
        }
    }
}
