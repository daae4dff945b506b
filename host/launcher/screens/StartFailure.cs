namespace Tavoro;

/// <summary>The end of a start-up that can't go on: the player learns why, instead of watching the loading screen for ever.</summary>
static class StartFailure
{
    public static void Show(string reasonForPlayer, string details)
    {
        Log.Write(new(LogLevel.Error, details, IsDefect: true));
        ConfirmForm.Show($"{reasonForPlayer}\n请重新安装游戏", "退出", null, _ => Stage.Device.Quit());
    }
}
