namespace Tavoro;

/// <summary>Makes sure that the server can be reached. The resources come with the program, so there is no version to fetch.</summary>
public sealed class ProcedureCheckVersion(Func<bool> isNetworkAvailable) : ProcedureBase
{
    bool IsReachable => new Uri(GameEntryBase.GmConfig.CommandUrl).IsLoopback || isNetworkAvailable();

    protected override void OnEnter(IFsm fsm)
    {
        GameEntryBase.Setting.SetInt("ResourceVersion", GameEntry.GmConfig.ResourceVersion);
        CheckNetwork(fsm);
    }

    void CheckNetwork(IFsm fsm)
    {
        if (IsReachable) ChangeState<ProcedurePreload>(fsm);
        else ConfirmForm.Show("联网失败，请检查网络连接", "确定", null, _ => CheckNetwork(fsm));
    }
}
