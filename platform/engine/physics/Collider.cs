namespace Tavoro.Engine;

/// <summary>How a collider fills its rectangle. A capsule has round ends; in a square it is a circle.</summary>
public enum ColliderShape { Box, Capsule }

/// <summary>A part of the nearest <see cref="PhysicsBody"/>: its node's rectangle, whose size, place and scale it follows.</summary>
public sealed class Collider : Component
{
    public const int LayerCount = 31;
    public const float UsualFriction = 0.4f;

    public ColliderShape Shape { get; init; }

    /// <summary>Others pass through it, and are reported as overlaps.</summary>
    public bool IsTrigger { get; init; }

    public float Friction { get; init; } = UsualFriction;

    /// <summary>The part of its speed that a blow gives back.</summary>
    public float Bounce { get; init; }

    /// <summary>Decides what it meets and which rays see it.</summary>
    public int Layer
    {
        get;
        set => field = value is >= 0 and < LayerCount ? value : throw new ArgumentException($"{Where} can't lie on layer {value}");
    }

    /// <summary>The body that it belongs to, or last did.</summary>
    public PhysicsBody Body => owner ?? throw new InvalidOperationException($"The collider on {Where} has no body");

    PhysicsBody? owner;

    /// <summary>Puts every collider on a node and below it on a layer.</summary>
    public static void SetLayer(Node node, int layer)
    {
        foreach (var collider in node.GetAllInChildren<Collider>()) collider.Layer = layer;
    }

    protected override void OnEnable()
    {
        owner = Node.GetInParents<PhysicsBody>();
        Body.ColliderList.Add(this);
    }

    protected override void OnDisable()
    {
        owner?.ColliderList.Remove(this);
        owner?.Simulated?.Drop(this);
    }

    protected override Component Copy() =>
        new Collider { Shape = Shape, IsTrigger = IsTrigger, Friction = Friction, Bounce = Bounce, Layer = Layer };
}
