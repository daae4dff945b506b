namespace Tavoro.Framework;

/// <summary>Keeps the nodes of closed forms or hidden entities, each with its logic, until they are needed again or expire.</summary>
sealed class InstancePool<TLogic>(ObjectPoolComponent pools, string name) where TLogic : Component
{
    const float ExpireSeconds = 60;

    readonly IObjectPool<Instance> pool = pools.CreateSingleSpawnObjectPool<Instance>(name, expireTime: ExpireSeconds);
    readonly Queue<TLogic> returned = new();

    public IObjectPool Limits => pool;

    public TLogic? Take(string kind) => (TLogic?)pool.Spawn(kind)?.Target;

    /// <summary>Adds an instance that is in use.</summary>
    public void Add(string kind, TLogic logic) => pool.Register(Instance.Of(kind, logic), spawned: true);

    /// <summary>Gives an instance back. It rests until <see cref="Recycle"/>, since its own code may still be running.</summary>
    public void Return(TLogic logic) => returned.Enqueue(logic);

    public void Recycle()
    {
        while (returned.TryDequeue(out var logic))
        {
            if (logic.Node.IsDestroyed) pool.Discard(logic);
            else pool.Unspawn(logic);
        }
    }

    sealed class Instance : ObjectBase
    {
        public static Instance Of(string kind, TLogic logic)
        {
            var instance = ReferencePool.Acquire<Instance>();
            instance.Initialize(kind, logic);
            return instance;
        }

        protected internal override void Release(bool isShutdown) => ((TLogic)Target).Node.Destroy();
    }
}
