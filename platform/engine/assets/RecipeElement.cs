/*
 * Turns XML elements into objects by way of functions that the caller supplies, and rejects
 * attributes that nobody asked for. ReadNamed and Children send each element through Whole, which
 * runs the function and then compares the attributes present with the names that Get has noted. A
 * function must therefore ask for every attribute it allows, even where it has no use for the
 * value.
 */
using System.Xml;
using System.Xml.Linq;

namespace Tavoro.Engine;

/// <summary>
/// One element of a file of motions or effects. Whatever is wrong in it becomes an <see cref="XmlException"/> with its line.
/// </summary>
sealed class RecipeElement(XElement element)
{
    readonly HashSet<string> asked = [];

    /// <summary>Reads the elements below a file's root under each of the names that they carry.</summary>
    public static Dictionary<string, T> ReadNamed<T>(string file, Func<RecipeElement, T> read)
    {
        var all = new Dictionary<string, T>();
        foreach (var recipe in XDocument.Load(file, LoadOptions.SetLineInfo).Root!.Elements().Select(child => new RecipeElement(child)))
        {
            var names = recipe.Words("name");
            var made = recipe.Whole(read);
            // TryAdd fills the dictionary during the search, which stops at the first name already
            // taken, by an earlier element or by this one. With name="a b" both names share one
            // object.
            if (Array.Find(names, name => !all.TryAdd(name, made)) is { } twice) throw recipe.Mistake($"'{twice}' is there already");
        }
        return all;
    }

    public T[] Children<T>(Func<RecipeElement, T> read) => [.. element.Elements().Select(child => new RecipeElement(child).Whole(read))];

    /// <summary>
    /// An absent attribute gives the fallback without a parse. One that is present but empty is
    /// parsed: as a number it is a mistake, as Words an empty list.
    /// </summary>
    public T Get<T>(string attribute, Func<string, T> parse, T fallback)
    {
        asked.Add(attribute);
        if (element.Attribute(attribute) is not { Value: var text }) return fallback;
        try { return parse(text); }
        catch (FormatException fault) { throw Mistake($"{attribute}=\"{text}\": {fault.Message}"); }
    }

    public string[] Words(string attribute) => Get(attribute, text => text.Split(' ', StringSplitOptions.RemoveEmptyEntries), []);

    public float Number(string attribute, float fallback = 0) => Get(attribute, float.Parse, fallback);

    public bool Flag(string attribute) => Get(attribute, bool.Parse, false);

    /// <summary>Two numbers, or one for both.</summary>
    public Vector2 Pair(string attribute, float fallback = 0) =>
        Get(attribute, text => new Vector2(float.Parse(text.Split(' ')[0]), float.Parse(text.Split(' ')[^1])), new(fallback));

    public Curve? Curve(string attribute) => Get<Curve?>(attribute, Engine.Curve.Parse, null);

    /// <summary>
    /// The line is known only because ReadNamed loads with SetLineInfo; the column is a constant 1.
    /// </summary>
    public XmlException Mistake(string text) => new($"<{element.Name}>: {text}.", null, ((IXmlLineInfo)element).LineNumber, 1);

    T Whole<T>(Func<RecipeElement, T> read)
    {
        var made = read(this);
        var unknown = element.Attributes().FirstOrDefault(attribute => !asked.Contains(attribute.Name.LocalName));
        return unknown is null ? made : throw Mistake($"no attribute '{unknown.Name}'");
    }
}
