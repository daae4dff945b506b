namespace Tavoro.Engine;

/// <summary>The game's sounds and music by name.</summary>
public static class SoundFiles
{
    static readonly ResourceCache<SoundCatalog> catalog = new(() => SoundCatalog.Read(ResourceFiles.PathOf(SoundCatalog.FileName)));

    /// <inheritdoc cref="SoundCatalog.Find"/>
    public static IReadOnlyList<SoundTake> Find(string name) => catalog.Value.Find(name);
}
