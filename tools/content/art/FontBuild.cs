/*
 * Fills the fonts folder of the resources from an installed package; Run collects a recipe error
 * as a build fault.
 */
namespace Tavoro.Content;

/// <summary>Copies the three weights of the font whole: players may type any character.</summary>
static class FontBuild
{
    const string Package = "@expo-google-fonts/noto-sans-sc";

    static readonly Dictionary<string, string> Weights = new() { ["medium"] = "500Medium", ["bold"] = "700Bold", ["black"] = "900Black" };

    public static void Run(ContentBuild build, SourcePackages sources) => RecipeException.Collect(build, () =>
    {
        var fonts = new ResultFolder(build, "fonts");
        foreach (var weight in Weights.Keys) fonts.Copy(Find(sources, weight), $"{weight}.ttf");
        fonts.RemoveStale();
    });

    /// <summary>
    /// The weight must be a key of Weights, or the indexer throws. For example, "bold" leads to
    /// 700Bold/NotoSansSC_700Bold.ttf.
    /// </summary>
    public static FileInfo Find(SourcePackages sources, string weight) =>
        sources.Find(new("art", 1, $"font {weight}"), Package, $"{Weights[weight]}/NotoSansSC_{Weights[weight]}.ttf");
}
