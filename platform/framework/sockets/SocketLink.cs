using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Tavoro.Framework;

enum LinkState { Opening, Open, Closing, Closed }

/// <summary>One opening of a <see cref="WebSocketClient"/>. Its state belongs to the main thread, its socket to the thread pool.</summary>
[SuppressMessage("Design", "CA1001", Justification = "The socket is released by the link's own run, whenever that ends.")]
sealed class SocketLink
{
    const ushort AbnormalClosure = 1006;
    const int ReadSize = 4096;
    const int MaxMessageLength = 32 << 20;

    static readonly TimeSpan OpeningTimeout = TimeSpan.FromSeconds(5);
    static readonly TimeSpan ClosingTimeout = TimeSpan.FromSeconds(1);

    // A peer that has vanished without a word is noticed after two of these.
    static readonly TimeSpan KeepAlive = TimeSpan.FromSeconds(15);

    readonly WebSocketClient client;
    readonly ClientWebSocket socket = new();
    readonly CancellationTokenSource abort = new();
    readonly Channel<string> outbox = Channel.CreateUnbounded<string>();
    readonly Task running;
    IDisposable? hold;
    bool getsReceipts;
    int awaitedReceipts;

    public SocketLink(string address, WebSocketClient client)
    {
        this.client = client;
        Enter(LinkState.Opening);
        running = Task.Run(() => Run(address));
    }

    public LinkState State { get; private set; }

    public void Send(string text)
    {
        if (State != LinkState.Open) return;

        outbox.Writer.TryWrite(text);
        if (getsReceipts) Await(receipts: 1);
    }

    public void Close()
    {
        if (State is LinkState.Closing or LinkState.Closed) return;

        abort.CancelAfter(State == LinkState.Opening ? TimeSpan.Zero : ClosingTimeout);
        outbox.Writer.TryComplete();
        Enter(LinkState.Closing);
    }

    public void Drain()
    {
        Close();
        running.Wait(ClosingTimeout);
    }

    void Enter(LinkState state)
    {
        State = state;
        Await(receipts: 0);
    }

    void Await(int receipts)
    {
        awaitedReceipts += receipts;
        if (State is LinkState.Opening or LinkState.Closing || (State == LinkState.Open && awaitedReceipts > 0))
        {
            hold ??= Stage.Hold("the socket");
            return;
        }

        hold?.Dispose();
        hold = null;
    }

    void OnOpened(bool withReceipts)
    {
        if (State != LinkState.Opening) return;

        getsReceipts = withReceipts;
        Enter(LinkState.Open);
        client.OnOpened(this);
    }

    void OnEnded(SocketFailure? failure, ushort code, string reason)
    {
        var wasAskedFor = State == LinkState.Closing;
        Enter(LinkState.Closed);
        abort.Dispose();
        client.OnEnded(this, wasAskedFor ? null : failure, code, reason);
    }

    async Task Run(string address)
    {
        SocketFailure? failure = null;
        try
        {
            await Connect(new Uri(address));
            var withReceipts = socket.SubProtocol == WebSocketClient.ReceiptProtocol;
            Stage.Post(() => OnOpened(withReceipts));
            await Task.WhenAll(SendAll(), ReceiveAll());
        }
        catch (Exception exception)
        {
            failure = socket.HttpStatusCode is 0 or HttpStatusCode.SwitchingProtocols
                ? new(exception.Message)
                : new(exception.Message, (int)socket.HttpStatusCode, $"{socket.HttpStatusCode}");
        }

        var (code, reason) = ((ushort?)socket.CloseStatus ?? AbnormalClosure, socket.CloseStatusDescription ?? failure?.Message ?? "");
        if (code != AbnormalClosure) failure = null;
        socket.Dispose();
        Stage.Post(() => OnEnded(failure, code, reason));
    }

    async Task Connect(Uri address)
    {
        socket.Options.AddSubProtocol(WebSocketClient.ReceiptProtocol);
        socket.Options.CollectHttpResponseDetails = true;
        socket.Options.KeepAliveInterval = socket.Options.KeepAliveTimeout = KeepAlive;
        if (address.IsLoopback) socket.Options.Proxy = null;

        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(abort.Token);
        timeout.CancelAfter(OpeningTimeout);
        await socket.ConnectAsync(address, timeout.Token);
    }

    async Task SendAll()
    {
        await foreach (var text in outbox.Reader.ReadAllAsync(abort.Token))
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, abort.Token);
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, abort.Token);
    }

    async Task ReceiveAll()
    {
        try
        {
            var message = new ArrayBufferWriter<byte>(ReadSize);
            while (true)
            {
                var part = await socket.ReceiveAsync(message.GetMemory(ReadSize), abort.Token);
                if (part.MessageType == WebSocketMessageType.Close) return;

                message.Advance(part.Count);
                if (message.WrittenCount > MaxMessageLength) throw new InvalidDataException("The server's message is too long.");
                if (!part.EndOfMessage) continue;

                var text = part.MessageType == WebSocketMessageType.Text ? Encoding.UTF8.GetString(message.WrittenSpan) : null;
                Stage.Post(text is null ? () => Await(receipts: -1) : () => client.OnMessage(this, text));
                message.ResetWrittenCount();
            }
        }
        finally
        {
            outbox.Writer.TryComplete();
        }
    }
}
