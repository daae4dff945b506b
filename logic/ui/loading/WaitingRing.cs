namespace Tavoro.Hotfix;

/// <summary>The turning ring that stands for something on its way from the server. It stays unseen where that comes soon.</summary>
public sealed class WaitingRing : Component
{
    const float QuietSeconds = 0.4f, RingPart = 0.3f, DegreesPerSecond = 360;

    Node ring = null!;
    double since;

    /// <summary>A ring in the middle of a node, still switched off.</summary>
    public static Node PlaceIn(Node parent)
    {
        var placed = Layouts.Instantiate("Common/WaitingRing", parent);
        placed.Active = false;
        placed.Add<WaitingRing>();
        return placed;
    }

    protected override void OnAttach()
    {
        ring = Node.Find("Ring");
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
}
