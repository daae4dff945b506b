namespace Tavoro;

/// <summary>A messenger keyed by names, apart from the bus. Callbacks run at once, and their errors reach the dispatcher.</summary>
public static class EventManager
{
    static readonly Dictionary<string, List<Delegate>> events = [];

    /// <summary>Appends a callback; one that is added twice runs twice.</summary>
    public static void AddEvent(string eventName, Delegate callback)
    {
        if (!events.TryAdd(eventName, [callback])) events[eventName].Add(callback);
    }

    /// <summary>Removes the first equal callback, if there is one.</summary>
    public static void RemoveEvent(string eventName, Delegate callback)
    {
        if (events.TryGetValue(eventName, out var callbacks) && callbacks.Remove(callback) && callbacks.Count == 0)
            events.Remove(eventName);
    }

    public static void RemoveAllEvents() => events.Clear();

    /// <summary>Calls, in their order, the callbacks that the name has at this moment.</summary>
    public static void DispatchEvent(string eventName, params object?[] arguments)
    {
        foreach (var callback in events.GetValueOrDefault(eventName)?.ToArray() ?? []) callback.DynamicInvoke(arguments);
    }
}
