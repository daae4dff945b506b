namespace Tavoro.Hotfix;

/// <summary>One of the first three.</summary>
sealed class RankPodiumItem(Node node) : RankEntryItem(node, NameInfo.Centred)
{
    public override void Update()
    {
        base.Update();
        Node.SetText("TextMaxNum", $"{Data.mNum}");
    }
}
