namespace Tavoro.Framework;

/// <inheritdoc cref="IObjectPool{T}"/>
sealed class ObjectPool<T>(string name, bool allowMultiSpawn) : IObjectPool<T> where T : ObjectBase
{
    readonly Dictionary<string, List<T>> byName = [];
    readonly Dictionary<object, T> byTarget = new(ReferenceEqualityComparer.Instance);

    // Ages are counted from the updates, so that neither a changed system clock nor a fast headless run upsets them.
    DateTime now = DateTime.Now;
    float sinceRelease;

    public string Name => name;

    public string FullName => name == "" ? typeof(T).FullName! : $"{typeof(T).FullName}.{name}";

    public Type ObjectType => typeof(T);

    public int Count => byTarget.Count;

    public int CanReleaseCount => byTarget.Values.Count(obj => obj.CanRelease);

    public bool AllowMultiSpawn => allowMultiSpawn;

    public float AutoReleaseInterval { get; set; }

    public int Capacity
    {
        get;
        set
        {
            if (value < 0) throw new FrameworkException("Capacity is invalid.");
            if (field == value) return;
            field = value;
            Release();
        }
    }

    public float ExpireTime
    {
        get;
        set
        {
            if (value < 0) throw new FrameworkException("ExpireTime is invalid.");
            if (field == value) return;
            field = value;
            Release();
        }
    }

    public int Priority { get; set; }

    public IEnumerable<ObjectBase> Objects => byTarget.Values;

    public void Register(T obj, bool spawned)
    {
        if (obj is null) throw new FrameworkException("Object is invalid.");
        byTarget.Add(obj.Target, obj);
        if (!byName.TryGetValue(obj.Name, out var namesakes)) byName[obj.Name] = namesakes = [];
        namesakes.Add(obj);

        obj.LastUseTime = now;
        if (spawned) HandOut(obj);
        if (Count > Capacity) Release();
    }

    public bool CanSpawn(string name = "") => FindFree(name) != null;

    public T? Spawn(string name = "")
    {
        var obj = FindFree(name);
        if (obj != null) HandOut(obj);
        return obj;
    }

    public void Unspawn(T obj) => Unspawn((obj ?? throw new FrameworkException("Object is invalid.")).Target);

    public void Unspawn(object target)
    {
        var obj = Find(target);
        if (!obj.IsInUse) throw new FrameworkException($"Object '{obj.Name}' spawn count is less than 0.");
        obj.OnUnspawn();
        obj.LastUseTime = now;
        obj.SpawnCount--;
        if (Count > Capacity && !obj.IsInUse) Release();
    }

    public void Discard(object target) => Drop(Find(target), isShutdown: false);

    public void SetLocked(object target, bool locked) => Find(target).Locked = locked;

    public void SetPriority(object target, int priority) => Find(target).Priority = priority;

    public void Release() => Release(Count - Capacity);

    public void Release(int toReleaseCount)
    {
        sinceRelease = 0;
        for (; FirstToGo(expiredOnly: true) is { } expired; toReleaseCount--) Drop(expired, isShutdown: false);
        for (; toReleaseCount > 0 && FirstToGo(expiredOnly: false) is { } surplus; toReleaseCount--) Drop(surplus, isShutdown: false);
    }

    public void Release(int toReleaseCount, ReleaseObjectFilterCallback<T> filter)
    {
        if (filter is null) throw new FrameworkException("Release object filter callback is invalid.");
        sinceRelease = 0;
        DateTime? expiryLimit = ExpireTime < (now - DateTime.MinValue).TotalSeconds ? now.AddSeconds(-ExpireTime) : null;
        foreach (var obj in filter([.. byTarget.Values.Where(obj => obj.CanRelease)], toReleaseCount, expiryLimit).ToList())
        {
            if (!byTarget.ContainsValue(obj)) throw new FrameworkException("Can not release object which is not found.");
            Drop(obj, isShutdown: false);
        }
    }

    public void ReleaseAllUnused() => Release(Count);

    public void Update(float elapseSeconds, float realElapseSeconds)
    {
        now = now.AddSeconds(realElapseSeconds);
        sinceRelease += realElapseSeconds;
        if (sinceRelease >= AutoReleaseInterval) Release();
    }

    public void Shutdown()
    {
        foreach (var obj in byTarget.Values.ToArray()) Drop(obj, isShutdown: true);
    }

    void HandOut(T obj)
    {
        obj.SpawnCount++;
        obj.LastUseTime = now;
        obj.OnSpawn();
    }

    T? FindFree(string objectName)
    {
        if (!byName.TryGetValue(objectName, out var namesakes)) return null;
        return allowMultiSpawn ? namesakes.FirstOrDefault() : namesakes.Find(static obj => !obj.IsInUse);
    }

    T Find(object target)
    {
        if (target is null) throw new FrameworkException("Target is invalid.");
        return byTarget.GetValueOrDefault(target is T obj ? obj.Target : target) ?? throw new FrameworkException(
            $"Can not find target in object pool '{FullName}', target type is '{target.GetType().FullName}', target value is '{target}'.");
    }

    T? FirstToGo(bool expiredOnly)
    {
        T? first = null;
        foreach (var obj in byTarget.Values)
        {
            if (!obj.CanRelease || (expiredOnly && (now - obj.LastUseTime).TotalSeconds < ExpireTime)) continue;
            if (first is null || (obj.Priority, obj.LastUseTime).CompareTo((first.Priority, first.LastUseTime)) < 0) first = obj;
        }
        return first;
    }

    void Drop(T obj, bool isShutdown)
    {
        byName[obj.Name].Remove(obj);
        byTarget.Remove(obj.Target);
        obj.Release(isShutdown);
        ReferencePool.Release(obj);
    }
}
