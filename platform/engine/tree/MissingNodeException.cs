namespace Tavoro.Engine;

/// <summary>Makes the node, or the component of the type <paramref name="wanted"/>, that was not found at a path.</summary>
public delegate object StandInMaker(MissingNodeException fault, Node from, string path, Type wanted);

/// <summary>Code asked for a node or a control that the layout doesn't have.</summary>
public sealed class MissingNodeException(Node from, string what) : Exception(Describe(from, what))
{
    static string Describe(Node from, string what)
    {
        var root = from.LayoutRoot;
        if (root.Layout is null) return $"'{from.Path}' has {what}";
        return root == from
            ? $"{root.Layout}.xml has {what}"
            : $"{root.Layout}.xml has {what} below '{from.Path[(root.Path.Length + 1)..]}'";
    }
}
