namespace Tavoro.Framework;

/// <summary>The handlers of one event id in the order of subscription; they may come and go during a delivery.</summary>
sealed class HandlerList<T> where T : BaseEventArgs
{
    // A handler removed during a delivery leaves a gap, so that the positions of the others hold.
    readonly List<EventHandler<T>?> slots = [];
    int deliveries;

    public int Count { get; private set; }

    public static void Call(EventHandler<T> handler, object? sender, T e)
    {
        try { handler(sender, e); }
        catch (Exception exception) { Log.Caught(exception, $"{handler.Method.DeclaringType?.Name}.{handler.Method.Name} (event {e.Id})"); }
    }

    public bool Contains(EventHandler<T> handler) => slots.Contains(handler);

    public void Add(EventHandler<T> handler)
    {
        slots.Add(handler);
        Count++;
    }

    public bool Remove(EventHandler<T> handler)
    {
        var index = slots.IndexOf(handler);
        if (index < 0) return false;
        slots[index] = null;
        Count--;
        CloseGaps();
        return true;
    }

    /// <summary>Calls each handler. One added meanwhile hears this event too, unless the last one added it.</summary>
    public void Deliver(object? sender, T e)
    {
        deliveries++;
        for (var index = Next(0); index >= 0; index = Next(index + 1))
        {
            var isLast = Next(index + 1) < 0;
            Call(slots[index]!, sender, e);
            if (isLast) break;
        }
        deliveries--;
        CloseGaps();
    }

    int Next(int from) => slots.FindIndex(from, static handler => handler != null);

    void CloseGaps()
    {
        if (deliveries == 0 && slots.Count > Count) slots.RemoveAll(static handler => handler is null);
    }
}
