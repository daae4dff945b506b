namespace Tavoro.Hotfix;

/// <summary>The character who must reach the goal; the level is lost with him.</summary>
public sealed class PullStickHero : PullStickCharacter
{
    /// <summary>Stands still at the goal, and rejoices.</summary>
    public void Arrive()
    {
        ChangeState(PullStickCharacterMotion.Wait);
        ArmatureComponent.Play("Victory_1");
    }

    protected override void OnAnimationComplete(string animation)
    {
        base.OnAnimationComplete(animation);
        if (animation.StartsWith("dead_1", StringComparison.Ordinal)) Board.GameOver(false);
    }
}
