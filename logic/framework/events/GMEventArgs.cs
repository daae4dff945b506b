namespace Tavoro.Hotfix;

/// <summary>The general-purpose event: an id of <see cref="Constant.Notification"/>, a key and user data.</summary>
public sealed class GMEventArgs : HotfixGameEventArgs
{
    int eventId;

    public override int Id => eventId;

    /// <summary>The key that tells events of one id apart.</summary>
    public string? EventType { get; private set; }

    /// <summary>Takes an event from the pool.</summary>
    public static GMEventArgs Create(int eventId, string? eventType, object? userData)
    {
        var args = ReferencePool.Acquire<GMEventArgs>();
        args.eventId = eventId;
        args.EventType = eventType;
        args.UserData = userData;
        return args;
    }
}
