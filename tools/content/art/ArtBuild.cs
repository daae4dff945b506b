using Tavoro.Engine;

namespace Tavoro.Content;

/// <summary>Builds all that comes from <c>content/art/</c>.</summary>
static class ArtBuild
{
    public static void Run(ContentBuild build)
    {
        var sources = SourcePackages.OfUser();
        FontBuild.Run(build, sources);
        new SoundBuild(build, sources).Run();
        build.Write(SpriteCatalog.FileName, new SpriteCatalog().ToBytes());
    }
}
