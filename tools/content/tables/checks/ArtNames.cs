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
        if (!names.ContainsKey(kind) && !RecipeException.Collect(build, () => names[kind] = [.. Lists[kind].SelectMany(Read)]))
            throw new CheckStoppedException();
        return names[kind].Contains(name[(name.LastIndexOf('/') + 1)..]);
    }

    IEnumerable<string> Read(string list) => list switch
    {
        EffectRecipe.FileName => RecipeFiles.Of(build, list).SelectMany(file => Load(file).Elements())
            .SelectMany(recipe => recipe.Attribute("name")?.Value.Split(' ') ?? []),
        UnitLayouts => new DirectoryInfo(Path.Combine(build.Content, "layouts", list)).GetFiles("*", SearchOption.AllDirectories)
            .Select(file => file.Name.Split('.')[0]),
        Scenes => Directory.GetFiles(Path.Combine(build.Content, "art", list), "*.xml")
            .SelectMany(file => Load(file).DescendantsAndSelf("picture")
                .Select(picture => picture.Attribute("name")?.Value ?? Path.GetFileNameWithoutExtension(file))),
        // A sound goes by its own name and by that of its group, of which any take may play.
        Sounds => Rows(list).SelectMany(row => new[] { row.Name, row["group"] }),
        _ => Rows(list).Select(row => row.Name),
    };

    List<RecipeRow> Rows(string list) => RecipeRow.ReadAll(build, $"art/{list}.tsv");

    XElement Load(string path) => SceneLibrary.Parse(path, Path.GetRelativePath(build.Content, path));
}
