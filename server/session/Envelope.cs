using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A request as it arrived. Who it claims to be from is only ever compared with who is known to send it.</summary>
public sealed record Envelope(
    [property: JsonPropertyName(HotfixNetData.CommandKey)] string Command,
    [property: JsonPropertyName(HotfixNetData.TimestampKey)] int Index,
    [property: JsonPropertyName(HotfixNetData.NetDataKey)] JsonElement Data,
    [property: JsonPropertyName(HotfixNetData.DeviceIdKey)] string DeviceId = "",
    [property: JsonPropertyName(HotfixNetData.PlayerIdKey)] string PlayerId = "",
    [property: JsonPropertyName("mAreaId")] int AreaId = 0,
    [property: JsonPropertyName(HotfixNetData.VersionKey)] string Version = "",
    [property: JsonPropertyName(HotfixNetData.VersionCodeKey)] int VersionCode = 0,
    [property: JsonPropertyName(HotfixNetData.UnHotfixVersionCodeKey)] int CodeVersion = 0,
    [property: JsonPropertyName(HotfixNetData.ChannelIdKey)] string Channel = "")
{
    /// <summary>The most bytes of one message on either channel, as it arrives and as it inflates.</summary>
    internal const int MaxLength = 1 << 20;

    const int MaxCommandLength = 64;

    static readonly JsonSerializerOptions Strict = new()
    {
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>The request inside a message; null for garbage.</summary>
    internal static Envelope? Decode(string message)
    {
        try
        {
            var envelope = JsonSerializer.Deserialize<Envelope>(Tavoro.StringUtils.DecompressString(message, MaxLength), Strict);
            return envelope is not null && IsCommand(envelope.Command) ? envelope : null;
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException or JsonException)
        {
            return null;
        }
    }

    /// <summary>The payload as a record; one of another shape is refused.</summary>
    internal object Payload(Type type)
    {
        try
        {
            return Data.Deserialize(type, RecordJson.Options) ?? throw new Refusal(ErrorCode.BadArgument);
        }
        catch (JsonException)
        {
            throw new Refusal(ErrorCode.BadArgument);
        }
    }

    /// <summary>A whole number among the payload's members; 0 where there is none, whatever else stands there.</summary>
    internal int Number(string member)
    {
        try
        {
            return Data.TryGetProperty(member, out var value) && value.TryGetInt32(out var number) ? number : 0;
        }
        catch (InvalidOperationException)
        {
            // No object, no number, or a name with half a character.
            return 0;
        }
    }

    static bool IsCommand(string text) =>
        text.Length is > 0 and <= MaxCommandLength && text.All(c => char.IsAsciiLetterOrDigit(c) || c == '_');
}
