namespace Tavoro.Hotfix;

/// <summary>Receives the life cycle of a form from the host. One object serves every opening of its instance.</summary>
public abstract class HotfixUGuiForm : IHotfixForm
{
    /// <summary>The host's side of this form; set by <see cref="OnInit"/>.</summary>
    public Tavoro.HotfixUGuiForm UIFormLogic { get; private set; } = null!;

    public virtual void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData) => UIFormLogic = uiFormLogic;

    public virtual void OnOpen(object? userData) { }

    public virtual void OnClose(bool isShutdown, object? userData) { }

    public virtual void OnPause() { }

    public virtual void OnResume(object? userData) { }

    public virtual void OnCover(object? userData) { }

    public virtual void OnReveal() { }

    public virtual void OnRefocus(object? userData) { }

    public virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) { }

    public virtual void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) { }

    public virtual bool OnEscape() => false;
}
