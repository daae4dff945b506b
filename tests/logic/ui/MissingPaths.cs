namespace Tavoro.Tests;

/// <summary>While it lives, what a layout lacks is logged as a defect and made up, so that the code goes on to its next look-up.</summary>
sealed class MissingPaths : IDisposable
{
    readonly HashSet<Node> madeUp = [];

    public MissingPaths() => Node.StandIns = MakeUp;

    public void Dispose() => Node.StandIns = null;

    object MakeUp(MissingNodeException fault, Node from, string path, Type wanted)
    {
        var node = path.Split('/', StringSplitOptions.RemoveEmptyEntries).Aggregate(from, ChildOf);
        if (wanted == typeof(Node) || !madeUp.Contains(node)) Log.Write(new(LogLevel.Error, fault.Message, IsDefect: true));
        if (wanted == typeof(Node)) return node;

        if (wanted == typeof(ScrollView))
        {
            ChildOf(ChildOf(node, "Viewport"), "Content");
            node.Find("Viewport").Clips = true;
        }
        return node.Add((Component)Activator.CreateInstance(wanted)!);
    }

    Node ChildOf(Node parent, string name)
    {
        if (parent.TryFind(name) is { } child) return child;
        child = new(name, parent);
        madeUp.Add(child);
        return child;
    }
}
