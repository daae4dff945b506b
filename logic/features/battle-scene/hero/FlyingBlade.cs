namespace Tavoro.Hotfix;

/// <summary>
/// The hero's weapon. He carries it on his back, and for each stroke of the body it sweeps through the enemy on an arc,
/// with a crescent of light behind it. At the arc's end it fades, and comes back into sight on his back.
/// </summary>
sealed class FlyingBlade(Sprite? picture) : Component
{
    /// <summary>Weapons are painted pointing to the upper right.</summary>
    const float PaintedAngle = 45;

    /// <summary>The ages of a stroke at which the blade begins to fade, and to come back unless another stroke follows.</summary>
    const float SweepSeconds = 0.16f, AwaySeconds = 0.36f;

    const float FadeSeconds = 0.08f, ReturnSeconds = 0.22f;

    const float SwungScale = 0.84f, RestingScale = 0.72f;

    /// <summary>On his back it moves with his breath.</summary>
    const float BreathHeight = 2, BreathSeconds = 2.6f;

    /// <summary>From the hero's body: before everybody in a stroke, and behind him at rest.</summary>
    const int SwungOrder = 41, RestingOrder = -10;

    /// <summary>The blade's middle runs this far inside the crescent's edge.</summary>
    const float Inset = 85;

    /// <summary>Crescents that may be seen at once.</summary>
    const int Trails = 3;

    static readonly Dictionary<string, Stroke> Strokes = new()
    {
        ["attack_1"] = new(Tilt: 30, FromRight: false),
        ["attack_2"] = new(Tilt: -34, FromRight: true),
        ["attack_3"] = new(Tilt: -20, FromRight: false),
        ["attack_4"] = new(Tilt: 18, FromRight: true),
        ["skill_1"] = new(Tilt: 0, FromRight: false, Size: 1.3f, Delay: 0.3f),
    };

    readonly Crescent[] trails = new Crescent[Trails];
    Node blade = null!;
    (Vector2 Position, float Rotation) rest;
    int newest;

    /// <summary>One who stands larger strikes no further.</summary>
    float SizeOfHero => Vector2.Distance(Node.ToCanvas(Vector2.UnitX), Node.ToCanvas(Vector2.Zero));

    /// <summary>Colours the weapon itself, and the glow and crescents of its quality.</summary>
    public void Paint(Color steel, Color light)
    {
        blade.Find<Image>("Picture").Color = steel;
        blade.Find<Image>("Glow").Color = light;
        foreach (var trail in trails)
        {
            trail.Color = light;
            trail.Core = steel;
        }
    }

    /// <summary>Sweeps if the body's animation is a stroke.</summary>
    public void Follow(string animation)
    {
        if (!Strokes.TryGetValue(animation, out var stroke)) return;

        newest = (newest + 1) % Trails;
        var trail = trails[newest];
        trail.Node.WorldPosition = Field.Target;
        trail.Node.Rotation = stroke.Tilt + Chance.Within(6);
        trail.Node.Scale = new Vector2(stroke.FromRight ? -1 : 1, 1) * stroke.Size / Math.Max(1, SizeOfHero);
        trail.Play(stroke.Delay);
    }

    protected override void OnAttach()
    {
        blade = Node.Find("Blade");
        blade.Find<Image>("Picture").Sprite = picture;
        rest = (blade.LocalPosition, blade.Rotation);
        for (var i = 0; i < Trails; i++) trails[i] = new Node("Trail", Node.Find("Trails")).Add<Crescent>();
    }

    protected override void Update()
    {
        var trail = trails[newest];
        var faded = (trail.Age - SweepSeconds) / FadeSeconds;
        if (trail.Age >= 0 && faded < 1) Sweep(trail, 1 - faded);
        else Rest(trail.Age < 0 ? 1 : (trail.Age - AwaySeconds) / ReturnSeconds);
    }

    void Sweep(Crescent trail, float presence)
    {
        var (point, outwards) = trail.HeadOnCanvas();
        blade.LocalPosition = Node.ToLocal(point - outwards * Inset);
        blade.Rotation = PaintedAngle - float.RadiansToDegrees(MathF.Atan2(outwards.X, outwards.Y));
        blade.Scale = new(SwungScale);
        blade.OrderOffset = SwungOrder;
        blade.Alpha = Math.Min(presence, 1);
    }

    void Rest(float presence)
    {
        blade.LocalPosition = rest.Position + new Vector2(0, BreathHeight * (float)Math.Sin(Time.Now / BreathSeconds * Math.Tau));
        blade.Rotation = rest.Rotation;
        blade.Scale = new(RestingScale);
        blade.OrderOffset = RestingOrder;
        blade.Alpha = Math.Clamp(presence, 0, 1);
    }

    /// <summary>One way through the enemy. The tilt is in degrees, counter-clockwise; the delay in seconds.</summary>
    readonly record struct Stroke(float Tilt, bool FromRight, float Size = 1, float Delay = 0);
}
