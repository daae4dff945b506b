namespace Tavoro.Hotfix;

/// <summary>A procedure of the game logic: it logs its coming and going, and what it listens to ends when it leaves.</summary>
public abstract class ProcedureBase : Procedure
{
    /// <summary>Subscriptions that last while this procedure is current.</summary>
    protected Subscriptions Events { get; } = new();

    /// <summary>For timers that last while this procedure is current.</summary>
    protected Scope Scope { get; } = new(Scope.Application);

    protected override void OnEnter(IFsm fsm) => Log.Info($"Enter '{GetType().FullName}' procedure.");

    protected override void OnLeave(IFsm fsm, bool isShutdown)
    {
        Log.Info($"Leave '{GetType().FullName}' procedure.");
        Events.Clear();
        Scope.End();
    }
}
