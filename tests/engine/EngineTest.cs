namespace Tavoro.Tests;

/// <summary>Base of tests that need a running stage and nothing else. A defect in the log fails them.</summary>
public abstract class EngineTest : IDisposable
{
    readonly TempFolder profile = new();

    protected EngineTest() => Device = new(profile.Path);

    protected HeadlessDevice Device { get; }

    private protected LogWatch Watch { get; } = new();

    public void Dispose()
    {
        Device.Dispose();
        profile.Dispose();
        Watch.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>A node at a box counted from its parent's upper left corner.</summary>
    protected static Node Box(string name, float x, float y, float width, float height, Node? parent = null)
    {
        var node = new Node(name, parent ?? Stage.Root);
        node.PlaceInCorner(new(x, y, width, height));
        return node;
    }

    protected static DrawList Draw()
    {
        var list = new DrawList();
        list.Build(Stage.Root, 1);
        return list;
    }

    protected static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.05f, $"expected {expected}, was {actual}");
}
