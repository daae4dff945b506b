using System.Xml;
using System.Xml.Linq;

namespace Tavoro.Content;

/// <summary>One element of a scene's recipe: a picture, a layer in it, a mask, or a shape of a mask.</summary>
sealed class Layer
{
    static readonly HashSet<string> KnownAttributes =
    [
        "around", "at", "blend", "brightness", "brush", "cells", "clip", "colour", "colours", "contrast", "corners", "count", "crop", "cut",
        "d", "dark", "dye", "fade", "fine", "flip", "foot", "from", "ground", "grow", "halo", "halocolour", "high", "jitter", "join",
        "joint", "key", "light", "move", "name", "opacity", "outline", "place", "power", "preview", "ramp", "range", "relief", "rim",
        "rough", "saturation", "seed", "size", "soft", "solid", "span", "stretch", "strokes", "text", "tint", "turn", "way", "wide",
    ];

    readonly XElement element;

    public Layer(string file, XElement element)
    {
        this.element = element;
        Line = new(file, ((IXmlLineInfo)element).LineNumber, $"<{Kind}>");
        Children = [.. element.Elements().Select(child => new Layer(file, child))];
        if (element.Attributes().FirstOrDefault(attribute => !KnownAttributes.Contains(attribute.Name.LocalName)) is { } unknown)
            throw Line.Mistake($"there is no attribute '{unknown.Name}'");
    }

    public RecipeLine Line { get; }
    public Layer[] Children { get; }
    public string Kind => element.Name.LocalName;

    /// <summary>The recipe as it is written, with all that it holds.</summary>
    public string Source => element.ToString(SaveOptions.DisableFormatting);

    public IEnumerable<Layer> Descendants => Children.SelectMany(child => child.Descendants.Prepend(child));

    public bool Has(string name) => element.Attribute(name) != null;

    public string Text(string name, string standard = "") => element.Attribute(name)?.Value ?? standard;

    public string[] Words(string name) => Text(name).Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The words of each entry of a list with semicolons.</summary>
    public IEnumerable<string[]> Entries(string name) => Text(name)
        .Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        .Select(entry => entry.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    public float Number(string name, float standard = 0) => Numbers(name) is [var number, ..] ? number : standard;

    public float[] Numbers(string name) => Array.ConvertAll(Words(name), word =>
        float.TryParse(word, out var number) ? number : throw Line.Mistake($"'{word}' in {name} is no number"));

    /// <summary>An attribute of two numbers, or of one for both; it must be there unless it has a standard.</summary>
    public Vector2 Pair(string name, Vector2? standard = null) => Numbers(name) switch
    {
        [var both] => new(both),
        [var x, var y, ..] => new(x, y),
        _ => standard ?? throw Line.Mistake($"{name} is missing"),
    };
}
