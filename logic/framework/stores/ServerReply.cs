namespace Tavoro.Hotfix;

/// <summary>A reply or a push of the server: the user data of <see cref="EventId"/>.</summary>
/// <param name="Command">One of <see cref="Constant.SocketKey"/>.</param>
/// <param name="Data">The JSON text of the frame's data.</param>
/// <param name="Error">The data's error code; 0 when it has none.</param>
/// <param name="Index">The index of the request that it answers; 0 for a push.</param>
public sealed record ServerReply(string Command, string Data, int Error = 0, int Index = 0)
{
    /// <summary>The event that carries every server message to the stores, keyed by its command.</summary>
    public const int EventId = Constant.Notification.SocketConnect;

    /// <summary>The payload of the request that it answers, where that was kept until its answer.</summary>
    public object? Request { get; init; }

    /// <summary>Reads the data as a new record.</summary>
    public T Read<T>() => Tool.DeSerialize<T>(Data) ?? throw new InvalidDataException($"Message {Command} holds no {typeof(T).Name}.");
}
