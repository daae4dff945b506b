namespace Tavoro.Hotfix;

/// <summary>An event of a typed channel: a class whose kinds of event are the members of an enumeration of its own.</summary>
public abstract class ChannelEventArgs : HotfixGameEventArgs
{
    static readonly Dictionary<Type, int> ChannelIds = [];

    internal abstract bool Is(Enum eventType);

    /// <summary>The id of the channel that an enumeration belongs to; fixed for the process.</summary>
    internal static int IdOf(Type enumeration)
    {
        if (!ChannelIds.TryGetValue(enumeration, out var id)) ChannelIds[enumeration] = id = EventIds.Next();
        return id;
    }
}

/// <summary>A channel in one line: <c>sealed class PetEventArgs : ChannelEventArgs&lt;PetEventArgs, PetEventType&gt;;</c></summary>
public abstract class ChannelEventArgs<TSelf, TType> : ChannelEventArgs
    where TSelf : ChannelEventArgs<TSelf, TType>, new()
    where TType : struct, Enum
{
    /// <summary>The id to subscribe to for every event of this channel.</summary>
    public static int EventId { get; } = IdOf(typeof(TType));

    public sealed override int Id => EventId;

    public TType EventType { get; private set; }

    /// <summary>Takes an event from the pool.</summary>
    public static TSelf Create(TType eventType, object? userData = null)
    {
        var args = ReferencePool.Acquire<TSelf>();
        args.EventType = eventType;
        args.UserData = userData;
        return args;
    }

    internal sealed override bool Is(Enum eventType) => eventType is TType type && EqualityComparer<TType>.Default.Equals(type, EventType);
}
