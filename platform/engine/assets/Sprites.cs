namespace Tavoro.Engine;

/// <summary>The game's pictures by name. Asking costs no pixels: pages are read when they are first drawn.</summary>
public static class Sprites
{
    static readonly ResourceCache<SpriteCatalog> catalog =
        new(() => SpriteCatalogFormat.Read(File.ReadAllBytes(ResourceFiles.PathOf(SpriteCatalog.FileName))));

    /// <inheritdoc cref="SpriteCatalog.Names"/>
    public static IEnumerable<string> Names => catalog.Value.Names;

    /// <inheritdoc cref="SpriteCatalog.Find"/>
    public static Sprite? Find(string name) => catalog.Value.Find(name);

    /// <inheritdoc cref="SpriteCatalog.FindFilm"/>
    public static Film? FindFilm(string name) => catalog.Value.FindFilm(name);

    /// <inheritdoc cref="SpriteCatalog.HasAtlas"/>
    public static bool HasAtlas(string name) => catalog.Value.HasAtlas(name);
}
