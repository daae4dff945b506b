namespace Tavoro.Hotfix;

/// <summary>
/// The hero's weapon. It hovers at his shoulder, and for each stroke of the body it sweeps through the enemy on an arc,
/// with a crescent of light behind it.
/// </summary>
sealed class FlyingBlade(Sprite? picture) : Component
{
    /// <summary>Weapons are painted pointing to the upper right.</summary>
    const float PaintedAngle = 45;

    /// <summary>It waits at the end of a stroke in case another follows, and then floats home.</summary>
    const float LingerSeconds = 0.3f, ReturnSeconds = 0.3f;

    const float HoverHeight = 9, HoverSeconds = 2.6f, SwungScale = 0.8f, RestingScale = 0.58f;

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

    /// <summary>Colours the weapon itself, and the glow and crescents of its quality.</summary>
    public void Paint(Color steel, Color light)
    {
        blade.Find<Image>("Picture").Color = steel;
        blade.Find<Image>("Glow").Color = light;
        foreach (var trail in trails) (trail.Color, trail.Core) = (light, steel);
    }

    /// <summary>Sweeps if the body's animation is a stroke.</summary>
    public void Follow(string animation)
    {
        if (!Strokes.TryGetValue(animation, out var stroke)) return;

        newest = (newest + 1) % Trails;
        var trail = trails[newest];
        trail.Node.WorldPosition = Field.Target;
        trail.Node.Rotation = stroke.Tilt + Chance.Within(6);
        trail.Node.Scale = new Vector2(stroke.FromRight ? -1 : 1, 1) * stroke.Size;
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
        var atHome = trail.Age < 0 ? 1 : Ease.InOutQuad.At((trail.Age - LingerSeconds) / ReturnSeconds);
        var (point, outwards) = trail.HeadOnCanvas();
        var swung = Node.ToLocal(point - outwards * Inset);
        var swungAngle = float.RadiansToDegrees(MathF.Atan2(outwards.X, outwards.Y));
        var hover = new Vector2(0, HoverHeight * (float)Math.Sin(Time.Now / HoverSeconds * Math.Tau));

        blade.LocalPosition = Vector2.Lerp(swung, rest.Position + hover, atHome);
        blade.Rotation = float.Lerp(PaintedAngle - swungAngle, rest.Rotation, atHome);
        blade.Scale = new(float.Lerp(SwungScale, RestingScale, atHome));
    }

    /// <summary>One way through the enemy. The tilt is in degrees, counter-clockwise; the delay in seconds.</summary>
    readonly record struct Stroke(float Tilt, bool FromRight, float Size = 1, float Delay = 0);
}
