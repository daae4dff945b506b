namespace Tavoro.Hotfix;

/// <summary>Throws whatever falls on it or walks over it along its upper side, as hard as its level says.</summary>
public sealed class PullStickSpring : PullStickTrap
{
    public override void OnContactEnter2D(Collision collision)
    {
        base.OnContactEnter2D(collision);
        Jump(collision.Body);
    }

    public override void OnOverlapEnter2D(Collider other)
    {
        base.OnOverlapEnter2D(other);
        Jump(other.Body);
    }

    void Jump(PhysicsBody body)
    {
        if (!IsShown || body.Kind != BodyKind.Dynamic) return;
        body.AddImpulse(Board.World.UpOf(Node) * data.Param);
        Node.GetInChildren<Animator>()?.Play("attack_1");
        PlayAttackSound();
        CheckBindingQuest(PullStickQuestTrigger.Attack);
    }
}
