namespace Tavoro.Engine;

/// <summary>Settles groups and fitted sizes from the top down, visiting only what has changed.</summary>
static class LayoutPass
{
    public static void Run(Node root) => Arrange(root, root.Size);

    /// <summary>Lays out a node whether it is switched on or not, and the groups that place it.</summary>
    public static void Force(Node node)
    {
        while (IsPlacedByGroup(node)) node = node.Parent!;
        Fit(node);
        Arrange(node, node.Size);
    }

    static void Arrange(Node node, Vector2 size)
    {
        if (!node.LayoutIsStale && node.ArrangedSize == size) return;
        node.LayoutIsStale = true;
        if (node.Get<LayoutGroup>() is { Enabled: true } group) group.Arrange(size);
        foreach (var child in node.ChildList)
        {
            if (!child.Active) continue;
            Fit(child);
            Arrange(child, child.SizeWithin(size));
        }
        node.LayoutIsStale = false;
        node.ArrangedSize = size;
    }

    static void Fit(Node node)
    {
        if (node.Get<ContentFit>() is { Enabled: true } fit && !IsPlacedByGroup(node)) fit.Apply();
    }

    static bool IsPlacedByGroup(Node node) => LayoutGroup.Flows(node) && node.Parent?.Get<LayoutGroup>() is { Enabled: true };
}
