namespace Tavoro;

/// <summary>Lends empty lists, so that frequent short calculations allocate none. Main thread only.</summary>
public static class ListPool<T>
{
    static readonly HashSet<List<T>> ActiveList = [];
    static readonly Stack<List<T>> InactiveList = [];

    public static int Count => ActiveCount + InactiveCount;

    /// <summary>How many lists are lent.</summary>
    public static int ActiveCount => ActiveList.Count;

    /// <summary>How many lists wait to be lent again.</summary>
    public static int InactiveCount => InactiveList.Count;

    /// <summary>Lends the list that came back last, or a new one.</summary>
    public static List<T> Spawn()
    {
        var list = InactiveList.TryPop(out var waiting) ? waiting : [];
        ActiveList.Add(list);
        return list;
    }

    /// <summary>Empties a list, and takes it back if it is one of the lent.</summary>
    public static void Despawn(List<T> listObject)
    {
        if (ActiveList.Remove(listObject)) InactiveList.Push(listObject);
        listObject.Clear();
    }

    /// <summary>Lets go of the waiting lists.</summary>
    public static void Recycle() => InactiveList.Clear();
}
