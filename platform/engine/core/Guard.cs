namespace Tavoro.Engine;

/// <summary>Calls into game code. An exception is logged with its stack, and the caller goes on.</summary>
public static class Guard
{
    /// <summary>Calls every handler of <paramref name="handlers"/>, each guarded on its own.</summary>
    public static void Call(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try { handler(); }
            catch (Exception exception) { Report(exception, handler); }
        }
    }

    /// <inheritdoc cref="Call(Action)"/>
    public static void Call<T>(Action<T>? handlers, T argument)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try { handler(argument); }
            catch (Exception exception) { Report(exception, handler); }
        }
    }

    /// <inheritdoc cref="Call(Action)"/>
    public static void Call<T1, T2>(Action<T1, T2>? handlers, T1 first, T2 second)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try { handler(first, second); }
            catch (Exception exception) { Report(exception, handler); }
        }
    }

    static void Report(Exception exception, Delegate handler) =>
        Log.Caught(exception, $"{handler.Method.DeclaringType?.Name}.{handler.Method.Name}");
}
