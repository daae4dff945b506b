using System.Text;

namespace Tavoro;

/// <summary>The form in which every HTTP command travels, the host's and the game logic's alike.</summary>
public static class HttpForm
{
    const string AcceptEncoding = HostConstant.NetKey.AcceptEncoding;
    const string AcceptEncodingValue = "libTavoroZip";

    /// <summary>Where a command is posted, below a base address that ends with "/".</summary>
    public static string Address(string baseAddress, string command) => $"{baseAddress}{command}.action";

    /// <summary>The body that carries an envelope, before its percent-encoding.</summary>
    public static byte[] Body(string envelope) =>
        Encoding.UTF8.GetBytes($"{HostConstant.NetKey.RequestMsg}={StringUtils.CompressString(envelope)}");

    /// <summary>The user data of a command, which also asks for the header that announces the encoding.</summary>
    public static string UserData(string command, int index) => FieldJson.Write(new Dictionary<string, string>
    {
        [NetData.CommandKey] = command,
        [NetData.TimestampKey] = $"{index}",
        [AcceptEncoding] = AcceptEncodingValue,
    });

    /// <summary>The decoded text of a reply body; null, with a line in the log, when the body is no message.</summary>
    public static string? Decode(byte[] body)
    {
        try { return StringUtils.DecompressString(Encoding.UTF8.GetString(body)); }
        catch (Exception exception) when (exception is FormatException or InvalidDataException)
        {
            GMDebug.Error($"A reply of {body.Length} bytes cannot be decoded: {exception.Message}");
            return null;
        }
    }

    internal static WebRequest Request(string address, byte[]? body, object? userData) => new(address)
    {
        Body = body is null or [] ? null : FormEncoding.Encode(body),
        Header = $"{userData}".Contains(AcceptEncoding) ? (AcceptEncoding, AcceptEncodingValue) : null,
        UserData = userData,
    };
}
