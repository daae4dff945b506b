namespace Tavoro.Engine;

/// <summary>
/// One kind of particle in an effect. A particle is a formula of its number and its age, so nothing is stored or stepped.
/// The head of content/art/particles/common.xml explains the attributes.
/// </summary>
sealed class Emitter
{
    /// <summary>The least seconds of a life, so that an age can always be divided by it.</summary>
    const float ShortestLife = 0.01f;

    readonly Film film;
    readonly float rate, delay, gravity, drag, wobble, streak;
    readonly int count;
    readonly bool stays;
    readonly Vector2 life, speed, angle, size, turn, spin, area, at, radius;
    readonly Curve? grow, alpha;
    readonly Color[] colors;

    public Emitter(RecipeElement recipe, Func<string, Film?> findFilm)
    {
        film = recipe.Get<Film?>("picture", names => FilmOf(names, recipe.Flag("add"), findFilm), null)
            ?? throw recipe.Mistake("needs a picture");
        (count, rate, delay, stays) = ((int)recipe.Number("count"), recipe.Number("rate"), recipe.Number("delay"), recipe.Flag("stays"));
        life = Vector2.Max(recipe.Pair("life", film.Duration), new(ShortestLife));
        (speed, angle, gravity, drag) = (recipe.Pair("speed"), recipe.Pair("angle"), recipe.Number("gravity"), recipe.Number("drag"));
        (area, at, radius, wobble) = (recipe.Pair("area"), recipe.Pair("at"), recipe.Pair("radius"), recipe.Number("wobble"));
        (size, turn, spin, streak) = (recipe.Pair("size", 100), recipe.Pair("turn"), recipe.Pair("spin"), recipe.Number("streak"));
        (grow, alpha) = (recipe.Curve("grow"), recipe.Curve("alpha"));
        colors = recipe.Get("colour", text => Array.ConvertAll(text.Split(' '), word => Color.Parse(word)), [Color.White]);
        if (count > 0 == rate > 0) throw recipe.Mistake("needs either a count or a rate");
    }

    /// <summary>A film alone; a single picture stays, and breathes if it is light.</summary>
    public Emitter(Film film, float width)
    {
        (this.film, count, size, colors, stays) = (film, 1, new(width), [Color.White], film.Duration == 0);
        life = new(stays ? 2.4f : film.Duration);
        if (stays && film.Additive) (grow, alpha) = (Curve.Parse("0:.94 .5:1.04 1:.94"), Curve.Parse("0:.75 .5:1 1:.75"));
    }

    public bool Additive => film.Additive;

    /// <summary>When its last particle is gone, if a steady stream flows for so many seconds.</summary>
    public float End(float flowSeconds) => delay + life.Y + (rate > 0 ? flowSeconds : 0);

    /// <summary>The numbers of the particles that may be alive. A looping stream has always been flowing.</summary>
    public (long First, long End) Alive(in EffectMoment moment)
    {
        if (count > 0) return (0, count);
        var (first, last) = ((long)Math.Floor((moment.Age - delay - life.Y) * rate), (long)Math.Floor((moment.Age - delay) * rate));
        return moment.Loops ? (first, last + 1) : (Math.Max(0, first), Math.Min(last + 1, (long)(moment.FlowSeconds * rate)));
    }

    /// <summary>A particle just now, from the effect's centre, right and down; null when it isn't alive.</summary>
    public Particle? At(long number, in EffectMoment moment)
    {
        var repeats = moment.Loops && count > 0 && !stays;
        var dice = new Dice(moment.Seed, repeats ? number + count * (long)(moment.Age / moment.Period) : number);
        var age = (repeats ? moment.Age % moment.Period : moment.Age) - delay - (count > 0 ? 0 : (number + (double)dice.Next()) / rate);
        var lifetime = dice.Between(life);
        if (age < 0 || (age >= lifetime && !stays)) return null;

        var part = (float)(age / lifetime % 1);
        var (position, velocity) = Fly(ref dice, stays ? 0 : (float)age, moment);
        var sprite = FrameAt(age, lifetime, dice.Next());
        var scale = new Vector2(dice.Between(size) * moment.Scale * (grow?.At(part) ?? 1) / film.Frames[0].Sprite.Size.X);
        var rotation = float.DegreesToRadians(dice.Between(turn) + (float)(dice.Between(spin) * age % 360));
        if (streak > 0)
        {
            scale.X *= 1 + streak * velocity.Length() / 1000;
            rotation = MathF.Atan2(velocity.Y, velocity.X);
        }

        var color = ColorAt(part);
        var matrix = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(rotation) * Matrix3x2.CreateTranslation(position);
        return new(sprite, matrix, color.WithAlpha(color.Alpha * (alpha?.At(part) ?? 1)));
    }

    (Vector2 Position, Vector2 Velocity) Fly(ref Dice dice, float age, in EffectMoment moment)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(dice.Between(angle)));
        var (direction, thrown) = (new Vector2(sin, -cos), dice.Between(speed));
        var slowed = MathF.Exp(-drag * age);
        var way = dice.Between(radius) + thrown * (drag > 0 ? (1 - slowed) / drag : age);
        var drift = new Vector2(wobble * MathF.Sin(age * 1.7f + dice.Next() * MathF.Tau), gravity * age * age / 2);
        var origin = (at + area * new Vector2(dice.Next() - 0.5f, dice.Next() - 0.5f)) * moment.Box;
        return (origin + (direction * way + drift) * moment.Scale, direction * thrown * slowed + new Vector2(0, gravity * age));
    }

    /// <summary>A film that goes round within one life starts anywhere, so that coins don't all spin in step.</summary>
    Sprite FrameAt(double age, float lifetime, float phase)
    {
        if (film.Duration == 0) return film.Frames[0].Sprite;
        return film.At((float)((lifetime > film.Duration ? age + phase * film.Duration : age) % film.Duration));
    }

    Color ColorAt(float part)
    {
        var place = part * (colors.Length - 1);
        return Color.Lerp(colors[(int)place], colors[Math.Min((int)place + 1, colors.Length - 1)], place % 1);
    }

    /// <summary>A film by its name, or several sprites that follow each other twelve times a second.</summary>
    static Film FilmOf(string names, bool additive, Func<string, Film?> findFilm)
    {
        var parts = Array.ConvertAll(names.Split(' '), name => findFilm(name) ?? throw new FormatException($"no picture '{name}'"));
        if (parts is [var only]) return additive ? only with { Additive = true } : only;
        return new(names, [.. parts.Select(part => part.Frames[0] with { Seconds = 1 / 12f })], additive);
    }

    /// <summary>The same random numbers for the same particle, every time it is drawn.</summary>
    struct Dice(int seed, long number)
    {
        ulong state = (ulong)(seed * 0x632BE59BD9B4E019L + number * 0x2545F4914F6CDD1DL);

        public float Between(Vector2 range) => float.Lerp(range.X, range.Y, Next());

        public float Next()
        {
            var mixed = state += 0x9E3779B97F4A7C15;
            mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
            mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
            return (mixed >> 40) / (float)(1 << 24);
        }
    }
}

/// <summary>One particle as it is drawn.</summary>
readonly record struct Particle(Sprite Sprite, Matrix3x2 Matrix, Color Color);

/// <summary>A playing effect at one moment.</summary>
/// <param name="Period">The seconds after which a looping effect's bursts come again.</param>
/// <param name="Box">The room that it fills.</param>
/// <param name="Scale">Of sizes and speeds.</param>
readonly record struct EffectMoment(double Age, bool Loops, float Period, float FlowSeconds, Vector2 Box, float Scale, int Seed);
