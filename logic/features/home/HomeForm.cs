using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The home screen around the battle. Its user data is the <see cref="ProcedureHotfixMain"/>.</summary>
public sealed class HomeForm : UIBaseForm
{
    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        ((ProcedureHotfixMain)userData!).StartGame(GameMode.Arcade);
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.InitGameEnd));
        Events.On(LoginEventType.ReLogin, () => PlayerService.Instance.OnBackToLogin());
        Events.On(EventId_Sdk, SdkChangeAccount, () => PlayerService.Instance.OnBackToLogin(SdkChangeAccount));
        Timers.Every(Scope, 1, () => SocketManager.Instance.CheckConnect(quick: false));
    }
}
