using System.Collections.Concurrent;

namespace Tavoro.Engine;

/// <summary>What an effect is made of: an entry of content/art/particles/, or else the film of that name.</summary>
public sealed class EffectRecipe
{
    /// <summary>The resource that the build joins from the folder of the same name.</summary>
    public const string FileName = "particles.xml";

    const string Atlas = "Effect/";

    /// <summary>Films are painted for small units; beside large figures they need to be larger, but no larger than a figure.</summary>
    const float FilmScale = 3, LargestFilm = 720;

    // Look-ups add to it, and the first of them come from two threads at once.
    static readonly ResourceCache<ConcurrentDictionary<string, EffectRecipe>> recipes =
        new(() => new(ReadAll(ResourceFiles.PathOf(FileName), Sprites.Find, Sprites.FindFilm)));

    EffectRecipe(Vector2 size, float flowSeconds, bool loops, Emitter[] emitters)
    {
        (Size, FlowSeconds, Loops, Emitters) = (size, flowSeconds, loops, emitters);
        Duration = emitters.Max(emitter => emitter.End(flowSeconds));
    }

    /// <summary>The room that it is made for.</summary>
    public Vector2 Size { get; }

    /// <summary>The seconds of one play.</summary>
    public float Duration { get; }

    /// <summary>It is made to go on for ever.</summary>
    public bool Loops { get; }

    internal float FlowSeconds { get; }
    internal Emitter[] Emitters { get; }

    static ConcurrentDictionary<string, EffectRecipe> All => recipes.Value;

    /// <summary>The name may be written with or without "Effect/".</summary>
    public static EffectRecipe? Find(string name)
    {
        if (All.TryGetValue(name, out var known)) return known;
        var bare = name.StartsWith(Atlas, StringComparison.Ordinal) ? name[Atlas.Length..] : name;
        var recipe = All.GetValueOrDefault(bare) ?? (Sprites.FindFilm(Atlas + bare) is { } film ? Of(film) : null);
        return recipe is null ? null : All[name] = recipe;
    }

    /// <exception cref="System.Xml.XmlException">Something in the file is wrong.</exception>
    public static Dictionary<string, EffectRecipe> ReadAll(string file, Func<string, Sprite?> findSprite, Func<string, Film?> findFilm)
    {
        Film? Picture(string name) => findFilm(name) ?? (findSprite(name) is { } sprite ? Still(sprite) : null);
        return RecipeElement.ReadNamed(file, recipe => recipe.Children(emitter => new Emitter(emitter, Picture)) is { Length: > 0 } emitters
            ? new EffectRecipe(recipe.Pair("size", 300), recipe.Number("seconds", 1), recipe.Flag("loop"), emitters)
            : throw recipe.Mistake("needs an emitter"));
    }

    internal static Film Still(Sprite sprite) => new(sprite.Name, [new(sprite, 0)], Additive: false);

    internal static EffectRecipe Of(Film film)
    {
        var size = film.Frames[0].Sprite.Size;
        size *= Math.Min(FilmScale, LargestFilm / Math.Max(size.X, size.Y));
        return new(size, 0, loops: film.Duration == 0, [new(film, size.X)]);
    }
}
