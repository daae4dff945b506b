using System.Text.Json;

namespace Tavoro;

/// <summary>Judges the error code of a reply to the host, which has no tips to show.</summary>
public sealed class ErrorCodeDao : ServiceInstance<ErrorCodeDao>
{
    /// <summary>Whether the code means success.</summary>
    public bool CheckCode(int code)
    {
        if (code < 0) Log.Error("代码返回异常");
        return code == 0;
    }

    /// <summary>Whether a reply's data holds no error.</summary>
    public bool CheckCode(string str) => CheckCode(CodeIn(str));

    /// <summary>The code in a reply's data; 0 where there is none.</summary>
    internal static int CodeIn(string data)
    {
        try
        {
            using var document = JsonDocument.Parse(data);
            return document.RootElement.TryGetProperty(NetData.ErrorKey, out var error) && error.TryGetInt32(out var code) ? code : 0;
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            return 0;
        }
    }
}
