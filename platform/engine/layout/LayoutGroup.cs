namespace Tavoro.Engine;

/// <summary>Places the children of its node that are switched on and don't ignore it.</summary>
public abstract class LayoutGroup : Component, IMeasurable
{
    public Sides Padding { get; set => SetLaidOut(ref field, value); }

    /// <summary>Where the children gather.</summary>
    public Alignment Alignment { get; set => SetLaidOut(ref field, value); }

    public abstract Vector2 Measure(float width);

    internal abstract void Arrange(Vector2 size);

    internal static bool Flows(Node child) => child is { Active: true, IgnoresLayout: false };

    private protected int CountFlowing()
    {
        var count = 0;
        foreach (var child in Node.ChildList) count += Flows(child) ? 1 : 0;
        return count;
    }
}
