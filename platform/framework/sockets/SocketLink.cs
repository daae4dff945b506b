/*
 * Runs one WebSocket connection from handshake to end and reports to its client. The constructor
 * has Run started on the thread pool; Run connects, then lets SendAll and ReceiveAll work side by
 * side until both finish. What they learn goes back through Stage.Post to OnConnected, Await and
 * OnEnded, and Wire.FromServer carries the news on to the client. A count of unfinished work keeps
 * a Stage hold while anything is outstanding.
 */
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
    Task running = Task.CompletedTask;
    IDisposable? hold;
    bool getsReceipts, isOver;

    /// <summary>What the socket has yet to finish: its opening, its closing, and each message until its receipt.</summary>
    int underWay;

    public SocketLink(string address, WebSocketClient client)
    {
        this.client = client;
        Wire.ToServer(() =>
        {
            Await(1);
            running = Task.Run(() => Run(address));
        });
    }

    public LinkState State { get; private set; }

    public void Send(string text)
    {
        if (State != LinkState.Open) return;

        Wire.ToServer(() =>
        {
            outbox.Writer.TryWrite(text);
            // Only a receipt takes this one off again, so without the sub-protocol a counted
            // message would keep the hold until the link ends.
            if (getsReceipts) Await(1);
        });
    }

    public void Close()
    {
        if (State is LinkState.Closing or LinkState.Closed) return;

        // A link still opening has nothing to flush, so zero patience cancels the connect at once;
        // an open one gets a second to finish its queue.
        var patience = State == LinkState.Opening ? TimeSpan.Zero : ClosingTimeout;
        State = LinkState.Closing;
        Wire.ToServer(() =>
        {
            // OnEnded has disposed of abort by then, and CancelAfter would throw.
            if (isOver) return;

            abort.CancelAfter(patience);
            outbox.Writer.TryComplete();
            // No receipt answers the closing; OnEnded clears this count.
            Await(1);
        });
    }

    public void Drain()
    {
        Close();
        running.Wait(ClosingTimeout);
    }

    /// <summary>
    /// Takes one hold when the count rises above zero and releases it when the count is back. With
    /// receipts, an opening and then two messages go 1, 0, 1, 2, 1, 0. Once isOver is set, the
    /// count stays zero whatever arrives late.
    /// </summary>
    void Await(int more)
    {
        underWay = isOver ? 0 : underWay + more;
        if (underWay > 0)
        {
            hold ??= Stage.Hold("the socket");
            return;
        }

        hold?.Dispose();
        hold = null;
    }

    void OnConnected(bool withReceipts)
    {
        getsReceipts = withReceipts;
        Await(-1);
        Wire.FromServer(() =>
        {
            if (State != LinkState.Opening) return;

            State = LinkState.Open;
            client.OnOpened(this);
        });
    }

    void OnEnded(SocketFailure? failure, ushort code, string reason)
    {
        isOver = true;
        Await(0);
        abort.Dispose();
        Wire.FromServer(() =>
        {
            // An end that Close asked for is no failure, even if the abort made Run throw; code
            // and reason still go out.
            var wasAskedFor = State == LinkState.Closing;
            State = LinkState.Closed;
            client.OnEnded(this, wasAskedFor ? null : failure, code, reason);
        });
    }

    async Task Run(string address)
    {
        SocketFailure? failure = null;
        try
        {
            await Connect(new Uri(address));
            var withReceipts = socket.SubProtocol == WebSocketClient.ReceiptProtocol;
            Stage.Post(() => OnConnected(withReceipts));
            await Task.WhenAll(SendAll(), ReceiveAll());
        }
        catch (Exception exception)
        {
            // Zero means that no HTTP status came, and SwitchingProtocols that the handshake was
            // accepted. A refusal with 404 gives the number 404 and the text NotFound.
            failure = socket.HttpStatusCode is 0 or HttpStatusCode.SwitchingProtocols
                ? new(exception.Message)
                : new(exception.Message, (int)socket.HttpStatusCode, $"{socket.HttpStatusCode}");
        }

        var (code, reason) = ((ushort?)socket.CloseStatus ?? AbnormalClosure, socket.CloseStatusDescription ?? failure?.Message ?? "");
        // With a close code from the server the link counts as properly ended, whatever was thrown
        // besides.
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
        // Sends the close frame without waiting for the answer, because ReceiveAll is already
        // reading and a socket allows one receive at a time.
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

                // Decoded before the reset below, as the buffer is reused. A binary message counts
                // as a receipt, whatever it holds.
                var text = part.MessageType == WebSocketMessageType.Text ? Encoding.UTF8.GetString(message.WrittenSpan) : null;
                Stage.Post(text is null ? () => Await(-1) : () => Wire.FromServer(() => client.OnMessage(this, text)));
                message.ResetWrittenCount();
            }
        }
        finally
        {
            // Lets SendAll finish when the server closes first or reading fails; otherwise it
            // would wait on an empty queue and Run would not end.
            outbox.Writer.TryComplete();
        }
    }
}
