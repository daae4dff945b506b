namespace Tavoro.Hotfix;

/// <summary>The count of clicks, which leaps from a tapped weak point and is gone.</summary>
sealed class BattleCriticalHitItem(Node node) : ItemRender(node)
{
    const float JumpHeight = 200, JumpSeconds = 0.6f;

    /// <summary>It lands about so far to either side and below, give or take the scatter.</summary>
    static readonly Vector2 Landing = new(125, -50), Scatter = new(25, 50);

    readonly Text txtNum = node.Find<Text>("Num");

    /// <summary>Starts the leap at a point of the world.</summary>
    public void Show(Vector2 position, int count)
    {
        Node.Active = true;
        Node.WorldPosition = position;
        txtNum.Value = $"{count}HIT";
        txtNum.Node.AnchoredPosition = Vector2.Zero;

        var side = new Vector2(Stage.Dice.Next(2) == 0 ? 1 : -1, 1);
        txtNum.Node.JumpTo((Landing + Chance.Within(Scatter)) * side, JumpHeight, JumpSeconds).Then(() => Node.Active = false);
    }
}
