/*
 * Checks the life of entities: loading, showing, attaching, hiding and reuse. Show asks for an
 * entity and steps the bench once, which completes the load, while tests about loading call
 * ShowEntity themselves and act before the step. Recorder notes each callback it receives, so that
 * the tests can compare their order.
 */
namespace Tavoro.Tests;

public sealed class EntityTests : IDisposable
{
    /// <summary>
    /// The bench is given a delegate that throws, so a test that asked for a form would fail.
    /// </summary>
    readonly FrameworkBench bench = new(_ => throw new InvalidOperationException("no forms here"));

    EntityComponent Entities => bench.Entities;

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_hidden_instance_is_reused_for_its_own_kind_only()
    {
        var first = Show(1, Data("Coin"));
        Entities.HideEntity(1);
        bench.Step();

        var other = Show(2, Data("Fruit"));
        var again = Show(3, Data("Coin"));

        // Asset, group and logic class are the same for both, so the class name in the data alone
        // keeps the coin from being reused as a fruit.
        Assert.NotSame(first, other);
        Assert.Same(first, again);
        // There is one "init" for two shows: a reused instance is not initialised again, and it
        // keeps its list of calls.
        Assert.Equal(["init", "show 1", "hide", "show 3"], first.Calls);
    }

    [Fact]
    public void Attached_entities_hide_before_their_parent_and_return_to_their_group()
    {
        var (parent, child) = (Show(1), Show(2));
        Entities.AttachEntity(2, 1, "Hand");
        Assert.Same(parent.Node.Find("Hand"), child.Node.Parent);

        // Only the parent is hidden by name; the child must be detached and hidden along with it.
        Entities.HideEntity(parent);

        Assert.Equal(["init", "show 1", "attached 2", "detached 2", "hide"], parent.Calls);
        Assert.Equal(["init", "show 2", "attach to 1", "detach from 1", "hide"], child.Calls);
        Assert.Equal(0, Entities.GetEntityGroup("Units").EntityCount);
        Assert.Same(child.EntityGroup.Node, child.Node.Parent);
    }

    [Fact]
    public void An_id_hidden_while_it_loads_and_asked_for_anew_shows_the_newer_asset()
    {
        Entities.ShowEntity<Recorder>(1, "old", "Units");
        Assert.Throws<FrameworkException>(() => Entities.ShowEntity<Recorder>(1, "twice", "Units"));
        // While the first load is pending its id is taken, as the refusal above shows. Hiding the
        // group frees it for the new request.
        Entities.HideEntityGroup("Units");
        Entities.ShowEntity<Recorder>(1, "new", "Units");

        // The step comes after both requests, so the abandoned load must not bring back "old".
        bench.Step();

        Assert.Equal("new", Assert.Single(Entities.GetAllLoadedEntities()).EntityAssetName);
    }

    [Fact]
    public void An_entity_whose_node_was_destroyed_is_hidden_and_not_reused()
    {
        var lost = Show(1);
        lost.Node.Destroy();
        bench.Step();
        bench.Step();

        Assert.Equal("hide", lost.Calls[^1]);
        // The same id and asset are asked for again, yet a new instance must come, because the old
        // one has lost its node.
        Assert.NotSame(lost, Show(1));
    }

    [Fact]
    public void Every_awaited_show_ends_its_own_task()
    {
        // The index in the array becomes the id: 0, 1 and 2. ToList starts all three shows at
        // once, before entity 1 is hidden.
        var shows = ((string[])["picture", "picture", "absent"])
            .Select((asset, id) => Entities.AwaitShowEntity<Recorder>(asset, "Units", 0, new HotfixEntityData().Fill(id, 0, "", null)))
            .ToList();
        Entities.HideEntity(1);

        bench.Step();

        // The first show succeeds, the second was hidden while loading, and the third has no
        // asset. Each fails or succeeds alone, although two share an asset.
        Assert.Equal([TaskStatus.RanToCompletion, TaskStatus.Faulted, TaskStatus.Faulted], shows.Select(show => show.Status));
        bench.Log.ExpectDefect("absent");
    }

    static HotfixEntityData Data(string className) => new HotfixEntityData().Fill(0, 0, className, null);

    Recorder Show(int id, object? data = null)
    {
        Entities.ShowEntity<Recorder>(id, "picture", "Units", userData: data);
        bench.Step();
        return (Recorder)Entities.GetEntity(id)!;
    }

    sealed class Recorder : EntityLogic
    {
        public List<string> Calls { get; } = [];

        protected override void OnInit(object? userData) => Calls.Add("init");

        protected override void OnShow(object? userData) => Calls.Add($"show {Id}");

        protected override void OnHide(bool isShutdown, object? userData) => Calls.Add("hide");

        protected override void OnAttached(EntityLogic childEntity, Node parentNode, object? userData) =>
            Calls.Add($"attached {childEntity.Id}");

        protected override void OnDetached(EntityLogic childEntity, object? userData) => Calls.Add($"detached {childEntity.Id}");

        protected override void OnAttachTo(EntityLogic parentEntity, Node parentNode, object? userData) =>
            Calls.Add($"attach to {parentEntity.Id}");

        protected override void OnDetachFrom(EntityLogic parentEntity, object? userData) => Calls.Add($"detach from {parentEntity.Id}");
    }
}
