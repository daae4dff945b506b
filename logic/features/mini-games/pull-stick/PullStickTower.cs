namespace Tavoro.Hotfix;

/// <summary>The tower around a level: its back wall, battlements and foot hang on one node, which takes the level's size.</summary>
sealed class PullStickTower(Node node)
{
    public void Enclose(List<PullStickAreaData> walls)
    {
        node.Active = walls.Count > 0;
        if (!node.Active) return;
        var low = walls.Select(wall => wall.Pos - wall.Size / 2).Aggregate(Vector2.Min);
        var high = walls.Select(wall => wall.Pos + wall.Size / 2).Aggregate(Vector2.Max);
        node.AnchoredPosition = (low + high) / 2;
        node.Size = high - low;
    }
}
