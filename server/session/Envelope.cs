using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A request as it arrived. Who it claims to be from is only ever compared with who is known to send it.</summary>
public sealed record Envelope(
    [property: JsonPropertyName("mCommand")] string Command,
    [property: JsonPropertyName("mTimestamp")] int Index,
    [property: JsonPropertyName("mData")] JsonElement Data,
    [property: JsonPropertyName("mDeviceId")] string DeviceId = "",
    [property: JsonPropertyName("mPlayerId")] string PlayerId = "",
    [property: JsonPropertyName("mAreaId")] int AreaId = 0,
    [property: JsonPropertyName("mVersion")] string Version = "",
    [property: JsonPropertyName("mVersionCode")] int VersionCode = 0,
    [property: JsonPropertyName("mUnHotfixVersionCode")] int CodeVersion = 0)
{
    /// <summary>The most bytes of one message on either channel.</summary>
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
            var envelope = JsonSerializer.Deserialize<Envelope>(Tavoro.StringUtils.DecompressString(message), Strict);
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

    static bool IsCommand(string text) =>
        text.Length is > 0 and <= MaxCommandLength && text.All(c => char.IsAsciiLetterOrDigit(c) || c == '_');
}
