namespace Tavoro.Engine;

/// <summary>A timer, routine or tween under way: the handle by which it is cancelled.</summary>
public abstract class Job
{
    readonly Scope scope;
    readonly int epoch;
    bool ended;

    private protected Job(Scope scope) => (this.scope, epoch, ended) = (scope, scope.Epoch, scope.IsClosed);

    /// <summary>Neither finished nor cancelled, and its scope has not ended.</summary>
    public bool IsRunning => !ended && scope.Epoch == epoch;

    /// <summary>Stops it where it is; no completion is reported. Harmless when it is over already.</summary>
    public void Cancel() => ended = true;

    internal abstract void Run();

    internal virtual void RunEndOfFrame() { }
}
