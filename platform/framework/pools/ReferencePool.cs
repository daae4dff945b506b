namespace Tavoro.Framework;

/// <summary>The counters of one class in the reference pool.</summary>
public readonly record struct ReferencePoolInfo(
    string TypeName, int UnusedReferenceCount, int UsingReferenceCount, int AcquireReferenceCount,
    int ReleaseReferenceCount, int AddReferenceCount, int RemoveReferenceCount);

/// <summary>Recycles small plain objects by class, so that hot paths allocate nothing. Safe on any thread.</summary>
public static class ReferencePool
{
    static readonly Dictionary<Type, ReferenceCollection> Collections = [];
    static readonly Lock Gate = new();

    /// <summary>How many classes the pool knows.</summary>
    public static int Count
    {
        get { lock (Gate) return Collections.Count; }
    }

    /// <summary>The object of the class that has been idle for longest, or a new one.</summary>
    public static T Acquire<T>() where T : class, IReference, new()
    {
        lock (Gate) return CollectionOf(typeof(T)).Acquire<T>();
    }

    /// <summary>Clears an object and keeps it for reuse.</summary>
    public static void Release(IReference reference)
    {
        if (reference is null) throw new FrameworkException("Reference is invalid.");
        reference.Clear();
        lock (Gate) CollectionOf(reference.GetType()).Release(reference);
    }

    /// <summary>Makes <paramref name="count"/> idle objects in advance.</summary>
    public static void Add<T>(int count) where T : class, IReference, new()
    {
        lock (Gate) CollectionOf(typeof(T)).Add<T>(count);
    }

    /// <summary>Drops up to <paramref name="count"/> idle objects.</summary>
    public static void Remove<T>(int count) where T : class, IReference
    {
        lock (Gate) CollectionOf(typeof(T)).Remove(count);
    }

    public static void RemoveAll<T>() where T : class, IReference => Remove<T>(int.MaxValue);

    /// <summary>Drops every idle object and all counters.</summary>
    public static void ClearAll()
    {
        lock (Gate) Collections.Clear();
    }

    public static ReferencePoolInfo[] GetAllReferencePoolInfos()
    {
        lock (Gate) return [.. Collections.Values.Select(collection => collection.Info)];
    }

    static ReferenceCollection CollectionOf(Type type)
    {
        if (!Collections.TryGetValue(type, out var collection)) Collections[type] = collection = new ReferenceCollection(type);
        return collection;
    }
}
