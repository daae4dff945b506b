namespace Tavoro.Driver;

/// <summary>Finds nodes by the end of their path. Nameless nodes are no part of a path; a number stands for that shown child.</summary>
static class NodeSearch
{
    const int MostNamed = 6;

    /// <summary>The shown nodes that a path may mean.</summary>
    public static List<Node> Shown(string path)
    {
        var shown = All(path).Where(IsShown).ToList();
        if (shown.Count == 0) throw new ScriptException(All(path).Any() ? $"'{path}' is hidden" : $"there is no node '{path}'");
        return shown;
    }

    /// <summary>Where to tap the node of a path. Of several, the one counts that a tap can reach.</summary>
    public static Vector2 TapPoint(string path)
    {
        var shown = Shown(path);
        var reachable = shown.Where(node => Input.PointOn(node) != null).ToList();
        if (reachable.Count > 1)
            throw new ScriptException($"'{path}' may mean {reachable.Count} nodes: {string.Join(", ", reachable.Take(MostNamed))}");
        if (reachable is [var only]) return Input.PointOn(only)!.Value;

        var middle = shown[0].ScreenRect.Center;
        throw new ScriptException(Input.NodeAt(middle) is { } cover
            ? $"'{shown[0]}' is covered or out of view: a tap at {middle.X:0} {middle.Y:0} reaches '{cover}'"
            : $"'{shown[0]}' takes no tap at {middle.X:0} {middle.Y:0}");
    }

    static bool IsShown(Node node) =>
        node.Active && !node.OutOfSight && node.Alpha > 0 && (node.Parent is null || IsShown(node.Parent));

    static IEnumerable<Node> All(string path)
    {
        var names = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        return Stage.Root.SelfAndDescendants().Where(node => EndsWith(node, names));
    }

    static bool EndsWith(Node? node, ReadOnlySpan<string> names)
    {
        if (names.IsEmpty) return true;
        if (node is null || !IsCalled(node, names[^1])) return false;
        for (var above = node.Parent; !EndsWith(above, names[..^1]); above = above.Parent)
        {
            if (above is not { Name: "" }) return false;
        }
        return true;
    }

    static bool IsCalled(Node node, string name)
    {
        if (node.Name == name || Path.GetFileName(node.Layout) == name) return true;
        return int.TryParse(name, out var index)
            && node.Parent is { } parent
            && parent.TryFind(name) is null
            && parent.Children.Where(child => child.Active).ElementAtOrDefault(index) == node;
    }
}
