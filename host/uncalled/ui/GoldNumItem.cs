namespace Tavoro;

/// <summary>An amount of gold that rises and fades for a second, and then returns to the pool that it came from.</summary>
public sealed class GoldNumItem(Node node, UIItemPool pool)
{
    /// <summary>Its kind in the pool.</summary>
    public const string PoolName = "GoldNum";

    const float Rise = 50, Seconds = 1;

    /// <summary>Shows an amount at a point of the world.</summary>
    public void Init(string num, Vector2 startPos)
    {
        node.Active = true;
        node.WorldPosition = startPos;
        node.Alpha = 1;
        node.GetInChildren<Text>()?.Value = num;
        node.FadeTo(0, Seconds / 2).Delayed(Seconds / 2);
        node.MoveTo(node.AnchoredPosition + new Vector2(0, Rise), Seconds).Then(() => pool.HideItem(PoolName, node));
    }
}
