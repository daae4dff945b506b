using nkast.Aether.Physics2D.Dynamics;

namespace Tavoro.Engine;

/// <summary>
/// Simulates the bodies below its node, in game time. Its points are world units from that node's pivot, so the node may be moved,
/// shaken and scaled without any body feeling it.
/// </summary>
public sealed class PhysicsWorld : Component
{
    /// <summary>World units a second squared, downwards.</summary>
    public const float Gravity = 9.81f;

    /// <summary>As a set of layers.</summary>
    public const int AllLayers = int.MaxValue;

    /// <summary>Heaps need shorter steps than the stage's to come to rest.</summary>
    const int SolverSteps = 3;

    /// <summary>Stands for a ray without end: far more than the canvas.</summary>
    const float LongestRay = 100;

    static readonly List<PhysicsWorld> live = [];

    readonly int[] avoided = new int[Collider.LayerCount];

    internal World Solver { get; } = new(new nkast.Aether.Physics2D.Common.Vector2(0, -Gravity));

    internal Touches Touches { get; } = new();

    /// <summary>Says whether the colliders of two layers meet; at first all do.</summary>
    public void SetColliding(int layer, int otherLayer, bool collide)
    {
        avoided[layer] = collide ? avoided[layer] & ~(1 << otherLayer) : avoided[layer] | 1 << otherLayer;
        avoided[otherLayer] = collide ? avoided[otherLayer] & ~(1 << layer) : avoided[otherLayer] | 1 << layer;
    }

    /// <summary>A point of a node below this world's, counted from its pivot, as a point of the world.</summary>
    public Vector2 PointOf(Node node, Vector2 localPoint = default) => Placement.Of(node, Node).Apply(localPoint) / Canvas.WorldUnit;

    /// <summary>The direction in the world of a node's upper side.</summary>
    public Vector2 UpOf(Node node) => Placement.Turn(Vector2.UnitY, Placement.Of(node, Node).Radians);

    /// <summary>Puts a node's pivot on a point of the world.</summary>
    public void Put(Node node, Vector2 point) => node.LocalPosition = Placement.Of(node.Parent!, Node).Undo(point * Canvas.WorldUnit);

    /// <summary>The nearest collider along a ray, triggers included; not one in which the ray begins.</summary>
    /// <param name="layers">One bit for each layer that the ray sees.</param>
    /// <param name="passes">Colliders that the ray goes through.</param>
    public RayHit? Raycast(Vector2 origin, Vector2 direction, float distance, int layers = AllLayers, Predicate<Collider>? passes = null)
    {
        distance = Math.Min(distance, LongestRay);
        if (distance <= 0 || direction == Vector2.Zero) return null;

        TakeChanges();
        RayHit? nearest = null;
        Solver.RayCast((fixture, point, _, fraction) =>
        {
            const float GoOn = -1;
            var collider = (Collider)fixture.Tag;
            if ((layers & 1 << collider.Layer) == 0 || passes?.Invoke(collider) == true) return GoOn;
            nearest = new(collider, point.ToEngine(), fraction * distance);
            return fraction;
        }, origin.ToSolver(), (origin + Vector2.Normalize(direction) * distance).ToSolver());
        return nearest;
    }

    internal static void StepAll()
    {
        for (var i = 0; i < live.Count && Time.Delta > 0; i++) Guard.Call(static world => world.Step(), live[i]);
    }

    /// <summary>One bit for each layer that meets this one.</summary>
    internal int MetBy(int layer) => AllLayers & ~avoided[layer];

    protected override void OnEnable() => live.Add(this);

    protected override void OnDisable() => live.Remove(this);

    void Step()
    {
        TakeChanges();
        for (var i = 0; i < SolverSteps; i++)
        {
            // The solver allocates for every sweep, also for bodies that lie still against a wall.
            ForEachBody(HasFastBody() ? static body => body.BeforeSolving(sweeps: true) : static body => body.BeforeSolving(sweeps: false));
            Solver.Step(Time.Delta / SolverSteps);
            Touches.Gather(Solver);
        }
        ForEachBody(static body => body.MoveNode());
        Touches.Report();
    }

    // Nodes say nothing when they change parents, so every body is asked where it hangs.
    void TakeChanges()
    {
        foreach (var body in PhysicsBody.Live)
        {
            var world = body.Node.Parent?.GetInParents<PhysicsWorld>();
            if (body.Simulated?.World != world) body.Simulated?.Leave();
            if (world == this) (body.Simulated ??= new(body, this)).TakeChanges();
        }
    }

    bool HasFastBody()
    {
        foreach (var body in PhysicsBody.Live)
        {
            if (body.Simulated?.World == this && body.Simulated.Outruns(Time.Delta / SolverSteps)) return true;
        }
        return false;
    }

    void ForEachBody(Action<SimulatedBody> action)
    {
        foreach (var body in PhysicsBody.Live)
        {
            if (body.Simulated?.World == this) action(body.Simulated);
        }
    }
}
