namespace Tavoro.Framework;

/// <summary>Owns object pools, one for each object class and name, and keeps their clocks running.</summary>
public sealed class ObjectPoolComponent
{
    public const int DefaultCapacity = int.MaxValue;

    /// <summary>Stands for "never".</summary>
    public const float DefaultExpireTime = float.MaxValue;

    public const int DefaultPriority = 0;

    readonly List<IObjectPool> pools = [];

    public int Count => pools.Count;

    /// <summary>A pool whose objects have one user at a time. It looks for expired objects every <paramref name="expireTime"/>.</summary>
    public IObjectPool<T> CreateSingleSpawnObjectPool<T>(
        string name = "", int capacity = DefaultCapacity, float expireTime = DefaultExpireTime, int priority = DefaultPriority)
        where T : ObjectBase => Add(new ObjectPool<T>(name, allowMultiSpawn: false), capacity, expireTime, priority);

    /// <summary>A pool whose objects are shared by all their users.</summary>
    public IObjectPool<T> CreateMultiSpawnObjectPool<T>(
        string name = "", int capacity = DefaultCapacity, float expireTime = DefaultExpireTime, int priority = DefaultPriority)
        where T : ObjectBase => Add(new ObjectPool<T>(name, allowMultiSpawn: true), capacity, expireTime, priority);

    public bool HasObjectPool<T>(string name = "") where T : ObjectBase => GetObjectPool<T>(name) != null;

    public IObjectPool<T>? GetObjectPool<T>(string name = "") where T : ObjectBase =>
        pools.OfType<IObjectPool<T>>().FirstOrDefault(pool => pool.Name == name);

    public IObjectPool[] GetObjectPools(Predicate<IObjectPool> condition) => [.. pools.FindAll(condition)];

    /// <summary>The pools in the order of their creation or, sorted, by ascending priority.</summary>
    public IObjectPool[] GetAllObjectPools(bool sort = false) => sort ? [.. pools.OrderBy(pool => pool.Priority)] : [.. pools];

    public bool DestroyObjectPool<T>(string name = "") where T : ObjectBase =>
        GetObjectPool<T>(name) is { } pool && DestroyObjectPool(pool);

    public bool DestroyObjectPool(IObjectPool pool)
    {
        if (!pools.Remove(pool)) return false;
        pool.Shutdown();
        return true;
    }

    public void Update(float elapseSeconds, float realElapseSeconds)
    {
        for (var index = 0; index < pools.Count; index++) pools[index].Update(elapseSeconds, realElapseSeconds);
    }

    /// <summary>Releases what has expired or exceeds a capacity, in every pool.</summary>
    public void Release()
    {
        Log.Info("Object pool release...");
        foreach (var pool in GetAllObjectPools(sort: true)) pool.Release();
    }

    public void ReleaseAllUnused()
    {
        Log.Info("Object pool release all unused...");
        foreach (var pool in GetAllObjectPools(sort: true)) pool.ReleaseAllUnused();
    }

    public void Shutdown()
    {
        foreach (var pool in GetAllObjectPools()) DestroyObjectPool(pool);
    }

    ObjectPool<T> Add<T>(ObjectPool<T> pool, int capacity, float expireTime, int priority) where T : ObjectBase
    {
        if (HasObjectPool<T>(pool.Name)) throw new FrameworkException($"Already exist object pool '{pool.FullName}'.");
        pool.Capacity = capacity;
        pool.ExpireTime = expireTime;
        pool.AutoReleaseInterval = expireTime;
        pool.Priority = priority;
        pools.Add(pool);
        return pool;
    }
}
