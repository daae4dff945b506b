namespace Tavoro.Framework;

/// <summary>Hands out ids to event classes that are a channel of their own.</summary>
public static class EventIds
{
    static int last;

    /// <summary>A new id. All are negative, so none can equal an id of the fixed catalogue.</summary>
    public static int Next() => Interlocked.Decrement(ref last);
}
