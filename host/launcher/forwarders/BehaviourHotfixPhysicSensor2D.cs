/*
 * When attached, subscribes to the contact and overlap events of the node's body and passes them
 * on through delegates looked up on the game-logic object. The lambdas read the field when an
 * event arrives, so a new object takes over as receiver without any new subscription.
 */
namespace Tavoro;

/// <summary>Hands the contacts and overlaps of its node's body on to the game-logic object; without one they are dropped.</summary>
public sealed class BehaviourHotfixPhysicSensor2D : BehaviourForHotfix
{
    Hooks hooks;

    protected override void OnAttach()
    {
        var body = Node.Find<PhysicsBody>("");
        body.ContactBegan += collision => hooks.OnContactEnter?.Invoke(collision);
        body.ContactEnded += collision => hooks.OnContactExit?.Invoke(collision);
        body.ContactStayed += collision => hooks.OnContactStay?.Invoke(collision);
        body.OverlapBegan += other => hooks.OnOverlapEnter?.Invoke(other);
        body.OverlapEnded += other => hooks.OnOverlapExit?.Invoke(other);
        body.OverlapStayed += other => hooks.OnOverlapStay?.Invoke(other);
    }

    protected override void OnHotfixScriptInit()
    {
        // Emptied before the base call, which throws when the module lacks the class: the previous
        // object's methods must not go on receiving contacts then.
        hooks = default;
        base.OnHotfixScriptInit();
        // A hook that the object doesn't declare stays null, and that event is dropped.
        hooks = new(
            Hook<Collision>("OnContactEnter2D"), Hook<Collision>("OnContactExit2D"), Hook<Collision>("OnContactStay2D"),
            Hook<Collider>("OnOverlapEnter2D"), Hook<Collider>("OnOverlapExit2D"), Hook<Collider>("OnOverlapStay2D"));
    }

    readonly record struct Hooks(
        Action<Collision>? OnContactEnter, Action<Collision>? OnContactExit, Action<Collision>? OnContactStay,
        Action<Collider>? OnOverlapEnter, Action<Collider>? OnOverlapExit, Action<Collider>? OnOverlapStay);
}
