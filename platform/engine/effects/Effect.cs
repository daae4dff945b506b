namespace Tavoro.Engine;

/// <summary>Particles and films around the middle of a node, in game time. It plays whenever its node is switched on.</summary>
public sealed class Effect : Graphic, IMeasurable
{
    static int lastSeed;

    double age;
    int seed;

    /// <summary>Raised when a play that doesn't loop has run out.</summary>
    public event Action? Finished;

    public EffectRecipe? Recipe { get; private set; }

    /// <summary>Whether it plays again and again; null leaves that to the recipe.</summary>
    public bool? Loops { get; set; }

    /// <summary>It takes the size of its node in place of the one that it was made for.</summary>
    public bool FillsNode { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The seconds of one play.</summary>
    public float Duration => Recipe?.Duration ?? 0;

    bool IsEndless => Loops ?? Recipe?.Loops ?? false;

    /// <summary>Takes an effect by name and plays it; an empty name shows nothing.</summary>
    public void Load(string? name)
    {
        Recipe = string.IsNullOrEmpty(name) ? null : EffectRecipe.Find(name) ?? Placeholder(name);
        InvalidateLayout();
        Play();
    }

    /// <summary>Starts from the beginning, with other random numbers.</summary>
    public void Play()
    {
        IsPlaying = Recipe != null;
        age = 0;
        seed = ++lastSeed;
    }

    public Vector2 Measure(float width) => Recipe?.Size ?? Vector2.Zero;

    protected internal override void Draw(DrawList list, in Placed placed)
    {
        if (!IsPlaying || Recipe is not { } recipe) return;
        var box = FillsNode && !placed.Box.IsEmpty ? placed.Size : recipe.Size;
        var scale = Math.Min(box.X / recipe.Size.X, box.Y / recipe.Size.Y);
        var moment = new EffectMoment(age, IsEndless, recipe.Duration, recipe.FlowSeconds, box, scale, seed * recipe.Emitters.Length);
        var toScreen = Matrix3x2.CreateTranslation(placed.Size / 2) * placed.Matrix;
        foreach (var emitter in recipe.Emitters)
        {
            moment = moment with { Seed = moment.Seed + 1 };
            for (var (number, end) = emitter.Alive(moment); number < end; number++)
            {
                if (emitter.At(number, moment) is not var (sprite, matrix, color)) continue;
                var size = sprite.Source.Size * sprite.Scale;
                var ink = Ink(color * Color, placed, emitter.Additive);
                list.Quad(sprite.Page, matrix * toScreen, new(-size / 2, size), sprite.Source, ink, Look(placed));
            }
        }
    }

    protected override void OnEnable() => Play();

    protected override void Update()
    {
        if (!IsPlaying) return;
        age += Time.Delta;
        if (IsEndless || age + Time.Tolerance < Duration) return;
        IsPlaying = false;
        Guard.Call(Finished);
    }

    protected override Component Copy() => new Effect { Recipe = Recipe, Loops = Loops, FillsNode = FillsNode };

    EffectRecipe Placeholder(string name) => EffectRecipe.Of(EffectRecipe.Still(Art.Placeholder("effect", name, Where)));
}
