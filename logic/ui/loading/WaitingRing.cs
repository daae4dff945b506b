namespace Tavoro.Hotfix;

/// <summary>
/// The turning ring that stands for something on its way from the server. It stays unseen where that comes soon, and fades in lest it flash.
/// </summary>
public sealed class WaitingRing : Component
{
    const float UsualQuietSeconds = 0.4f, FadeSeconds = 0.4f, RingPart = 0.3f, DegreesPerSecond = 360;

    Node ring = null!;
    float quietSeconds;
    double since;

    /// <summary>A ring in the middle of a node, still switched off. It needs no quiet time where its owner has waited already.</summary>
    public static Node PlaceIn(Node parent, float quietSeconds = UsualQuietSeconds) => Place("Common/WaitingRing", parent, quietSeconds);

    /// <summary>A ring on a cover that takes every tap on the form below it, still switched off.</summary>
    public static Node PlaceOver(Node form) => Place("Common/WaitingCover", form, UsualQuietSeconds);

    protected override void OnAttach()
    {
        ring = Node.TryFind("Waiting/Ring") ?? Node.Find("Ring");
        ring.Find<Image>("").Fill = RingPart;
    }

    protected override void OnEnable()
    {
        since = Time.Real;
        Update();
    }

    protected override void Update()
    {
        Node.Alpha = (float)Math.Clamp((Time.Real - since - quietSeconds) / FadeSeconds, 0, 1);
        ring.Rotation = (float)((since - Time.Real) * DegreesPerSecond % 360);
    }

    static Node Place(string layout, Node parent, float quietSeconds)
    {
        var placed = Layouts.Instantiate(layout, parent);
        placed.Active = false;
        placed.Add(new WaitingRing { quietSeconds = quietSeconds });
        return placed;
    }
}
