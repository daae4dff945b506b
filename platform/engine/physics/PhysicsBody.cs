namespace Tavoro.Engine;

/// <summary>What moves a body: nothing, its own velocity alone, or gravity and contacts too.</summary>
public enum BodyKind { Static, Kinematic, Dynamic }

/// <summary>
/// Puts its node into the nearest <see cref="PhysicsWorld"/> above it, with the colliders on it and below it. Code may move the node at
/// any time. Its events come when the step's simulation is over, so a listener may change or remove whatever it likes.
/// </summary>
public sealed class PhysicsBody : Component
{
    /// <summary>Two solid colliders have begun to touch, still touch (once a step), or have parted.</summary>
    public event Action<Collision>? ContactBegan, ContactStayed, ContactEnded;

    /// <summary>The same where one of the two is a trigger, with the other body's collider.</summary>
    public event Action<Collider>? OverlapBegan, OverlapStayed, OverlapEnded;

    /// <summary>A change ends its contacts; those that still hold begin anew.</summary>
    public BodyKind Kind { get; set; }

    /// <summary>World units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Whatever its size.</summary>
    public float Mass { get; set => field = value > 0 ? value : throw new ArgumentException($"{Where} needs a mass above 0"); } = 1;

    /// <summary>The factor on the world's gravity.</summary>
    public float GravityScale { get; set; } = 1;

    /// <summary>Contacts never turn it.</summary>
    public bool StaysUpright { get; set; }

    /// <summary>Its colliders that are switched on.</summary>
    public IReadOnlyList<Collider> Colliders => ColliderList;

    internal static List<PhysicsBody> Live { get; } = [];

    internal List<Collider> ColliderList { get; } = [];

    internal SimulatedBody? Simulated { get; set; }

    /// <summary>Changes the velocity of a dynamic body by the impulse over its mass.</summary>
    public void AddImpulse(Vector2 impulse)
    {
        if (Kind == BodyKind.Dynamic) Velocity += impulse / Mass;
    }

    internal void Report(TouchPhase phase, Collision collision) =>
        Guard.Call(phase switch { TouchPhase.Began => ContactBegan, TouchPhase.Stayed => ContactStayed, _ => ContactEnded }, collision);

    internal void Report(TouchPhase phase, Collider other) =>
        Guard.Call(phase switch { TouchPhase.Began => OverlapBegan, TouchPhase.Stayed => OverlapStayed, _ => OverlapEnded }, other);

    protected override void OnEnable() => Live.Add(this);

    protected override void OnDisable()
    {
        Live.Remove(this);
        Simulated?.Leave();
        Velocity = Vector2.Zero;
    }

    protected override Component Copy() =>
        new PhysicsBody { Kind = Kind, Mass = Mass, GravityScale = GravityScale, StaysUpright = StaysUpright };
}
