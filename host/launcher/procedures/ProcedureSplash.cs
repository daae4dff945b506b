namespace Tavoro;

/// <summary>One step in which the loading screen is all there is to see.</summary>
public sealed class ProcedureSplash : ProcedureBase
{
    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds) => ChangeState<ProcedureCheckVersion>(fsm);
}
