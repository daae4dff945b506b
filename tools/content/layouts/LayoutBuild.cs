/*
 * Joins the motion and effect recipes, then unfolds the layouts against the known sprites and
 * effects, writes them as binary files and deletes what else lies in the output folder.
 */
using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>The step of the build for motions, particle effects and layouts.</summary>
static class LayoutBuild
{
    public static void Run(ContentBuild build, SpriteCatalog sprites)
    {
        RecipeFiles.Join(build, Motion.FileName, Motion.ReadAll);
        // If this is null, the test below accepts every effect name (null != false), so no layout
        // is blamed for a missing effect.
        var effects = RecipeFiles.Join(build, EffectRecipe.FileName, file => EffectRecipe.ReadAll(file, sprites.Find, sprites.FindFilm));
        WriteLayouts(build, name => sprites.Find(name) != null,
            name => effects?.ContainsKey(name) != false || sprites.FindFilm($"Effect/{name}") != null);
    }

    public static void WriteLayouts(ContentBuild build, Predicate<string> spriteExists, Predicate<string> effectExists)
    {
        var files = new LayoutFiles(build);
        var unfolder = new LayoutUnfolder(files, spriteExists, effectExists);
        var folder = Directory.CreateDirectory(Path.Combine(build.Resources, "layouts"));
        // Files that are written again leave this set. A layout that gives no root stays in it, so
        // its old output is deleted too.
        var stale = folder.GetFiles("*", SearchOption.AllDirectories).Select(file => file.FullName).ToHashSet();
        foreach (var layout in files.Layouts)
        {
            if (unfolder.Unfold(layout) is not { } root) continue;
            using var bytes = new MemoryStream();
            // The writer is closed before ToArray, so that all it holds has reached the stream.
            using (var writer = new BinaryWriter(bytes)) root.Write(writer);
            var file = LayoutElement.FileOf(Path.ChangeExtension(layout.File, null));
            build.Write(file, bytes.ToArray());
            stale.Remove(Path.GetFullPath(file, build.Resources));
        }
        foreach (var file in stale) File.Delete(file);
    }
}
