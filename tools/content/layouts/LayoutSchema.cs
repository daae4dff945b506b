/*
 * Holds the two tables that LayoutUnfolder checks attributes against. One gives the attribute
 * names of an element kind and answers AttributesOf and IsCommon; the other gives the form of a
 * value and answers Expectation. A new attribute goes into the first, and into the second if its
 * value has a fixed form; without that, its values pass here unchecked.
 */
using System.Text.RegularExpressions;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>
/// The layout language: which attributes an element takes and how their values look. An attribute means the same everywhere.
/// </summary>
static class LayoutSchema
{
    const string Common = "name if hidden state when box at size pos margin pivot turn scale alpha order block";
    const string Writing = "text font weight colour outline align spacing wrap shrink sample";
    const string Physical = "body mass gravity upright collider trigger layer friction bounce script";
    const string Line = "gap pad align stretch sample";
    /// <summary>
    /// Number takes -2, 1.5 and .5, but not "1." or "+1". Paint wants three or four pairs of
    /// lower-case hex digits, so #fff and #FF0000 both fail.
    /// </summary>
    const string Number = @"-?\d*\.?\d+", Length = $@"({Number}|\*)", Paint = "#([0-9a-f]{2}){3,4}";

    /// <summary>The attributes of the three ways to say where a node lies.</summary>
    public static readonly string[][] WaysOfPlacing = [["box"], ["at", "size", "pos"], ["margin"]];

    /// <summary>
    /// In lower case, since the patterns tell capitals apart. Static fields are initialised from
    /// top to bottom and "forms" is built from this array, so it has to stay above.
    /// </summary>
    static readonly string[] points = [.. Enum.GetNames<Alignment>().Select(name => name.ToLowerInvariant())];

    /// <summary>
    /// The names are split at spaces and join the common ones. Clip adds none, and TrimEnd keeps
    /// the space left over there from becoming an empty name.
    /// </summary>
    static readonly Dictionary<ElementKind, HashSet<string>> attributes = new Dictionary<ElementKind, string>
    {
        [ElementKind.Form] = "logic sample",
        [ElementKind.Node] = $"sample motions bone {Physical}",
        [ElementKind.Image] = "sprite tint flip blend keep tile fill sample",
        [ElementKind.Text] = Writing,
        [ElementKind.Button] = "sprite tint flip pressed disabled sample",
        [ElementKind.Toggle] = "sprite group sample",
        [ElementKind.Slider] = "way sample",
        [ElementKind.Input] = Writing + " sprite hint limit digits pad",
        [ElementKind.Clip] = "",
        [ElementKind.Scroll] = "way sample",
        [ElementKind.List] = "way perline gap pad align sample",
        [ElementKind.Row] = Line,
        [ElementKind.Column] = Line,
        [ElementKind.Grid] = "gap pad align cell perline rest sample",
        [ElementKind.Figure] = "sprite flip motions sample",
        [ElementKind.Effect] = "effect tint",
    }.ToDictionary(element => element.Key, element => $"{Common} {element.Value}".TrimEnd().Split(' ').ToHashSet());

    /// <summary>
    /// One entry can serve several attributes, and a key with a kind in front, like
    /// "Slider.sample", serves that kind alone. A name in two entries makes ToDictionary throw, and
    /// then the class can't be used at all.
    /// </summary>
    static readonly Dictionary<string, ValueForm> forms = new ValueForm[]
    {
        new("name", "[^/{}]+", "a path segment without '/'"),
        new("state", @"[\w-]+( [\w-]+)*", "names of looks; 'start' is how the game begins"),
        new("when", "on|off", "on or off"),
        new("hidden block keep wrap digits", "true|false", "true or false"),
        new("rest", "center", "center"),
        new("turn alpha font spacing shrink", Number, "a number"),
        new("order limit perline", @"-?\d+", "a whole number"),
        new("at pivot align", string.Join('|', points), "one of " + string.Join(", ", points)),
        new("box", $"{Number} {Number} {Length} {Length}", "x y width height"),
        new("size", $"{Length} {Length}", "width height, * = as large as its content"),
        new("pos cell", $"{Number} {Number}", "two numbers"),
        new("scale gap", $"{Number}( {Number})?", "one or two numbers"),
        new("margin pad", $"{Number}( {Number} {Number} {Number})?", "one number, or left top right bottom"),
        new("flip", "x|y|xy", "x, y or xy"),
        new("blend", "add", "add"),
        new("fill", "right|left|up|down|round", "right, left, up, down or round"),
        new("weight", "medium|bold|black", "medium, bold or black"),
        new("tint", Paint, "#rrggbb, #rrggbbaa or a name of the palette"),
        new("colour", $"{Paint}( {Paint})?", "a colour, or two from top to bottom"),
        new("outline", $"{Number}( {Paint})?", "width and colour"),
        new("stretch", "width|height|both", "width, height or both"),
        new("body", "static|kinematic|dynamic", "static, kinematic or dynamic"),
        new("collider", "box|capsule", "box or capsule"),
        new("tile upright trigger", "true|false", "true or false"),
        new("mass", @"(?=.*[1-9])\d*\.?\d+", "a number above 0"),
        new("gravity friction bounce", Number, "a number"),
        new("layer", @"[12]?\d|30", "a whole number from 0 to 30"),
        new("bone", $"{Number} {Number}", "two numbers"),
        new("way", "down|across", "down or across"),
        new("Node.sample Toggle.sample", @"(on|off)(\|(on|off))*", "on or off"),
        new("Button.sample", "pressed|disabled", "pressed or disabled"),
        new("Slider.sample", $@"{Number}(\|{Number})*", "a number from 0 to 1"),
        new("Scroll.sample List.sample Row.sample Column.sample Grid.sample", @"\d+", "a whole number"),
    }.SelectMany(form => form.Attributes.Split(' '), (form, name) => (name, form)).ToDictionary(pair => pair.name, pair => pair.form);

    /// <summary>
    /// Throws for a kind without an entry in the table, so a new ElementKind needs one.
    /// </summary>
    public static IReadOnlySet<string> AttributesOf(ElementKind kind) => attributes[kind];

    /// <summary>
    /// Clip stands for the common set because it has no attributes of its own; giving it one would
    /// make that count as common too.
    /// </summary>
    public static bool IsCommon(string attribute) => attributes[ElementKind.Clip].Contains(attribute);

    /// <summary>Null when the value is well written, else the form that it should have.</summary>
    public static string? Expectation(ElementKind kind, string attribute, string value)
    {
        // The form for this kind goes before the general one. For a Slider's sample, "0.2|0.8"
        // gives null and "half" gives the description; a Text's sample has no form of either sort,
        // so it passes.
        var form = forms.GetValueOrDefault($"{kind}.{attribute}") ?? forms.GetValueOrDefault(attribute);
        return form?.Regex.IsMatch(value) == false ? form.Description : null;
    }

    sealed record ValueForm(string Attributes, string Pattern, string Description)
    {
        /// <summary>
        /// Without the round brackets, ^ and $ would each hold one alternative: ^on|off$ also
        /// matches "only".
        /// </summary>
        public Regex Regex { get; } = new($"^({Pattern})$");
    }
}
