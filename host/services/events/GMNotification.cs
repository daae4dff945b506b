namespace Tavoro;

/// <summary>How host code publishes and subscribes. The ids are shared with the framework's own events.</summary>
public static class GMNotification
{
    static EventComponent Bus => GameEntryBase.Event;

    /// <summary>Subscribes a handler, unless it is subscribed to that id already.</summary>
    public static void AddNotification(int eventId, EventHandler<GameEventArgs> handler)
    {
        if (!Bus.Check(eventId, handler)) Bus.Subscribe(eventId, handler);
    }

    /// <summary>Unsubscribes a handler, if it is subscribed to that id.</summary>
    public static void RemoveNotification(int eventId, EventHandler<GameEventArgs> handler)
    {
        if (Bus.Check(eventId, handler)) Bus.Unsubscribe(eventId, handler);
    }

    /// <inheritdoc cref="AddNotification"/>
    public static void SubscribeNotification(int eventId, EventHandler<GameEventArgs> handler) => AddNotification(eventId, handler);

    /// <inheritdoc cref="RemoveNotification"/>
    public static void UnsubscribeNotification(int eventId, EventHandler<GameEventArgs> handler) => RemoveNotification(eventId, handler);

    /// <summary>Queues an event for the framework's next update. Safe on any thread.</summary>
    public static void Push(object? sender, int eventId, string? key = "", object? userData = null) =>
        Bus.Fire(sender, GMEventArgs.Create(eventId, key, userData));

    /// <summary>Delivers an event before returning, ahead of everything queued.</summary>
    public static void PushNow(object? sender, int eventId, string? key = "", object? userData = null) =>
        Bus.FireNow(sender, GMEventArgs.Create(eventId, key, userData));
}
