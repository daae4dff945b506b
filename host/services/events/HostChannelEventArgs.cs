namespace Tavoro;

/// <summary>An event of a typed channel on the host's bus: all kinds of one enumeration share one id, fixed for the process.</summary>
public abstract class HostChannelEventArgs<TType>(TType eventType, object? userData) : GameEventArgs where TType : struct, Enum
{
    /// <summary>The id to subscribe to for every event of this channel.</summary>
    public static int EventId { get; } = EventIds.Next();

    public sealed override int Id => EventId;

    public TType EventType { get; protected set; } = eventType;

    public object? UserData { get; protected set; } = userData;
}
