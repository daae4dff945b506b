using System.Text.Json;

namespace Tavoro;

/// <summary>A decoded reply or push: its command, the index of the request that it answers ("" for a push), and its data as JSON.</summary>
public readonly record struct ReplyFrame(string Command, string Timestamp, string Data)
{
    /// <summary>The made-up reply to a request that got none.</summary>
    public static ReplyFrame Failure(string command, string timestamp) =>
        new(command, timestamp, $"{{\"{NetData.ErrorKey}\":{NetValue.RequestFailed}}}");

    /// <summary>Reads a frame, with or without its wrapper. False for anything that lacks a command or data.</summary>
    public static bool TryParse(string json, out ReplyFrame frame)
    {
        frame = default;
        try
        {
            using var document = JsonDocument.Parse(json);
            var envelope = Member(document.RootElement, HostConstant.NetKey.ResponseMsg) ?? document.RootElement;
            var command = Member(envelope, NetData.CommandKey) ?? Member(envelope, HostConstant.NetKey.ActionName2);
            if (command is null || Member(envelope, NetData.NetDataKey) is not { } data) return false;

            frame = new($"{command}", Member(envelope, NetData.TimestampKey)?.ToString() ?? "", data.GetRawText());
            return true;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            // The second comes from a name that holds half a surrogate pair.
            return false;
        }
    }

    /// <summary>The frame as JSON, in its wrapper.</summary>
    public override string ToString() =>
        $"{{\"{HostConstant.NetKey.ResponseMsg}\":{{\"{NetData.CommandKey}\":{FieldJson.Write(Command)},"
        + $"\"{NetData.TimestampKey}\":{FieldJson.Write(Timestamp)},\"{NetData.NetDataKey}\":{Data} }} }}";

    static JsonElement? Member(JsonElement owner, string key) =>
        owner.ValueKind == JsonValueKind.Object && owner.TryGetProperty(key, out var member) ? member : null;
}
