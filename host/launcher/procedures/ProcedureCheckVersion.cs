namespace Tavoro;

/// <summary>Makes sure that the server can be reached. The resources come with the program, so there is no version to fetch.</summary>
public sealed class ProcedureCheckVersion(Func<bool> isNetworkAvailable) : ProcedureBase
{
    bool IsReachable => new Uri(GameEntryBase.GmConfig.CommandUrl).IsLoopback || isNetworkAvailable();

    protected override void OnEnter(IFsm fsm)
    {
        if (IsReachable) ChangeState<ProcedurePreload>(fsm);
    }
}
