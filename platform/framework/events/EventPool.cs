using System.Collections.Concurrent;

namespace Tavoro.Framework;

/// <summary>Delivers events by id, at once or from a queue. Only <see cref="Fire"/> may be called from another thread.</summary>
public class EventPool<T>(EventPoolMode mode) where T : BaseEventArgs
{
    readonly Dictionary<int, HandlerList<T>> handlers = [];
    readonly ConcurrentQueue<(object? Sender, T Event)> queue = new();
    EventHandler<T>? defaultHandler;

    /// <summary>How many ids have ever had a handler.</summary>
    public int EventHandlerCount => handlers.Count;

    /// <summary>How many events wait in the queue.</summary>
    public int EventCount => queue.Count;

    /// <summary>How many handlers are subscribed to <paramref name="id"/>.</summary>
    public int Count(int id) => handlers.GetValueOrDefault(id)?.Count ?? 0;

    /// <summary>Whether the same method of the same object is subscribed to <paramref name="id"/>.</summary>
    public bool Check(int id, EventHandler<T> handler)
    {
        Require(handler);
        return handlers.TryGetValue(id, out var list) && list.Contains(handler);
    }

    public void Subscribe(int id, EventHandler<T> handler)
    {
        if (Check(id, handler) && Allows(EventPoolMode.AllowMultiHandler) && !Allows(EventPoolMode.AllowDuplicateHandler))
            throw new FrameworkException($"Event '{id}' not allow duplicate handler.");
        if (Count(id) > 0 && !Allows(EventPoolMode.AllowMultiHandler))
            throw new FrameworkException($"Event '{id}' not allow multi handler.");

        if (!handlers.TryGetValue(id, out var list)) handlers[id] = list = new HandlerList<T>();
        list.Add(handler);
    }

    public void Unsubscribe(int id, EventHandler<T> handler)
    {
        Require(handler);
        if (!handlers.TryGetValue(id, out var list)) throw new FrameworkException($"Event '{id}' not exists any handler.");
        if (!list.Remove(handler)) throw new FrameworkException($"Event '{id}' not exists specified handler.");
    }

    /// <summary>Sets or clears the handler of events that nobody subscribed to.</summary>
    public void SetDefaultHandler(EventHandler<T>? handler) => defaultHandler = handler;

    /// <summary>Queues an event for the next <see cref="Update"/>.</summary>
    public void Fire(object? sender, T e) => queue.Enqueue((sender, e));

    /// <summary>Delivers an event before returning, ahead of the queue. A failing handler is logged and the others still run.</summary>
    public void FireNow(object? sender, T e)
    {
        var id = e.Id;
        var heard = TryDeliver(id, sender, e);
        ReferencePool.Release(e);
        if (!heard && !Allows(EventPoolMode.AllowNoHandler)) throw new FrameworkException($"Event '{id}' not allow no handler.");
    }

    /// <summary>Delivers the queued events in order, also those that their handlers queue.</summary>
    public void Update(float elapseSeconds, float realElapseSeconds)
    {
        while (queue.TryDequeue(out var queued)) FireNow(queued.Sender, queued.Event);
    }

    /// <summary>Delivers the queued events of one id before returning; the others keep their order.</summary>
    public void DeliverQueued(int id)
    {
        foreach (var (sender, e) in Withdraw(id)) FireNow(sender, e);
    }

    /// <summary>Drops the queued events of one id; the others keep their order.</summary>
    public void DropQueued(int id)
    {
        foreach (var (_, e) in Withdraw(id)) ReferencePool.Release(e);
    }

    /// <summary>Drops the queued events and forgets every handler.</summary>
    public void Shutdown()
    {
        queue.Clear();
        handlers.Clear();
        defaultHandler = null;
    }

    List<(object? Sender, T Event)> Withdraw(int id)
    {
        List<(object?, T)> withdrawn = [];
        for (var left = queue.Count; left > 0 && queue.TryDequeue(out var queued); left--)
        {
            if (queued.Event.Id == id) withdrawn.Add(queued);
            else queue.Enqueue(queued);
        }
        return withdrawn;
    }

    bool TryDeliver(int id, object? sender, T e)
    {
        if (handlers.TryGetValue(id, out var list) && list.Count > 0)
        {
            list.Deliver(sender, e);
            return true;
        }
        if (defaultHandler is null) return false;
        HandlerList<T>.Call(defaultHandler, sender, e);
        return true;
    }

    bool Allows(EventPoolMode tolerance) => (mode & tolerance) != 0;

    static void Require(EventHandler<T>? handler)
    {
        if (handler is null) throw new FrameworkException("Event handler is invalid.");
    }
}
