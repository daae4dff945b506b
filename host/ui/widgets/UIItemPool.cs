namespace Tavoro;

/// <summary>Keeps the nodes that forms show for a moment and often, by the name of their kind. One that idles for a minute goes.</summary>
/// <param name="root">Where the idle nodes rest.</param>
/// <param name="instantiate">Makes a node of a kind.</param>
public sealed class UIItemPool(Node root, Func<string, Node> instantiate)
{
    const float ExpireSeconds = 60;

    readonly Dictionary<string, List<Node>> idle = [];

    /// <summary>A node of a kind, switched on, in the middle of its new parent.</summary>
    public Node CreateItem(string poolName, Node parent)
    {
        var item = TakeIdle(poolName) ?? instantiate(poolName);
        item.SetParent(parent);
        item.AnchoredPosition = Vector2.Zero;
        item.Scale = Vector2.One;
        item.Rotation = 0;
        item.Alpha = 1;
        item.Active = true;
        return item;
    }

    /// <summary>Takes a node back.</summary>
    public void HideItem(string poolName, Node item)
    {
        item.Active = false;
        item.SetParent(root);
        IdleOf(poolName).Add(item);
        Timers.After(item.Scope, ExpireSeconds, item.Destroy, realTime: true);
    }

    /// <summary>Destroys the idle nodes of a kind at once.</summary>
    public void Release(string poolName) => IdleOf(poolName).ForEach(item => item.Destroy());

    // The last to come back, so that those which a rush has left over expire.
    Node? TakeIdle(string poolName)
    {
        if (IdleOf(poolName) is not [.., var item] items) return null;
        items.Remove(item);
        item.Scope.End();
        return item;
    }

    List<Node> IdleOf(string poolName)
    {
        if (!idle.TryGetValue(poolName, out var items)) idle[poolName] = items = [];
        items.RemoveAll(item => item.IsDestroyed);
        return items;
    }
}
