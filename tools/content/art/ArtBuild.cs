using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>Builds all that comes from <c>content/art/</c>: fonts, sounds, texture pages and their indexes.</summary>
static class ArtBuild
{
    public static void Run(ContentBuild build)
    {
        var (sources, earlierFaults) = (SourcePackages.OfUser(), build.Faults.Count);
        FontBuild.Run(build, sources);
        new SoundBuild(build, sources).Run();

        var catalog = new SpriteCatalog();
        var sprites = new SpriteBuild(build, BakeCache.OfUser(), Console.Out);
        RecipeException.Collect(build, () => catalog = sprites.Run(Sheets(build, sources)));
        // After a failed bake the aliases would only echo its fault.
        if (build.Faults.Count == earlierFaults) new Aliases(build, catalog).AddAll();
        build.Write(SpriteCatalog.FileName, catalog.ToBytes());
    }

    /// <summary>The slowest first, so that all cores are busy to the end.</summary>
    public static List<Sheet> Sheets(ContentBuild build, SourcePackages sources)
    {
        var (pieces, icons) = (new PieceBaker(build), new IconBaker(build, sources));
        var scenes = new SceneLibrary(build, sources, pieces, icons);
        return
        [
            .. new SceneBaker(scenes).Sheets(),
            .. pieces.Sheets(),
            .. icons.Sheets(),
            .. new PlaceBaker(build, sources, scenes).Sheets(),
            .. new EffectBaker(build, sources).Sheets(),
            .. new FigureBaker(build, sources).Sheets(),
            .. new UnitBaker(build, sources).Sheets(),
        ];
    }
}
