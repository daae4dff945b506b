/*
 * Copies each JSON level byte for byte to an .asset resource, parsing it only to check it. Run
 * handles the sources one by one, with problems reported as faults of the build, then deletes
 * outputs that have no source left.
 */
using System.Text.Json;

namespace Tavoro.Content;

/// <summary>The step of the build for the levels of the pin game, which ship as they are written.</summary>
static class LevelBuild
{
    const string SourceFolder = "levels";
    const string ResourceFolder = "Assets/GameMain/GMResources/MiniGame/PullStick";

    /// <summary>The goal stands on the first path node and the hero is the first object.</summary>
    static readonly string[] FilledLists = ["PathNode", "Objects"];

    public static void Run(ContentBuild build)
    {
        var sources = Directory.GetFiles(Path.Combine(build.Content, SourceFolder), "*.json");
        var names = sources.Select(Path.GetFileNameWithoutExtension).ToList();
        foreach (var name in names) CopyChecked(build, $"{SourceFolder}/{name}.json", $"{ResourceFolder}/{name}.asset");

        var shipped = Directory.CreateDirectory(Path.Combine(build.Resources, ResourceFolder)).GetFiles();
        // A level that fails its check still counts in names, so its earlier output stays.
        foreach (var stale in shipped.Where(file => !names.Contains(Path.GetFileNameWithoutExtension(file.Name)))) stale.Delete();
    }

    static void CopyChecked(ContentBuild build, string source, string resource)
    {
        var bytes = File.ReadAllBytes(Path.Combine(build.Content, source));
        try
        {
            var level = JsonElement.Parse(bytes);
            // Each list that is missing, empty or no array gives its own fault; the write follows
            // all the same.
            foreach (var list in FilledLists.Where(list => !IsFilled(level, list))) build.Fault(source, 1, $"{list} needs an entry");
            build.Write(resource, bytes);
        }
        catch (JsonException fault)
        {
            // JsonException counts lines from 0 and may hold no number: 4 becomes 5, null becomes
            // 1.
            build.Fault(source, (int)(fault.LineNumber ?? 0) + 1, fault.Message);
        }
    }

    static bool IsFilled(JsonElement level, string list) =>
        level.ValueKind == JsonValueKind.Object && level.TryGetProperty(list, out var entries)
        && entries.ValueKind == JsonValueKind.Array && entries.GetArrayLength() > 0;
}
