namespace Tavoro.Hotfix;

/// <summary>The first procedure: a short pause between the host's start-up and the preload.</summary>
public sealed class ProcedureHotfixEntry : ProcedureBase
{
    /// <summary>Game seconds.</summary>
    const float DelayTime = 0.5f;

    float delay;

    protected override void OnEnter(IFsm fsm)
    {
        base.OnEnter(fsm);
        Log.Info("进入了热更新入口流程");
        delay = 0;
    }

    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds)
    {
        if (delay < DelayTime) delay += elapseSeconds;
        else ChangeState<ProcedureHotfixPreload>(fsm);
    }
}
