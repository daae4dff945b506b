using nkast.Aether.Physics2D.Dynamics;

namespace Tavoro.Engine;

/// <summary>A body's counterpart in the solver. It takes over what code has changed, and gives the node its new place.</summary>
sealed class SimulatedBody
{
    /// <summary>Without it a ball would roll for ever, and a heap of them never come to rest.</summary>
    const float SpinDrag = 2.5f;

    /// <summary>The part of its half width by which a body may sink into another: the solver pushes it out unseen.</summary>
    const float SafeShare = 0.25f;

    readonly PhysicsBody owner;
    readonly Body body;
    readonly Dictionary<Collider, Part> parts = [];
    Placement known;
    Vector2 knownVelocity;
    float knownMass, leastHalf = float.PositiveInfinity;

    public SimulatedBody(PhysicsBody owner, PhysicsWorld world)
    {
        (this.owner, World, known) = (owner, world, Placement.Of(owner.Node, world.Node));
        body = world.Solver.CreateBody((known.Position / Canvas.WorldUnit).ToSolver(), known.Radians);
        body.AngularDamping = SpinDrag;
    }

    public PhysicsWorld World { get; }

    /// <summary>The velocity with which it went into the solver's latest step.</summary>
    public Vector2 Approach { get; private set; }

    BodyType WantedType => owner.Kind switch
    {
        BodyKind.Dynamic => BodyType.Dynamic,
        BodyKind.Kinematic => BodyType.Kinematic,
        _ => BodyType.Static,
    };

    public void TakeChanges()
    {
        if (body.BodyType != WantedType) ChangeType();
        var place = Placement.Of(owner.Node, World.Node);
        if ((place.Position, place.Radians) != (known.Position, known.Radians)) Move(place);
        known = place;

        foreach (var collider in owner.ColliderList) Follow(collider);
        if ((knownMass, body.FixedRotation) != (owner.Mass, owner.StaysUpright)) Weigh();
        if (owner.Velocity != knownVelocity) body.LinearVelocity = (knownVelocity = owner.Velocity).ToSolver();
    }

    /// <summary>Whether it would get deep into a wall within so many seconds.</summary>
    public bool Outruns(float seconds) => body.LinearVelocity.Length() * seconds > SafeShare * leastHalf;

    /// <param name="sweeps">Whether the solver follows the whole way of each body, and not only looks where it ends.</param>
    public void BeforeSolving(bool sweeps)
    {
        body.IgnoreCCD = !sweeps;
        Approach = body.LinearVelocity.ToEngine();
        if (body is { BodyType: BodyType.Dynamic, Awake: true } && owner.GravityScale != 1)
            body.ApplyForce(World.Solver.Gravity * (owner.GravityScale - 1) * body.Mass);
    }

    public void MoveNode()
    {
        if (body.BodyType == BodyType.Static) return;
        owner.Velocity = knownVelocity = body.LinearVelocity.ToEngine();
        if (body.BodyType == BodyType.Kinematic && knownVelocity == Vector2.Zero) return;

        var (node, outer) = (owner.Node, Placement.Of(owner.Node.Parent!, World.Node));
        node.LocalPosition = outer.Undo(body.Position.ToEngine() * Canvas.WorldUnit);
        node.Rotation = float.RadiansToDegrees(body.Rotation - outer.Radians);
        known = Placement.Of(node, World.Node);
    }

    public void Drop(Collider collider)
    {
        RemoveShapes(collider);
        World.Touches.End(collider, isGone: true);
    }

    public void Leave()
    {
        WakeNeighbours();
        foreach (var collider in parts.Keys) World.Touches.End(collider, isGone: true);
        World.Solver.Remove(body);
        owner.Simulated = null;
    }

    void ChangeType()
    {
        WakeNeighbours();
        foreach (var collider in parts.Keys) World.Touches.End(collider, isGone: false);
        body.BodyType = WantedType;
        body.AngularVelocity = 0;
        knownMass = 0;
        knownVelocity = body.LinearVelocity.ToEngine();
    }

    void Move(Placement place)
    {
        WakeNeighbours();
        body.SetTransform((place.Position / Canvas.WorldUnit).ToSolver(), place.Radians);

        // It may have been put into a sleeper that it did not touch before.
        WakeNeighbours();
    }

    void Follow(Collider collider)
    {
        var wanted = new Form(Outline.Of(collider, known.Scale), collider.Layer, World.MetBy(collider.Layer));
        if (parts.TryGetValue(collider, out var part) && part.Form == wanted) return;

        RemoveShapes(collider);
        var fixtures = Array.ConvertAll(wanted.Outline.Shapes(collider.Shape, density: collider.IsTrigger ? 0 : 1), body.CreateFixture);
        foreach (var fixture in fixtures)
        {
            fixture.Tag = collider;
            fixture.IsSensor = collider.IsTrigger;
            fixture.Friction = collider.Friction;
            fixture.Restitution = collider.Bounce;
            fixture.CollisionCategories = (Category)(1 << wanted.Layer);
            fixture.CollidesWith = (Category)wanted.Meets;
        }
        parts[collider] = new(wanted, fixtures);
        leastHalf = parts.Values.Min(each => Math.Min(each.Form.Outline.HalfSize.X, each.Form.Outline.HalfSize.Y));
    }

    void RemoveShapes(Collider collider)
    {
        WakeNeighbours();
        knownMass = 0;
        if (parts.Remove(collider, out var part)) Array.ForEach(part.Fixtures, body.Remove);
    }

    // The solver weighs a body by its area; the inertia keeps its proportion to the mass that replaces that.
    void Weigh()
    {
        knownMass = owner.Mass;
        body.FixedRotation = owner.StaysUpright;
        if (body.BodyType != BodyType.Dynamic) return;
        body.ResetMassData();
        var inertia = body.Inertia * owner.Mass / body.Mass;
        body.Mass = owner.Mass;
        body.Inertia = inertia;
    }

    // What sleeps on this body would else stay in the air.
    void WakeNeighbours()
    {
        body.Awake = true;
        for (var edge = body.ContactList; edge != null; edge = edge.Next) edge.Other.Awake = true;
    }

    readonly record struct Form(Outline Outline, int Layer, int Meets);

    readonly record struct Part(Form Form, Fixture[] Fixtures);
}
