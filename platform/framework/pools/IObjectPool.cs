namespace Tavoro.Framework;

/// <summary>An object pool, whatever it holds: its limits and its upkeep.</summary>
public interface IObjectPool
{
    string Name { get; }

    /// <summary>The object class and, where there is one, the pool's name.</summary>
    string FullName { get; }

    Type ObjectType { get; }

    /// <summary>Registered objects, idle or in use.</summary>
    int Count { get; }

    int CanReleaseCount { get; }

    /// <summary>Whether one object may have several users at once.</summary>
    bool AllowMultiSpawn { get; }

    /// <summary>Real seconds between two automatic calls of <see cref="Release()"/>.</summary>
    float AutoReleaseInterval { get; set; }

    /// <summary>Idle objects are released while the pool holds more than this.</summary>
    int Capacity { get; set; }

    /// <summary>Real seconds after which an idle object is released.</summary>
    float ExpireTime { get; set; }

    /// <summary>Pools with lower values are released first.</summary>
    int Priority { get; set; }

    /// <summary>Every registered object.</summary>
    IEnumerable<ObjectBase> Objects { get; }

    /// <summary>Releases the expired objects and those above the capacity.</summary>
    void Release();

    /// <summary>Releases the expired objects, then more until so many are gone: low priority first, then the oldest.</summary>
    void Release(int toReleaseCount);

    void ReleaseAllUnused();

    void Update(float elapseSeconds, float realElapseSeconds);

    /// <summary>Releases every object, also those in use.</summary>
    void Shutdown();
}

/// <summary>Picks what a pool releases from its idle objects. Those last used at or before the limit, if any, have expired.</summary>
public delegate IEnumerable<T> ReleaseObjectFilterCallback<T>(List<T> candidates, int toReleaseCount, DateTime? expiryLimit);

/// <summary>Keeps view objects for reuse and hands them out by name.</summary>
public interface IObjectPool<T> : IObjectPool where T : ObjectBase
{
    /// <summary>Adds a new object; <paramref name="spawned"/> says that its maker is already using it.</summary>
    void Register(T obj, bool spawned);

    bool CanSpawn(string name = "");

    /// <summary>A free object of that name, or null: then the caller makes one and registers it.</summary>
    T? Spawn(string name = "");

    void Unspawn(T obj);

    /// <summary>Takes back the object that stands for <paramref name="target"/>.</summary>
    void Unspawn(object target);

    /// <summary>Releases what a filter of the caller's picks.</summary>
    void Release(int toReleaseCount, ReleaseObjectFilterCallback<T> filter);

    /// <summary>Releases the object at once, in use or not: its target is no good any more.</summary>
    void Discard(object target);

    void SetLocked(object target, bool locked);

    void SetPriority(object target, int priority);
}
