namespace Tavoro.Framework;

/// <summary>Why a link failed, with the HTTP answer to its opening handshake when that was a refusal.</summary>
public sealed record SocketFailure(string Message, int? StatusCode = null, string? StatusMessage = null);

/// <summary>A WebSocket for text that can be opened again and again. Used on the main thread, where its events come too.</summary>
public sealed class WebSocketClient(string address) : IDisposable
{
    /// <summary>
    /// A server that agrees to this sub-protocol follows all that one message has caused with an empty binary frame.
    /// That is how a simulated clock knows how long to stand still, whether the message has no answer or several.
    /// </summary>
    public const string ReceiptProtocol = "tavoro.receipts";

    SocketLink? link;

    public event Action? Opened;

    public event Action<string>? MessageReceived;

    /// <summary>Raised when an opening fails or the link breaks; <see cref="Closed"/> follows.</summary>
    public event Action<SocketFailure>? Failed;

    /// <summary>Raised at the end of every opening, with the close code and its text.</summary>
    public event Action<ushort, string>? Closed;

    public bool IsOpen => link?.State == LinkState.Open;

    public bool IsOpening => link?.State == LinkState.Opening;

    /// <summary>Starts to connect on a fresh socket, unless one is open or opening.</summary>
    public void Open()
    {
        if (link?.State is LinkState.Opening or LinkState.Open) return;

        link = new SocketLink(address, this);
    }

    /// <summary>Queues a text frame behind the earlier ones. Without an open link it is dropped.</summary>
    public void Send(string text) => link?.Send(text);

    /// <summary>Ends the link, after what has been queued.</summary>
    public void Close() => link?.Close();

    /// <summary>Closes and waits a moment at most until the server has read everything: for the end of the program.</summary>
    public void Drain() => link?.Drain();

    /// <summary>Closes; no event comes any more.</summary>
    public void Dispose()
    {
        link?.Close();
        link = null;
    }

    internal void OnOpened(SocketLink source)
    {
        if (source == link) Guard.Call(Opened);
    }

    internal void OnMessage(SocketLink source, string text)
    {
        if (source == link) Guard.Call(MessageReceived, text);
    }

    internal void OnEnded(SocketLink source, SocketFailure? failure, ushort code, string reason)
    {
        if (source == link && failure is not null) Guard.Call(Failed, failure);
        if (source == link) Guard.Call(Closed, code, reason);
    }
}
