namespace Tavoro.Hotfix;

/// <summary>Covers the game while its connection is rebuilt. Its user data says whether to show at once or try quietly first.</summary>
public sealed class ReconnectForm : UIBaseForm
{
    /// <summary>Whether the form is open.</summary>
    public static bool IsShow { get; private set; }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        IsShow = true;
    }

    // Asked, not heard: a nearby server can have the link open again before this form has loaded.
    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (SocketManager.Instance.IsConnceted) UIFormLogic.Close(ignoreFade: true);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        IsShow = false;
        base.OnClose(isShutdown, userData);
    }
}
