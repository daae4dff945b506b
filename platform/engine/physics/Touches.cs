using nkast.Aether.Physics2D.Dynamics;
using nkast.Aether.Physics2D.Dynamics.Contacts;

namespace Tavoro.Engine;

enum TouchPhase { Began, Stayed, Ended }

/// <summary>
/// The pairs of colliders that touch. The solver's own contacts come and go with every shape that is replaced, and a capsule has three;
/// here a pair begins once and ends once.
/// </summary>
sealed class Touches
{
    readonly Dictionary<(Collider, Collider), Touch> byPair = [];
    readonly List<Touch> inOrder = [];
    int round;

    /// <summary>Notes what touches after one step of the solver.</summary>
    public void Gather(World solver)
    {
        round++;
        for (var contact = solver.ContactList.Next; contact != solver.ContactList; contact = contact.Next)
        {
            if (contact.IsTouching) Note(contact);
        }
    }

    /// <summary>Ends a collider's touches. One that <paramref name="isGone"/> hears no more of them, even if it is used again.</summary>
    public void End(Collider collider, bool isGone)
    {
        foreach (var touch in inOrder)
        {
            if (touch.A != collider && touch.B != collider) continue;
            if (!touch.IsOver) Close(touch);
            if (isGone)
            {
                touch.TellsA = touch.TellsA && touch.A != collider;
                touch.TellsB = touch.TellsB && touch.B != collider;
            }
        }
    }

    /// <summary>Tells the bodies, oldest pair first. Listeners may end any pair meanwhile.</summary>
    public void Report()
    {
        for (var i = 0; i < inOrder.Count; i++)
        {
            var touch = inOrder[i];
            var holds = touch.LastRound == round;
            if (!touch.IsOver && (holds || !touch.HasBegun)) Tell(touch, touch.HasBegun ? TouchPhase.Stayed : TouchPhase.Began);
            if (!holds && !touch.IsOver) Close(touch);
            if (!touch.IsOver) continue;
            if (touch.HasBegun) Tell(touch, TouchPhase.Ended);
            touch.IsDone = true;
        }
        inOrder.RemoveAll(static touch => touch.IsDone);
    }

    static void Tell(Touch touch, TouchPhase phase)
    {
        touch.HasBegun = true;
        if (touch.TellsA) Tell(touch.A, new(touch.B, touch.Points, isReversed: true), phase);
        if (touch.TellsB) Tell(touch.B, new(touch.A, touch.Points, isReversed: false), phase);
    }

    static void Tell(Collider own, Collision collision, TouchPhase phase)
    {
        if (own.IsTrigger || collision.Collider.IsTrigger) own.Body.Report(phase, collision.Collider);
        else own.Body.Report(phase, collision);
    }

    void Close(Touch touch)
    {
        touch.IsOver = true;
        byPair.Remove((touch.A, touch.B));
    }

    void Note(Contact contact)
    {
        var (a, b) = ((Collider)contact.FixtureA.Tag, (Collider)contact.FixtureB.Tag);
        var isSwapped = a.Node.Id > b.Node.Id;
        if (isSwapped) (a, b) = (b, a);
        if (!byPair.TryGetValue((a, b), out var touch)) inOrder.Add(byPair[(a, b)] = touch = new(a, b, round));

        // Until its beginning is told, a touch keeps the points of the impact.
        var isFresh = touch.HasBegun || touch.FirstRound == round;
        if (isFresh && touch.LastRound != round) touch.Points.Clear();
        touch.LastRound = round;
        if (!isFresh) return;

        contact.GetWorldManifold(out var normal, out var points);
        var relative = a.Body.Simulated!.Approach - b.Body.Simulated!.Approach;
        for (var i = 0; i < contact.Manifold.PointCount; i++)
            touch.Points.Add(new(points[i].ToEngine(), isSwapped ? -normal.ToEngine() : normal.ToEngine(), relative));
    }

    sealed record Touch(Collider A, Collider B, int FirstRound)
    {
        public int LastRound;
        public bool HasBegun, IsOver, IsDone, TellsA = true, TellsB = true;

        /// <summary>As <see cref="B"/> sees them.</summary>
        public List<ContactPoint> Points { get; } = [];
    }
}
