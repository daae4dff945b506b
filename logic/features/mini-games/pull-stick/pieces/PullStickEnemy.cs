namespace Tavoro.Hotfix;

/// <summary>A character that goes for the weaker ones it sees, and kills them by its touch.</summary>
public sealed class PullStickEnemy : PullStickCharacter
{
    public override void Think(int parameter = 0)
    {
        base.Think(parameter);
        Scout();
    }

    /// <summary>Walks towards a character.</summary>
    public void ToAttack(PullStickCharacter target) => SetMove(target.Node.AnchoredPosition.X > Node.AnchoredPosition.X ? 1 : -1);

    void Scout()
    {
        if (!IsShown || Board.PlayStep < PullStickStep.Playing || State == PullStickCharacterMotion.Dead) return;
        if (Board.Hero is null or { State: PullStickCharacterMotion.Dead })
        {
            ChangeState(PullStickCharacterMotion.Wait);
            return;
        }

        var prey = Neighbours().OfType<PullStickCharacter>()
            .Where(other => other.State != PullStickCharacterMotion.Dead && other.Priority < Priority)
            .MaxBy(other => other.Priority);
        if (prey != null) ToAttack(prey);
    }
}
