namespace Tavoro.Hotfix;

/// <summary>
/// What one owner (a form, a procedure, a store) listens to on the bus. Each line names an event and gets its user data typed;
/// <see cref="Clear"/> ends them all.
/// </summary>
public sealed class Subscriptions
{
    readonly List<(int EventId, EventHandler<HotfixGameEventArgs> Handler)> active = [];

    /// <summary>Listens to every event of an id, whatever its key.</summary>
    public void On(int eventId, Action handler) => Add(eventId, (_, _) => handler());

    /// <inheritdoc cref="On(int, Action)"/>
    public void On<TData>(int eventId, Action<TData> handler) => Add(eventId, (_, e) => handler((TData)e.UserData!));

    /// <summary>Listens to the events of an id that carry <paramref name="key"/>.</summary>
    public void On(int eventId, string key, Action handler) => On<object?>(eventId, key, _ => handler());

    /// <inheritdoc cref="On(int, string, Action)"/>
    public void On<TData>(int eventId, string key, Action<TData> handler) => Add(eventId, (_, e) =>
    {
        if (e is GMEventArgs keyed && keyed.EventType == key) handler((TData)e.UserData!);
    });

    /// <summary>Listens to one kind of event of a typed channel, such as <see cref="LoginEventType.ReLogin"/>.</summary>
    public void On(Enum eventType, Action handler) => On<object?>(eventType, _ => handler());

    /// <inheritdoc cref="On(Enum, Action)"/>
    public void On<TData>(Enum eventType, Action<TData> handler) => Add(ChannelEventArgs.IdOf(eventType.GetType()), (_, e) =>
    {
        if (e is ChannelEventArgs typed && typed.Is(eventType)) handler((TData)e.UserData!);
    });

    /// <summary>Listens to every event of an id with a handler that needs the sender or the key.</summary>
    public void Add(int eventId, EventHandler<HotfixGameEventArgs> handler)
    {
        GMNotification.AddNotification(eventId, handler);
        active.Add((eventId, handler));
    }

    /// <summary>Ends every subscription. The object can be used again.</summary>
    public void Clear()
    {
        foreach (var (eventId, handler) in active) GMNotification.RemoveNotification(eventId, handler);
        active.Clear();
    }
}
