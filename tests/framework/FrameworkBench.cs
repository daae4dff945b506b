/*
 * Joins the resource, pool, UI and entity components to a headless device, so that a test can
 * drive them by hand. Nothing moves until Step is called, which runs one frame of them in a fixed
 * order.
 */
namespace Tavoro.Tests;

/// <summary>Forms and entities on a headless stage, made from empty templates. A defect fails the test.</summary>
sealed class FrameworkBench : IDisposable
{
    readonly TempFolder profile = new();
    readonly HeadlessDevice device;
    /// <summary>
    /// The name absent stands for a missing asset; other names give a template whose node bears the
    /// asset name.
    /// </summary>
    readonly ResourceComponent resources = new(name => name == "absent" ? null : new Template(() => Named(name)));
    readonly ObjectPoolComponent pools = new();

    public FrameworkBench(Func<Node, UIFormLogic> makeLogic)
    {
        device = new HeadlessDevice(profile.Path);
        UI = new UIComponent(Stage.Root, resources, pools, makeLogic);
        UI.AddUIGroup("Low", 0);
        UI.AddUIGroup("High", 2);
        Entities = new EntityComponent(Stage.Root, resources, pools);
        Entities.AddEntityGroup("Units");
    }

    public LogWatch Log { get; } = new();

    public UIComponent UI { get; }

    public EntityComponent Entities { get; }

    public void Step(float seconds = Time.RealDelta)
    {
        // Loads are delivered first, so a form that opens in this step also gets its first update
        // in it.
        resources.Update();
        UI.Update(seconds, seconds);
        Entities.Update(seconds, seconds);
        pools.Update(seconds, seconds);
        device.Step();
    }

    public void Dispose()
    {
        // The device goes before the folder it was given, and the log last, so it still listens
        // during both.
        device.Dispose();
        profile.Dispose();
        Log.Dispose();
    }

    static Node Named(string name)
    {
        var node = new Node(name);
        _ = new Node("Hand", node);
        return node;
    }
}
