namespace Tavoro.Framework;

/// <summary>An asset from which nodes are made: a layout, a figure, an effect.</summary>
public sealed class Template(Func<Node> make)
{
    /// <summary>A fresh copy, as the last child of <paramref name="parent"/>.</summary>
    public Node Instantiate(Node? parent = null)
    {
        var node = make();
        node.SetParent(parent);
        return node;
    }
}

/// <summary>A folder of sprites that is known to exist. Its textures load when they are first drawn.</summary>
public sealed record Atlas(string Name);

/// <summary>The game's one typeface, known to exist in all its weights. Every text is set in it.</summary>
public sealed record Typeface(string Name);
