namespace Tavoro.Framework;

/// <summary>The behaviour of a form, on its root node. Each call is guarded; an override calls the base first.</summary>
public abstract class UIFormLogic : Component
{
    /// <summary>The record of the present or the last opening.</summary>
    public UIForm UIForm { get; internal set; } = null!;

    /// <summary>Called once for each instance, before its first opening. If it fails, the form does not open.</summary>
    protected internal virtual void OnInit(object? userData) { }

    protected internal virtual void OnOpen(object? userData) => Node.Active = true;

    /// <summary>Switches the node off, which ends the timers, routines and tweens of its scope.</summary>
    protected internal virtual void OnClose(bool isShutdown, object? userData)
    {
        Node.Active = false;
        Node.OutOfSight = false;
    }

    /// <summary>Takes the form out of sight and reach. It stays switched on, so that its timers outlast the pause.</summary>
    protected internal virtual void OnPause() => Node.OutOfSight = true;

    protected internal virtual void OnResume() => Node.OutOfSight = false;

    protected internal virtual void OnCover() { }

    protected internal virtual void OnReveal() { }

    protected internal virtual void OnRefocus(object? userData) { }

    /// <summary>Called every step while the form is open and not paused.</summary>
    protected internal virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) { }

    /// <summary>Called whenever its group is sorted anew; the lowest form of a group has <paramref name="depthInUIGroup"/> 0.</summary>
    protected internal virtual void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) { }
}
