/*
 * Checks the two kinds of pooling: ReferencePool, which is static and recycles plain references by
 * type, and the object pools, which track whether an object is in use, locked or expired. Views
 * write their target into the released list when a pool lets them go, so the list shows which
 * objects went and in what order. The pools' clock advances only through pools.Update.
 */
namespace Tavoro.Tests;

public sealed class PoolTests
{
    readonly ObjectPoolComponent pools = new();
    readonly List<object> released = [];

    [Fact]
    public void A_released_reference_is_reused_and_cannot_be_released_twice()
    {
        var note = ReferencePool.Acquire<Note>();
        ReferencePool.Release(note);
        Assert.Equal("The reference has been released.", Assert.Throws<FrameworkException>(() => ReferencePool.Release(note)).Message);
        Assert.Same(note, ReferencePool.Acquire<Note>());

        ReferencePool.Add<Note>(3);
        ReferencePool.Remove<Note>(10);

        // In order: 0 unused, 1 in use, 2 acquired, 1 released, 4 added, 3 removed. The first
        // Acquire adds one and Add three more; Remove asks for 10 but takes the 3 that lie idle,
        // and the refused second release is not counted.
        Assert.Contains(new ReferencePoolInfo(typeof(Note).FullName!, 0, 1, 2, 1, 4, 3), ReferencePool.GetAllReferencePoolInfos());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_multi_spawn_pool_hands_out_an_object_in_use(bool shared)
    {
        var pool = shared ? pools.CreateMultiSpawnObjectPool<View>() : pools.CreateSingleSpawnObjectPool<View>();
        pool.Register(View.Of("a", released), spawned: true);

        // The object is registered as already in use, so the single-spawn pool has nothing to give
        // here.
        Assert.Equal(shared, pool.Spawn() != null);
        pool.Unspawn("a");
        Assert.NotNull(pool.Spawn());
        Assert.Null(pool.Spawn("another name"));
    }

    [Fact]
    public void Above_the_capacity_low_priority_goes_first_then_the_oldest()
    {
        var pool = pools.CreateSingleSpawnObjectPool<View>();
        foreach (var target in new[] { "busy", "old", "young", "cheap" })
        {
            pool.Register(View.Of(target, released), spawned: target == "busy");
            // A second between registrations gives the objects different ages.
            pools.Update(0, 1);
        }
        pool.SetPriority("cheap", -1);

        // Lowering the capacity releases at once. Two of four must go: cheap for its priority of
        // -1, then old. The object called busy is older still but in use.
        pool.Capacity = 2;

        Assert.Equal(["cheap", "old"], released);
    }

    [Fact]
    public void A_filter_chooses_among_the_idle_objects_only()
    {
        var pool = pools.CreateSingleSpawnObjectPool<View>();
        foreach (var target in new[] { "old", "young", "busy" }) pool.Register(View.Of(target, released), spawned: target == "busy");

        // The filter sees old and young, so the last one is young, although busy was registered
        // after it.
        pool.Release(1, (candidates, count, _) => candidates.TakeLast(count));

        Assert.Equal(["young"], released);
    }

    [Fact]
    public void An_idle_object_expires_in_real_time_unless_it_is_locked()
    {
        var pool = pools.CreateSingleSpawnObjectPool<View>(expireTime: 60);
        pool.Register(View.Of("idle", released), spawned: false);
        pool.Register(View.Of("locked", released), spawned: false);
        pool.SetLocked("locked", true);

        // Elapsed time is 0, so only the real seconds can age the objects. 59 are too few and 61
        // pass the limit of 60; the locked object stays until Shutdown.
        pools.Update(0, 59);
        Assert.Empty(released);
        pools.Update(0, 2);
        Assert.Equal(["idle"], released);
        pools.Shutdown();
        Assert.Equal(["idle", "locked"], released);
    }

    [Fact]
    public void Taking_an_object_back_twice_fails_and_leaves_it_single()
    {
        var pool = pools.CreateSingleSpawnObjectPool<View>();
        pool.Register(View.Of("a", released), spawned: true);
        pool.Unspawn("a");

        Assert.Throws<FrameworkException>(() => pool.Unspawn("a"));

        // If the failed call had lowered the use count below zero, the second Spawn would also get
        // the object.
        Assert.NotNull(pool.Spawn());
        Assert.Null(pool.Spawn());
    }

    sealed class Note : IReference
    {
        public void Clear() { }
    }

    sealed class View : ObjectBase
    {
        List<object> released = [];

        public static View Of(string target, List<object> released)
        {
            var view = ReferencePool.Acquire<View>();
            view.Initialize(target);
            // Views come from the reference pool and may be reused, so the list has to be set each
            // time.
            view.released = released;
            return view;
        }

        protected override void Release(bool isShutdown) => released.Add(Target);
    }
}
