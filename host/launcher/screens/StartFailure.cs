namespace Tavoro;

/// <summary>The end of a start-up that can't go on: the player learns why, instead of watching the loading screen for ever.</summary>
public static class StartFailure
{
    /// <summary>Takes the bar off the loading screen and shows a dialog whose one button quits.</summary>
    public static void Show(string message, string button)
    {
        GameEntry.Trial?.Fail();
        GameEntry.Trial?.End();
        GameEntry.LoadingScreen.HideProgress();
        ConfirmForm.Show(message, button, null, _ => Stage.Device.Quit()).SetTitle("错误");
    }

    /// <summary>The same where not even the loading screen is up.</summary>
    public static void ShowAlone(string message, string button)
    {
        var scene = Layouts.Instantiate("Host/LoadingForm", Stage.Root);
        foreach (var part in (string[])["LoadingNode", "LoadResourceNode"]) scene.Find(part).Active = false;
        ConfirmForm.Show(message, button, null, _ => Stage.Device.Quit()).SetTitle("错误");
    }

    /// <summary>Logs what is wrong, and tells the player: a release is gone with the next start, a package must be mended.</summary>
    internal static void Report(string reasonForPlayer, string details, Exception? cause = null)
    {
        Log.Write(new(LogLevel.Error, details, cause, IsDefect: true));
        Show($"{reasonForPlayer}\n{(GameEntry.Trial is null ? "请重新安装游戏" : "请重新启动游戏")}", "退出");
    }
}
