namespace Tavoro.Hotfix;

/// <summary>How features publish and subscribe. Queued events are delivered in order by the next update of the game logic.</summary>
public static class GMNotification
{
    static EventManager Bus => HotfixGameEntry.Event;

    /// <summary>Subscribes a handler, unless it is subscribed to that id already.</summary>
    public static void AddNotification(int eventId, EventHandler<HotfixGameEventArgs> handler)
    {
        if (!Bus.Check(eventId, handler)) Bus.Subscribe(eventId, handler);
    }

    /// <summary>Unsubscribes a handler, if it is subscribed to that id.</summary>
    public static void RemoveNotification(int eventId, EventHandler<HotfixGameEventArgs> handler)
    {
        if (Bus.Check(eventId, handler)) Bus.Unsubscribe(eventId, handler);
    }

    /// <summary><see cref="AddNotification"/> for the id of a typed channel.</summary>
    public static void SubscribeNotification(int eventId, EventHandler<HotfixGameEventArgs> handler) => AddNotification(eventId, handler);

    /// <summary><see cref="RemoveNotification"/> for the id of a typed channel.</summary>
    public static void UnsubscribeNotification(int eventId, EventHandler<HotfixGameEventArgs> handler) =>
        RemoveNotification(eventId, handler);

    /// <summary>Queues a keyed event. Without a sender, the bus itself is the sender.</summary>
    public static void Push(object? sender, int eventId, string? key = "", object? userData = null) =>
        Bus.Fire(sender ?? Bus, GMEventArgs.Create(eventId, key, userData));

    /// <summary>Delivers a keyed event before returning, ahead of everything queued.</summary>
    public static void PushNow(object? sender, int eventId, string? key = "", object? userData = null) =>
        Bus.FireNow(sender, GMEventArgs.Create(eventId, key, userData));

    /// <summary>Queues an event of a typed channel.</summary>
    public static void Fire(object? sender, HotfixGameEventArgs e) => Bus.Fire(sender, e);

    /// <summary>Delivers an event of a typed channel before returning, ahead of everything queued.</summary>
    public static void FireNow(object? sender, HotfixGameEventArgs e) => Bus.FireNow(sender, e);
}
