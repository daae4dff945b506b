namespace Tavoro.Engine;

/// <summary>The elements of the layout language.</summary>
public enum ElementKind { Form, Node, Image, Text, Button, Toggle, Slider, Input, Clip, Scroll, List, Row, Column, Grid, Figure, Effect }

/// <summary>
/// One element of a layout, with its templates unfolded. The content build has checked its attributes: reading them never fails.
/// </summary>
public class LayoutElement(ElementKind kind, Dictionary<string, string> attributes)
{
    public ElementKind Kind => kind;

    /// <summary>Its path segment; empty for decoration.</summary>
    public string Name => Get("name");

    public List<LayoutElement> Children { get; } = [];

    public bool IsGroup => kind is ElementKind.Row or ElementKind.Column or ElementKind.Grid;

    /// <summary>It says where it lies, so a group above it doesn't place it.</summary>
    public bool HasOwnPlace => Has("box") || Has("at") || Has("margin");

    /// <summary>Whether it takes its width and its height from its content, when it is not stretched.</summary>
    public (bool Width, bool Height) Fits =>
        Get("box", Get("size", "* *")).Split(' ') is [.., var width, var height] ? (width == "*", height == "*") : default;

    /// <summary>The file of a layout among the resources.</summary>
    public static string FileOf(string layout) => $"layouts/{layout}.layout";

    public static LayoutElement Read(BinaryReader reader)
    {
        var element = new LayoutElement((ElementKind)reader.ReadByte(), []);
        for (int left = reader.ReadByte(); left > 0; left--) element.Set(string.Intern(reader.ReadString()), reader.ReadString());
        for (var left = reader.Read7BitEncodedInt(); left > 0; left--) element.Children.Add(Read(reader));
        return element;
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write((byte)kind);
        writer.Write((byte)attributes.Count);
        foreach (var (name, value) in attributes)
        {
            writer.Write(name);
            writer.Write(value);
        }
        writer.Write7BitEncodedInt(Children.Count);
        Children.ForEach(child => child.Write(writer));
    }

    /// <summary>It fills its parent, at the distances of its margin.</summary>
    public bool IsStretched(bool inGroup) => Has("margin") || !(inGroup || HasOwnPlace || Has("size") || Has("pos"));

    public bool Has(string attribute) => attributes.ContainsKey(attribute);

    public string Get(string attribute, string fallback = "") => attributes.GetValueOrDefault(attribute, fallback);

    public void Set(string attribute, string value) => attributes[attribute] = value;

    public bool Flag(string attribute) => Get(attribute) == "true";

    public float Number(string attribute, float fallback = 0) => Has(attribute) ? Numbers(attribute)[0] : fallback;

    /// <summary>Two numbers, or one for both.</summary>
    public Vector2 Pair(string attribute, float fallback = 0) =>
        Has(attribute) && Numbers(attribute) is var n ? new(n[0], n[^1]) : new(fallback);

    public Rect Box(string attribute) => Numbers(attribute) is [var x, var y, var width, var height] ? new(x, y, width, height) : default;

    /// <summary>Four numbers, or one for all.</summary>
    public Sides Sides(string attribute) =>
        Numbers(attribute) is [var left, var top, var right, var bottom] ? new(left, top, right, bottom) : new(Number(attribute));

    public T Choice<T>(string attribute, T fallback) where T : struct, Enum =>
        Has(attribute) ? Enum.Parse<T>(Get(attribute), ignoreCase: true) : fallback;

    public Color[] Colors(string attribute) => [.. Words(attribute).Where(word => word[0] == '#').Select(word => Color.Parse(word))];

    public string[] Words(string attribute, string fallback = "") =>
        Get(attribute, fallback).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public IEnumerable<LayoutElement> SelfAndDescendants() => Children.SelectMany(child => child.SelfAndDescendants()).Prepend(this);

    public LayoutElement Clone()
    {
        var copy = new LayoutElement(kind, new(attributes));
        copy.Children.AddRange(Children.Select(child => child.Clone()));
        return copy;
    }

    float[] Numbers(string attribute) =>
        [.. Words(attribute).Where(word => word[0] != '#').Select(word => word == "*" ? 0 : float.Parse(word))];
}
