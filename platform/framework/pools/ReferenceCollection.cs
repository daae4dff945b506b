namespace Tavoro.Framework;

/// <summary>The idle objects of one class, oldest first, and its counters.</summary>
sealed class ReferenceCollection(Type type)
{
    readonly Queue<IReference> queue = new();
    readonly HashSet<IReference> idle = new(ReferenceEqualityComparer.Instance);
    int acquired, released, added, removed;

    public ReferencePoolInfo Info => new(type.FullName!, queue.Count, acquired - released, acquired, released, added, removed);

    public T Acquire<T>() where T : class, IReference, new()
    {
        acquired++;
        if (queue.Count > 0) return (T)TakeOldest();
        added++;
        return new T();
    }

    public void Release(IReference reference)
    {
        Keep(reference);
        released++;
    }

    public void Add<T>(int count) where T : class, IReference, new()
    {
        for (; count > 0; count--, added++) Keep(new T());
    }

    public void Remove(int count)
    {
        for (; count > 0 && queue.Count > 0; count--, removed++) TakeOldest();
    }

    void Keep(IReference reference)
    {
        if (!idle.Add(reference)) throw new FrameworkException("The reference has been released.");
        queue.Enqueue(reference);
    }

    IReference TakeOldest()
    {
        var reference = queue.Dequeue();
        idle.Remove(reference);
        return reference;
    }
}
