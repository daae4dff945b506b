/*
 * Reads the scene recipes and finds what their names stand for. The constructor reads the tables
 * of folders and ramps, then the XML files, whose pictures Read enters in Pictures. After that a
 * layer's "from" is looked up in one of two ways: PictureOf takes "=NAME", and SourceOf takes
 * "FOLDER/FILE" and returns its inputs together with a way to load it. Load and Inputs both go
 * through SourceOf, so what is painted and what is tracked as a dependency come from the same
 * lookup.
 */
using System.Xml;
using System.Xml.Linq;

namespace Tavoro.Content;

/// <summary>All that the recipes of scenes can name: each other, source pictures, pieces, icons, ramps and the font.</summary>
sealed class SceneLibrary
{
    const string Folder = "art/scenes", PiecesFolder = "pieces";

    readonly SourcePackages sources;
    readonly PieceBaker pieces;
    readonly IconBaker icons;
    readonly Dictionary<string, RecipeRow> folders;
    readonly Dictionary<string, RecipeRow> ramps;

    public SceneLibrary(ContentBuild build, SourcePackages sources, PieceBaker pieces, IconBaker icons)
    {
        (this.sources, this.pieces, this.icons) = (sources, pieces, icons);
        folders = RecipeRow.ReadAll(build, "art/folders.tsv").ToDictionary(row => row.Name);
        ramps = RecipeRow.ReadAll(build, "art/ramps.tsv").ToDictionary(row => row.Name);
        // Of two pictures with one name, Read keeps the first and blames the second; the ordinal
        // order makes that the same one on each machine.
        foreach (var file in Directory.GetFiles(Path.Combine(build.Content, Folder), "*.xml").Order(StringComparer.Ordinal))
            RecipeException.Collect(build, () => Read(file));
    }

    public Dictionary<string, Layer> Pictures { get; } = [];

    public FileInfo Font => FontBuild.Find(sources, "black");

    /// <summary>Reads a recipe in XML; <paramref name="file"/> is its path for messages.</summary>
    public static XElement Parse(string path, string file)
    {
        try
        {
            return XElement.Load(path, LoadOptions.SetLineInfo);
        }
        catch (XmlException cause)
        {
            throw new RecipeException(new(file, cause.LineNumber, "XML"), cause.Message, cause);
        }
    }

    /// <summary>The picture that a layer shows with from="=NAME", if it does.</summary>
    public Layer? PictureOf(Layer layer) => layer.Text("from") is ['=', .. var name]
        ? Pictures.GetValueOrDefault(name) ?? throw layer.Line.Mistake($"there is no picture '{name}'")
        : null;

    /// <summary>The pixels of a layer's from="FOLDER/FILE".</summary>
    public Raster Load(Layer layer) => SourceOf(layer).Load();

    /// <summary>Colours as they are written, or by the name of a ramp.</summary>
    public Ramp Ramp(string text) => new(text.Contains('#')
        ? text
        : ramps.GetValueOrDefault(text)?["colours"] ?? throw new InvalidDataException($"there is no ramp '{text}'"));

    /// <summary>All that a picture's pixels depend on.</summary>
    public IEnumerable<string> Inputs(Layer picture) => Inputs(picture, []).Concat(ramps.Values.Select(ramp => ramp.Text));

    /// <summary>
    /// The outer pictures travel along in "within" to end a circle: when a shows b and b shows a, b
    /// is walked with [a], and meeting a there is a mistake. The walk is lazy, so the mistake is
    /// thrown when the result is enumerated.
    /// </summary>
    IEnumerable<string> Inputs(Layer picture, Layer[] within) => picture.Descendants
        .Where(layer => layer.Has("from"))
        .DistinctBy(layer => layer.Text("from"))
        .SelectMany(layer => PictureOf(layer) switch
        {
            null => SourceOf(layer).Inputs,
            var inner when within.Contains(inner) => throw layer.Line.Mistake($"'{layer.Text("from")}' contains itself"),
            var inner => Inputs(inner, [.. within, picture]),
        })
        .Append(picture.Source);

    (IEnumerable<string> Inputs, Func<Raster> Load) SourceOf(Layer layer)
    {
        var from = layer.Text("from");
        // The limit of 2 splits at the first slash: "wood/oak/1.png" is the folder "wood" and the
        // path "oak/1.png".
        if (from.Split('/', 2) is not [var folder, var path]) throw layer.Line.Mistake($"from '{from}' must be folder/file or =picture");
        if (folder == PiecesFolder)
        {
            var name = Path.GetFileNameWithoutExtension(path);
            // A piece hides an icon of the same name. Painting waits in the lambda until Load asks
            // for it.
            if (pieces.Find(name) is { } piece) return (pieces.Inputs(piece), () => new(pieces.Paint(piece)));
            if (icons.Find(name) is { } icon) return (icons.Inputs(icon), () => new(icons.Paint(icon)));
            throw layer.Line.Mistake($"there is no piece or icon '{name}'");
        }
        var row = folders.GetValueOrDefault(folder) ?? throw layer.Line.Mistake($"there is no folder '{folder}' in folders.tsv");
        var file = sources.Find(layer.Line, row["package"], $"{row["path"]}/{path}");
        // The row is an input too, so pointing a folder at another package changes the inputs of
        // the pictures that use it.
        return ([row.Text, Sheet.Stamp(file)], () => Raster.Load(file));
    }

    /// <summary>A file holds one picture, named like the file, or several named ones in &lt;pictures&gt;.</summary>
    void Read(string path)
    {
        var file = $"{Folder}/{Path.GetFileName(path)}";
        var root = new Layer(file, Parse(path, file));
        foreach (var picture in root.Kind == "pictures" ? root.Children : [root])
        {
            // One picture of a file at most can go without a name, because a second would take the
            // file's name again.
            var name = picture.Text("name", Path.GetFileNameWithoutExtension(file));
            if (!Pictures.TryAdd(name, picture)) throw picture.Line.Mistake($"the name '{name}' is used twice");
        }
    }
}
