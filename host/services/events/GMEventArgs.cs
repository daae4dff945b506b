namespace Tavoro;

/// <summary>The host's general-purpose event: an id, a key and user data. It is pooled, so a handler must not keep it.</summary>
public sealed class GMEventArgs : GameEventArgs
{
    int m_eventId;

    public override int Id => m_eventId;

    /// <summary>The key that tells events of one id apart.</summary>
    public string? EventType { get; private set; }

    public object? UserData { get; private set; }

    /// <summary>The id under which events created with <paramref name="myEventId"/> are delivered: that very number.</summary>
    public static int GetEventId(int myEventId) => myEventId;

    public static GMEventArgs Create(int eventId, string? eventType, object? userData)
    {
        var args = ReferencePool.Acquire<GMEventArgs>();
        args.m_eventId = eventId;
        args.EventType = eventType;
        args.UserData = userData;
        return args;
    }
}
