using System.Xml.Linq;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The names that <c>content/art</c> defines, by the word with which a head line asks for them.</summary>
sealed class ArtNames(ContentBuild build)
{
    const string UnitLayouts = "Units", Layout = "layout", Scenes = "scenes", Sounds = "sounds";

    static readonly Dictionary<string, string[]> Lists = new()
    {
        ["icon"] = ["icons", "pieces"],
        ["piece"] = ["pieces"],
        ["figure"] = ["figures"],
        ["place"] = ["places"],
        ["unit"] = ["units"],
        ["effect"] = ["effects", EffectRecipe.FileName],
        ["sound"] = [Sounds, "music"],
        ["sprite"] = ["icons", "pieces", "figures", "places", "units", "effects", Scenes],
        ["entity"] = ["icons", "pieces", "figures", "units", "effects", EffectRecipe.FileName, UnitLayouts],
    };

    readonly Dictionary<string, HashSet<string>> names = [];

    public static bool IsKind(string word) => word == Layout || Lists.ContainsKey(word);

    /// <summary>Whether "Atlas/name" or a bare name is art of this kind; a layout goes by its whole path.</summary>
    public bool Has(string kind, string name)
    {
        if (kind == Layout) return File.Exists(Path.Combine(build.Content, "layouts", $"{name}.xml"));
        if (!names.TryGetValue(kind, out var known)) names[kind] = known = [.. Lists[kind].SelectMany(Read)];
        return known.Contains(name[(name.LastIndexOf('/') + 1)..]);
    }

    IEnumerable<string> Read(string list) => list switch
    {
        EffectRecipe.FileName => RecipeFiles.Of(build, list).SelectMany(file => XDocument.Load(file).Root!.Elements())
            .SelectMany(recipe => recipe.Attribute("name")?.Value.Split(' ') ?? []),
        UnitLayouts => new DirectoryInfo(Path.Combine(build.Content, "layouts", list)).GetFiles("*", SearchOption.AllDirectories)
            .Select(file => file.Name.Split('.')[0]),
        Scenes => Directory.GetFiles(PathOf(list), "*.xml").SelectMany(file => XDocument.Load(file).Descendants("picture")
            .Select(picture => picture.Attribute("name")?.Value ?? Path.GetFileNameWithoutExtension(file))),
        // A sound goes by its own name and by that of its group, of which any take may play.
        Sounds => Rows(list).SelectMany(cells => cells[..2]),
        _ => Rows(list).Select(cells => cells[0]),
    };

    IEnumerable<string[]> Rows(string list) => File.ReadLines(PathOf(list + ".tsv")).Skip(1).Select(line => line.Split('\t'));

    string PathOf(string file) => Path.Combine(build.Content, "art", file);
}
