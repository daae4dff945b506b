/*
 * Turns requests into background HTTP exchanges whose outcome comes back as a callback. The two
 * Add methods differ in the exchange they give to Start, which numbers it, passes it through Wire
 * and runs it on the thread pool. Attempt turns its result or exception into bytes or an error
 * text, and Deliver posts that back through Stage and Wire. Requests share two lazily made clients
 * and the shutdown token, which both cancels exchanges and silences callbacks.
 */
using System.Net.Mime;

namespace Tavoro.Framework;

/// <summary>
/// Runs HTTP requests off the main thread. Each ends in exactly one call of its callback, on the main thread, unless the
/// component is disposed first. A simulated clock stands still while a request is under way.
/// </summary>
public sealed class WebRequestComponent : IDisposable
{
    /// <summary>
    /// Caps only replies that are buffered whole, at 64 MiB; a download is read as a stream and
    /// obeys MostBytes instead.
    /// </summary>
    const int MaxReplyBytes = 64 << 20;
    const int DownloadChunkBytes = 64 << 10;

    // A proxy that the system names cannot reach this machine's own server.
    readonly Lazy<HttpClient> direct = new(() => CreateClient(useProxy: false));
    readonly Lazy<HttpClient> proxied = new(() => CreateClient(useProxy: true));
    readonly CancellationTokenSource shutdown = new();
    int lastSerialId;

    /// <summary>Seconds of wall-clock time after which a request fails, or a download that receives nothing.</summary>
    public float Timeout { get; set; } = 10;

    /// <summary>Starts a request and returns its serial id.</summary>
    public int AddWebRequest(WebRequest request, Action<WebReply> onDone) => Start(request, onDone, async deadline =>
    {
        using var response = await Send(request, HttpCompletionOption.ResponseContentRead, deadline.Token);
        return await response.Content.ReadAsByteArrayAsync(deadline.Token);
    });

    /// <summary>Fetches into a file, which appears only when it is whole. Progress begins with 0 bytes. Returns the serial id.</summary>
    public int AddDownload(WebRequest request, string path, Action<DownloadProgress>? onProgress, Action<WebReply> onDone) =>
        Start(request, onDone, async deadline =>
        {
            using var response = await Send(request, HttpCompletionOption.ResponseHeadersRead, deadline.Token);
            // The random part keeps two downloads to one path from writing into the same draft.
            var draft = $"{path}.{Guid.NewGuid():N}.part";
            try
            {
                await Save(response.Content, draft, request.MostBytes, onProgress, deadline);
                File.Move(draft, path, overwrite: true);
            }
            finally
            {
                // After a successful move there is nothing left to delete, which File.Delete
                // accepts; after a failure this removes the partial file.
                File.Delete(draft);
            }
            return [];
        });

    /// <summary>Abandons the requests under way.</summary>
    public void Dispose()
    {
        shutdown.Cancel();
        if (direct.IsValueCreated) direct.Value.Dispose();
        if (proxied.IsValueCreated) proxied.Value.Dispose();
    }

    static HttpClient CreateClient(bool useProxy) => new(new SocketsHttpHandler { UseProxy = useProxy, UseCookies = false })
    {
        // Attempt sets the deadline instead; the client's default limit of 100 seconds would cut
        // short a longer Timeout.
        Timeout = System.Threading.Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = MaxReplyBytes,
    };

    int Start(WebRequest request, Action<WebReply> onDone, Func<CancellationTokenSource, Task<byte[]>> exchange)
    {
        // Not interlocked, so requests must be added from one thread. The first id is 1.
        var serialId = ++lastSerialId;
        Wire.ToServer(() =>
        {
            // Taken before the task is queued and released after the reply is posted, which leaves
            // no gap on either side.
            var hold = Stage.Hold(request.Address);
            _ = Task.Run(async () =>
            {
                using (hold)
                {
                    var (bytes, error) = await Attempt(exchange);
                    Deliver(onDone, new WebReply(serialId, bytes, error, request.UserData));
                }
            });
        });
        return serialId;
    }

    async Task<(byte[] Bytes, string? Error)> Attempt(Func<CancellationTokenSource, Task<byte[]>> exchange)
    {
        using var deadline = CancellationTokenSource.CreateLinkedTokenSource(shutdown.Token);
        // The linked source is cancelled by Dispose as well as by time. Both come out as
        // "Timeout", but after Dispose the callback no longer runs.
        deadline.CancelAfter(TimeSpan.FromSeconds(Timeout));
        try { return (await exchange(deadline), null); }
        catch (OperationCanceledException) { return ([], "Timeout"); }
        catch (Exception exception) { return ([], exception.Message); }
    }

    async Task<HttpResponseMessage> Send(WebRequest request, HttpCompletionOption completion, CancellationToken cancellation)
    {
        var address = new Uri(request.Address);
        using var message = new HttpRequestMessage(request.Body is null ? HttpMethod.Get : HttpMethod.Post, address);
        if (request.Header is var (name, value)) message.Headers.Add(name, value);
        if (request.Body is { } body)
            message.Content = new ByteArrayContent(body) { Headers = { ContentType = new(MediaTypeNames.Application.FormUrlEncoded) } };

        var response = await (address.IsLoopback ? direct : proxied).Value.SendAsync(message, completion, cancellation);
        if (response.IsSuccessStatusCode) return response;

        using (response) throw new HttpRequestException($"HTTP {(int)response.StatusCode} {response.ReasonPhrase}");
    }

    async Task Save(
        HttpContent content, string path, long mostBytes, Action<DownloadProgress>? onProgress, CancellationTokenSource deadline)
    {
        await using var source = await content.ReadAsStreamAsync(deadline.Token);
        await using var file = File.Create(path);
        var chunk = new byte[DownloadChunkBytes];
        int length;
        do
        {
            Deliver(onProgress, new DownloadProgress(file.Position, content.Headers.ContentLength ?? 0));
            // Starts the wait afresh for each chunk: with 10 seconds, a slow download may last for
            // minutes, but no single read may take longer than 10.
            deadline.CancelAfter(TimeSpan.FromSeconds(Timeout));
            length = await source.ReadAsync(chunk, deadline.Token);
            // With a limit of 100 and 90 bytes written, a read of 10 passes, and one of 11 throws
            // before it reaches the file.
            if (length > mostBytes - file.Position) throw new InvalidDataException($"The answer is longer than {mostBytes} bytes");
            await file.WriteAsync(chunk.AsMemory(0, length), deadline.Token);
        }
        while (length > 0);
    }

    void Deliver<T>(Action<T>? callback, T news) => Stage.Post(() => Wire.FromServer(() =>
    {
        // Asked when the callback is due rather than when it is posted, so a reply still queued at
        // Dispose is dropped too.
        if (!shutdown.IsCancellationRequested) Guard.Call(callback, news);
    }));
}
