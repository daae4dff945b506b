namespace Tavoro.Framework;

/// <summary>Runs procedures as the states of one machine.</summary>
public sealed class ProcedureManager
{
    FsmManager? machines;
    IFsm? machine;

    public Procedure? CurrentProcedure => (Procedure?)Machine.CurrentState;

    /// <summary>Game seconds spent in the current procedure.</summary>
    public float CurrentProcedureTime => Machine.CurrentStateTime;

    IFsm Machine => machine ?? throw new FrameworkException("You must initialize procedure first.");

    /// <summary>Creates the machine, which initialises the procedures in the given order.</summary>
    public void Initialize(FsmManager fsmManager, params Procedure[] procedures)
    {
        machines = fsmManager ?? throw new FrameworkException("FSM manager is invalid.");
        machine = machines.CreateFsm(this, [.. procedures]);
    }

    public void StartProcedure<T>() where T : Procedure => Machine.Start<T>();

    public bool HasProcedure<T>() where T : Procedure => Machine.HasState<T>();

    public T? GetProcedure<T>() where T : Procedure => Machine.GetState<T>();

    /// <summary>Leaves the current procedure and destroys them all. A second call does nothing.</summary>
    public void Shutdown()
    {
        if (machine != null) machines?.DestroyFsm(machine);
        machine = null;
        machines = null;
    }
}
