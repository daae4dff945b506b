namespace Tavoro.Hotfix;

/// <summary>A property in the details of a piece, and beside it what strengthening adds.</summary>
sealed class EquipInfoLine(Node node) : ItemRender<(string now, string next)>(node)
{
    public override void Update()
    {
        Node.SetText("Now", Data.now);
        Node.SetText("Next", Data.next);
    }
}
