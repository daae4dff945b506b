using System.Xml;
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The step of the build for motions, particle effects and layouts.</summary>
static class LayoutBuild
{
    public static void Run(ContentBuild build, SpriteCatalog sprites)
    {
        CopyChecked(build, Motion.FileName, Motion.ReadAll);
        var effects = CopyChecked(build, EffectRecipe.FileName, file => EffectRecipe.ReadAll(file, sprites.Find, sprites.FindFilm));
        WriteLayouts(build, name => sprites.Find(name) != null,
            name => effects?.ContainsKey(name) != false || sprites.FindFilm($"Effect/{name}") != null);
    }

    public static void WriteLayouts(ContentBuild build, Predicate<string> spriteExists, Predicate<string> effectExists)
    {
        var files = new LayoutFiles(build);
        var unfolder = new LayoutUnfolder(files, spriteExists, effectExists);
        var folder = Directory.CreateDirectory(Path.Combine(build.Resources, "layouts"));
        var stale = folder.GetFiles("*", SearchOption.AllDirectories).Select(file => file.FullName).ToHashSet();
        foreach (var layout in files.Layouts)
        {
            if (unfolder.Unfold(layout) is not { } root) continue;
            using var bytes = new MemoryStream();
            using (var writer = new BinaryWriter(bytes)) root.Write(writer);
            var file = LayoutElement.FileOf(Path.ChangeExtension(layout.File, null));
            build.Write(file, bytes.ToArray());
            stale.Remove(Path.GetFullPath(file, build.Resources));
        }
        foreach (var file in stale) File.Delete(file);
    }

    /// <summary>The engine reads these files as they are written; here its own reader proves them first.</summary>
    static T? CopyChecked<T>(ContentBuild build, string file, Func<string, T> read) where T : class
    {
        var source = Path.Combine(build.Content, "art", file);
        try
        {
            var recipes = read(source);
            build.Write(file, File.ReadAllBytes(source));
            return recipes;
        }
        catch (XmlException fault)
        {
            build.Fault($"art/{file}", fault.LineNumber, fault.Message);
            return null;
        }
    }
}
