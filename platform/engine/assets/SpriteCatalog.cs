namespace Tavoro.Engine;

/// <summary>An index of sprites, films and atlases: the content build fills and writes it, the game reads it.</summary>
public sealed class SpriteCatalog
{
    /// <summary>Its path within the resources.</summary>
    public const string FileName = "sprites.index";

    /// <summary>In a sprite's name, this stands for any number. It must be the name's last number.</summary>
    public const string AnyNumber = "{n}";

    const int LongestName = 256;

    readonly Dictionary<string, Sprite> sprites = [];
    readonly Dictionary<string, Film> films = [];
    readonly HashSet<string> atlases = [];

    /// <summary>The names of all sprites, aliases included.</summary>
    public IEnumerable<string> Names => sprites.Keys;

    public IReadOnlyCollection<Sprite> Sprites => sprites.Values;
    public IReadOnlyCollection<Film> Films => films.Values;
    public IReadOnlyCollection<string> Atlases => atlases;

    /// <summary>Reads the index of a folder of resources.</summary>
    public static SpriteCatalog Read(string folder) => SpriteCatalogFormat.Read(File.ReadAllBytes(Path.Combine(folder, FileName)));

    public byte[] ToBytes() => SpriteCatalogFormat.Write(this);

    /// <summary>The sprite of a name such as "Icon/sword-01", or of an alias; for an effect or a unit, its first picture.</summary>
    public Sprite? Find(string name) => sprites.GetValueOrDefault(name) ?? FindNumbered(sprites, name);

    /// <summary>The film "Effect/NAME" or "Unit/NAME/MOVE", or that of an alias.</summary>
    public Film? FindFilm(string name) => films.GetValueOrDefault(name) ?? FindNumbered(films, name);

    /// <summary>Whether an atlas of this name loads; it may hold no picture of its own.</summary>
    public bool HasAtlas(string name) => atlases.Contains(name);

    /// <summary>Adds a sprite, or replaces the one of its name.</summary>
    public void Add(Sprite sprite) => sprites[sprite.Name] = sprite;

    /// <summary>Adds a film, or replaces the one of its name.</summary>
    public void Add(Film film) => films[film.Name] = film;

    public void AddAtlas(string name) => atlases.Add(name);

    static T? FindNumbered<T>(Dictionary<string, T> known, ReadOnlySpan<char> name) where T : class
    {
        var end = name.LastIndexOfAnyInRange('0', '9') + 1;
        if (end == 0) return null;
        var start = name[..end].LastIndexOfAnyExceptInRange('0', '9') + 1;
        Span<char> pattern = stackalloc char[LongestName];
        if (!pattern.TryWrite($"{name[..start]}{AnyNumber}{name[end..]}", out var length)) return null;
        return known.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(pattern[..length], out var found) ? found : null;
    }
}
