namespace Tavoro.Hotfix;

/// <summary>The base of every feature's form.</summary>
public abstract class UIBaseForm : HotfixUGuiForm
{
    /// <summary>Subscriptions that end when the form closes.</summary>
    protected Subscriptions Events { get; } = new();

    public override void OnClose(bool isShutdown, object? userData) => Events.Clear();
}
