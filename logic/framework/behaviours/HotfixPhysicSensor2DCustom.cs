namespace Tavoro.Hotfix;

/// <summary>Turns the hooks of a body into events. It outlives each show of its entity, which joins and leaves them.</summary>
public sealed class HotfixPhysicSensor2DCustom : HotfixPhysicSensor2D
{
    public event Action<Collision>? OnContactEnter2DAction, OnContactExit2DAction, OnContactStay2DAction;

    public event Action<Collider>? OnOverlapEnter2DAction, OnOverlapExit2DAction, OnOverlapStay2DAction;

    /// <summary>The first sensor of an entity, made now if need be; null when its layout names none, or another class.</summary>
    public static HotfixPhysicSensor2DCustom? In(Node entity)
    {
        var carrier = entity.GetInChildren<BehaviourHotfixPhysicSensor2D>();
        carrier?.SetHotfixScript(carrier.HotfixScriptName);
        return carrier?.HotfixInstance as HotfixPhysicSensor2DCustom;
    }

    public override void OnContactEnter2D(Collision collision) => Guard.Call(OnContactEnter2DAction, collision);

    public override void OnContactExit2D(Collision collision) => Guard.Call(OnContactExit2DAction, collision);

    public override void OnContactStay2D(Collision collision) => Guard.Call(OnContactStay2DAction, collision);

    public override void OnOverlapEnter2D(Collider other) => Guard.Call(OnOverlapEnter2DAction, other);

    public override void OnOverlapExit2D(Collider other) => Guard.Call(OnOverlapExit2DAction, other);

    public override void OnOverlapStay2D(Collider other) => Guard.Call(OnOverlapStay2DAction, other);
}
