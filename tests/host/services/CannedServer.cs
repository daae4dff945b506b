/*
 * Gives every connection the same prepared answer and then closes it. The constructor binds the
 * listener and starts the Serve loop in the background, so Address can be used as soon as the
 * object exists. Serve handles one connection at a time and hands what it received to the test's
 * thread through the Requests queue.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tavoro.Tests;

/// <summary>Answers every HTTP request on loopback with the same Latin-1 text, and keeps the requests as they came.</summary>
sealed class CannedServer : IDisposable
{
    const string LengthHeader = "Content-Length: ";

    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <param name="claimedLength">A body length to announce instead of the true one.</param>
    public CannedServer(string body, int status = 200, int? claimedLength = null)
    {
        listener.Start();
        // The body goes out as Latin-1, one byte for each character, so body.Length is also its
        // length in bytes.
        var head = $"HTTP/1.1 {status} Canned\r\nConnection: close\r\n{LengthHeader}{claimedLength ?? body.Length}";
        _ = Task.Run(() => Serve($"{head}\r\n\r\n{body}"));
    }

    public string Address => $"http://{listener.LocalEndpoint}/";

    public ConcurrentQueue<(string[] Head, string Body)> Requests { get; } = [];

    public void Dispose() => listener.Dispose();

    async Task Serve(string answer)
    {
        while (true)
        {
            using var client = await listener.AcceptTcpClientAsync();
            var reader = new StreamReader(client.GetStream(), Encoding.Latin1);
            List<string> head = [];
            while (await reader.ReadLineAsync() is { Length: > 0 } line) head.Add(line);

            var length = head.Find(line => line.StartsWith(LengthHeader, StringComparison.Ordinal))?[LengthHeader.Length..];
            var body = new char[int.Parse(length ?? "0")];
            if (body.Length > 0) await reader.ReadBlockAsync(body);
            // The request is stored before the answer goes out, so a caller that holds its reply
            // will find it here.
            Requests.Enqueue(([.. head], new string(body)));
            await client.GetStream().WriteAsync(Encoding.Latin1.GetBytes(answer));
        }
    }
}
