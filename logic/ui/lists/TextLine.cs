namespace Tavoro.Hotfix;

/// <summary>A line of a list that is nothing but a text.</summary>
public sealed class TextLine(Node node, string path = "") : ItemRender<string>(node)
{
    readonly Text text = node.Find<Text>(path);

    /// <summary>One line for each entry, as copies of a template text.</summary>
    public static ItemGroup<string> Group(Node template) => new(template, line => new TextLine(line));

    public override void Update() => text.Value = Data;
}
