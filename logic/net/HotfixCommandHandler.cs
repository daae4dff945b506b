using System.Text.Json;

namespace Tavoro.Hotfix;

/// <summary>The one way to send a command to the server, and the check that every answer passes.</summary>
public sealed class HotfixCommandHandler : Singleton<HotfixCommandHandler>
{
    /// <summary>Raised for every request that is handed in, whether or not it can be sent.</summary>
    public event Action<HotfixNetData>? Added;

    /// <summary>
    /// Raised ahead of each request that the server judges by what it has been told, so that what is held back can go out first.
    /// A report is not: see <see cref="HotfixNetData.IsReport"/>.
    /// </summary>
    public event Action? Asking;

    /// <summary>Sends a command over the socket. The reply reaches the stores under the same command.</summary>
    /// <param name="command">One of <see cref="Constant.SocketKey"/>.</param>
    /// <param name="data">The payload record, if any.</param>
    /// <param name="againSend">Whether it is kept until it is answered. A frequent report may be lost with its link.</param>
    public void AddCommand(string command, object? data = null, bool againSend = false) =>
        AddCommand_A(new HotfixNetData(command, data) { AgainSend = againSend });

    /// <summary>Sends a request that the caller has built over the socket.</summary>
    public void AddCommand_A(HotfixNetData nd)
    {
        nd.RequestConnectType = ERequestConnectType.RCT_WSocket;
        if (!nd.IsReport) Asking?.Invoke();
        Added?.Invoke(nd);
        SocketManager.Instance.SendMsg(nd);
        AskingButtons.Instance.Hold(nd);
    }

    /// <summary>Sends a request over HTTP. The reply goes to its callback, not to the stores.</summary>
    public void AddCommand_Http_A(HotfixNetData nd)
    {
        Added?.Invoke(nd);
        HotfixHttpManager.Instance.HttpUrl(nd);
    }

    /// <inheritdoc cref="HotfixHttpManager.HttpUrl(string)"/>
    public void AddCommand_Http_B(string url) => HotfixHttpManager.Instance.HttpUrl(url);

    /// <summary>The error code in a reply's data, 0 for none. The player sees the tip of a positive one.</summary>
    public int CheckErrorCode(string? data, bool showTips = true)
    {
        if (string.IsNullOrEmpty(data)) return 0;

        try
        {
            var code = ErrorCodeDao.ReadCode(data);
            if (code > 0) ErrorCodeDao.Instance.CheckCode(code, showTips);
            return code;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException or OverflowException)
        {
            GMDebug.Error($"CheckErrorCode error message:{exception.Message}/r/nData:{Secrets.Mask(data)}");
            return 0;
        }
    }
}
