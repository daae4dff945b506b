/*
 * Routes each request to the port by path and method: a socket upgrade, a posted command or crash
 * report, a release file, or else a 404. Commands from both ways go through realm.Run, which hands
 * them a World. Those from the socket are answered over its Connection for as long as the link
 * lives, while a posted one gets its whole answer in the HTTP response.
 */
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Tavoro.Server;

using Tavoro.Framework;
using Tavoro.Hotfix;

/// <summary>What the one port offers: the socket, commands posted to "{command}.action" in any folder, and the releases.</summary>
sealed class Endpoints(Realm realm, CancellationToken stopping)
{
    public const string TicketParameter = "ticket";

    const string SocketPath = "/game";
    const string FormField = "requestMsg=";
    const string EncodingHeader = "lib-encoding";
    const string CrashReportEncoding = "libTavoroError";
    const int SilenceParam = 3004;

    public Task Handle(HttpContext context)
    {
        var request = context.Request;
        if (request.Path == SocketPath && context.WebSockets.IsWebSocketRequest) return ServeSocket(context);
        if (HttpMethods.IsPost(request.Method) && Path.GetExtension(request.Path.Value) == ".action") return ServePost(context);
        if (HttpMethods.IsGet(request.Method) && realm.Releases.FileAt(request.Path) is { } file)
            return context.Response.SendFileAsync(file, context.RequestAborted);

        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    async Task ServeSocket(HttpContext context)
    {
        var ticketHash = Credentials.Hash($"{context.Request.Query[TicketParameter]}");
        // Checked before the upgrade, because a status code can be sent only while the handshake
        // is unanswered.
        if (realm.Mishaps.IsShutOut(ticketHash))
        {
            context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
            return;
        }

        // Null unless the client asked for receipts; the socket is then accepted without a
        // subprotocol, and Connection sends receipts only for requests that failed.
        var protocol = context.WebSockets.WebSocketRequestedProtocols.FirstOrDefault(asked => asked == WebSocketClient.ReceiptProtocol);
        using var socket = await context.WebSockets.AcceptWebSocketAsync(protocol);
        using var link = new Connection(socket, ticketHash, stopping);
        try
        {
            var longestSilence = TimeSpan.FromSeconds(int.Parse(realm.Tables.Row<GMParamInfo>(SilenceParam).Value));
            await link.Serve(request => realm.Run(world => new Exchange(world, link, request).Run()), longestSilence);
        }
        finally
        {
            // Runs however the link ends, and before link and socket are disposed.
            realm.Forget(link);
        }
    }

    async Task ServePost(HttpContext context)
    {
        // The client percent-encodes the body as a whole, the equals sign too, so it is no form that a form reader could read.
        using var reader = new StreamReader(context.Request.Body);
        // Unescaping leaves a plus sign as it is, which base64 needs; form decoding would make it
        // a space.
        var body = Uri.UnescapeDataString(await reader.ReadToEndAsync(context.RequestAborted));

        if (context.Request.Headers[EncodingHeader] == CrashReportEncoding) context.Response.StatusCode = LogCrashReport(body);
        else if (body.StartsWith(FormField, StringComparison.Ordinal) && Envelope.Decode(body[FormField.Length..]) is { } request)
            await context.Response.WriteAsync(await Answer(request, context.Connection), context.RequestAborted);
        else context.Response.StatusCode = StatusCodes.Status400BadRequest;
    }

    int LogCrashReport(string base64)
    {
        // Base64 turns four characters into at most three bytes, so 8 characters need no more than
        // 6. The buffer is never too small, and a failure means malformed text.
        var report = new byte[base64.Length];
        if (!Convert.TryFromBase64String(base64, report, out var length)) return StatusCodes.Status400BadRequest;

        realm.ClientErrors.Write(Encoding.UTF8.GetString(report, 0, length));
        return StatusCodes.Status200OK;
    }

    async Task<string> Answer(Envelope request, ConnectionInfo connection)
    {
        // May be null. That is refused only in Execute, inside Attempt, so that an unknown command
        // gets an ordinary encoded reply.
        var method = realm.Features.HttpCommand(request.Command);
        var socketUrl = $"ws://{connection.LocalIpAddress}:{connection.LocalPort}{SocketPath}";
        Outcome outcome = default;
        try
        {
            await realm.Run(world => outcome = world.Attempt(request.Command, () => Execute(world)));
        }
        catch (SaveException loss)
        {
            // Replaces even a successful outcome, since a change that was not saved must not be
            // reported as done.
            outcome = Outcome.Lost(loss);
        }
        return Frames.Encode(Frames.Reply(request, outcome));

        object? Execute(World world) =>
            (method ?? throw realm.ClientErrors.RefuseUnknown(request.Command)).Answer(new Caller(world, request, socketUrl), request);
    }
}
