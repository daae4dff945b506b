using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Tavoro.Server;

/// <summary>The role that a connection plays, and how its envelopes must name it.</summary>
sealed record Binding(long RoleId, string PlayerId, int AreaId);

/// <summary>One client's socket. Frames leave in the order in which they were sent, each only after its change is saved.</summary>
sealed class Connection(WebSocket socket, string ticketHash, CancellationToken stopping) : IDisposable
{
    const int ReadSize = 4096;

    // A client this far ahead of its answers waits for the disk; one that lets ever more pile up is not reading.
    const int BusyBacklog = 256;
    const int MaxBacklog = 8192;
    const long MaxBacklogLength = 32 << 20;

    static readonly TimeSpan Grace = TimeSpan.FromSeconds(1);

    readonly CancellationTokenSource ended = CancellationTokenSource.CreateLinkedTokenSource(stopping);
    readonly Channel<(Frame? Frame, Task Saved)> outbox = Channel.CreateBounded<(Frame?, Task)>(MaxBacklog);
    readonly ArrayBufferWriter<byte> message = new(ReadSize);

    /// <summary>The characters of the frames that wait in the outbox.</summary>
    long backlogLength;

    /// <summary>Names the login whose address was used to connect.</summary>
    public string TicketHash => ticketHash;

    public Binding? Binding { get; set; }

    /// <summary>When it was last asked whether its player may still play.</summary>
    public long LastReview { get; set; }

    /// <summary>When its client was last heard.</summary>
    public long HeardAt { get; set; }

    public bool IsDismissed { get; private set; }

    bool IsTooLong => message.WrittenCount > Envelope.MaxLength;

    /// <summary>Hands each request to <paramref name="handle"/> until the link ends or stays silent for too long.</summary>
    public async Task Serve(Func<Envelope, Task> handle, TimeSpan longestSilence)
    {
        var sending = UntilBroken(SendAll());
        await UntilBroken(ReceiveAll(handle, longestSilence));

        outbox.Writer.Complete();
        ended.CancelAfter(Grace);
        await sending;

        var status = IsTooLong ? WebSocketCloseStatus.MessageTooBig : WebSocketCloseStatus.NormalClosure;
        if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
            await UntilBroken(socket.CloseAsync(status, null, ended.Token));
    }

    /// <summary>Queues a frame; none stands for a receipt.</summary>
    public void Send(Frame? frame, Task after)
    {
        var length = Interlocked.Add(ref backlogLength, LengthOf(frame));
        if (length > MaxBacklogLength || !outbox.Writer.TryWrite((frame, after))) ended.CancelAfter(TimeSpan.Zero);
    }

    public void Dismiss()
    {
        if (IsDismissed) return;

        IsDismissed = true;
        ended.CancelAfter(Grace);
    }

    /// <summary>Breaks the link at once, as a failing network does.</summary>
    public void Cut() => socket.Abort();

    public void Dispose() => ended.Dispose();

    static int LengthOf(Frame? frame) => frame?.Json.Length ?? 0;

    async Task ReceiveAll(Func<Envelope, Task> handle, TimeSpan longestSilence)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(ended.Token);
        silence.CancelAfter(longestSilence);
        while (await Receive(silence.Token) is { } text)
        {
            silence.CancelAfter(longestSilence);
            var saved = Envelope.Decode(text) is { } request ? handle(request) : Task.CompletedTask;
            if (saved.IsFaulted || socket.SubProtocol == Framework.WebSocketClient.ReceiptProtocol) Send(null, after: saved);
            if (outbox.Reader.Count > BusyBacklog) await saved;
        }
    }

    async Task<string?> Receive(CancellationToken token)
    {
        message.ResetWrittenCount();
        while (true)
        {
            var part = await socket.ReceiveAsync(message.GetMemory(ReadSize), token);
            message.Advance(part.Count);
            if (part.MessageType == WebSocketMessageType.Close || IsTooLong) return null;
            if (part.EndOfMessage) return Encoding.UTF8.GetString(message.WrittenSpan);
        }
    }

    async Task SendAll()
    {
        var hasToldLoss = false;
        await foreach (var (frame, saved) in outbox.Reader.ReadAllAsync(ended.Token))
        {
            try
            {
                await saved;
                await Transmit(frame);
                Interlocked.Add(ref backlogLength, -LengthOf(frame));
            }
            catch (SaveException loss)
            {
                // Others may have had the server recover, and dismiss this link, before it comes to this.
                if (!hasToldLoss) await Transmit(Frames.Loss(loss));
                hasToldLoss = true;
                Dismiss();
            }
        }
    }

    async Task Transmit(Frame? frame)
    {
        var type = frame is null ? WebSocketMessageType.Binary : WebSocketMessageType.Text;
        await socket.SendAsync(frame?.Bytes ?? [], type, endOfMessage: true, ended.Token);
    }

    // When one direction fails, the other ends too.
    async Task UntilBroken(Task work)
    {
        try
        {
            await work;
        }
        catch (Exception exception)
        {
            if (exception is not (OperationCanceledException or WebSocketException or IOException or ObjectDisposedException))
                Log.Caught(exception, "a connection of the server");
            await ended.CancelAsync();
        }
    }
}
