namespace Tavoro.Hotfix;

/// <summary>The turning ring that stands for something on its way from the server. It stays unseen where that comes soon.</summary>
public sealed class WaitingRing : Component
{
    const float QuietSeconds = 0.4f, RingPart = 0.3f, DegreesPerSecond = 360;

    Node ring = null!;
    double since;

    /// <summary>A ring in the middle of a node, still switched off.</summary>
    public static Node PlaceIn(Node parent) => Place("Common/WaitingRing", parent);

    /// <summary>A ring on a cover that takes every tap on the form below it, still switched off.</summary>
    public static Node PlaceOver(Node form) => Place("Common/WaitingCover", form);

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
        Node.Alpha = Time.Real - since < QuietSeconds ? 0 : 1;
        ring.Rotation = (float)((since - Time.Real) * DegreesPerSecond % 360);
    }

    static Node Place(string layout, Node parent)
    {
        var placed = Layouts.Instantiate(layout, parent);
        placed.Active = false;
        placed.Add<WaitingRing>();
        return placed;
    }
}
