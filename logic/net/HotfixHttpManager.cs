using System.Text;

namespace Tavoro.Hotfix;

/// <summary>The channel of the few commands that run before or beside the socket: session check, login, notices, statistics.</summary>
public sealed class HotfixHttpManager : Singleton<HotfixHttpManager>
{
    string mServerUrl = "";

    /// <summary>Chooses the base address of the commands; the empty text chooses the configured one.</summary>
    public void SetServerUrl(string url)
    {
        mServerUrl = url == "" ? GameEntryBase.GmConfig.CommandUrl : url;
        GMDebug.Log($"=[{mServerUrl}]=");
    }

    /// <summary>The base address of the commands; empty until the first request or choice.</summary>
    public string GetServerUrl() => mServerUrl;

    /// <summary>
    /// Posts a request. Its callback comes once: with success and the reply's data, whose error has been shown already,
    /// or with failure and a whole made-up frame.
    /// </summary>
    public void HttpUrl(HotfixNetData netData)
    {
        if (mServerUrl == "") SetServerUrl("");

        var baseAddress = netData.UrlStr == "" ? mServerUrl : netData.UrlStr;
        if (netData.ThirdPartyUrl)
        {
            Start(netData, baseAddress, body: null);
            return;
        }

        var envelope = netData.Serialize();
        if (envelope == "")
        {
            Fail(netData, "the request has no text");
            return;
        }

        var address = HttpForm.Address(baseAddress, netData.Command);
        LogTraffic($"{address}?requestMsg={envelope}");
        Start(netData, address, HttpForm.Body(envelope));
    }

    /// <summary>Posts the text behind a "#" as it stands to the action before it. Nobody hears of the outcome.</summary>
    public void HttpUrl(string url)
    {
        var (action, body) = url.Split('#') is [var before, var behind] ? (before, behind) : (url, "");
        GMDebug.Log($">>>>{Secrets.Mask(body)}");
        HttpManager.Instance.HttpUrl(HttpForm.Address("", action), Encoding.UTF8.GetBytes(body), body, func: null);
    }

    static string CommandOf(HotfixNetData netData) => netData.ThirdPartyUrl ? "" : netData.Command;

    static void Start(HotfixNetData netData, string address, byte[]? body)
    {
        var userData = HttpForm.UserData(CommandOf(netData), netData.Index);
        HttpManager.Instance.HttpUrl(address, body, userData, (_, reply) => Finish(netData, reply));
    }

    static void Finish(HotfixNetData netData, WebReply reply)
    {
        if (reply.ErrorMessage is { } error) Fail(netData, error);
        else if (DataOf(reply.Bytes) is not { } data) Fail(netData, "the reply is no frame");
        else
        {
            HotfixCommandHandler.Instance.CheckErrorCode(data);
            netData.CallBackFc?.Invoke(CallBackStatus.CALL_SUCCESS, data);
        }
    }

    /// <summary>The data of the frame in a reply: empty for an empty reply, null for one that cannot be read.</summary>
    static string? DataOf(byte[] reply)
    {
        var message = reply.Length == 0 ? "" : HttpForm.Decode(reply);
        if (string.IsNullOrEmpty(message)) return message;

        LogTraffic(message);
        return ReplyFrame.TryParse(message, out var frame) ? frame.Data : null;
    }

    static void Fail(HotfixNetData netData, string reason)
    {
        GMDebug.Log($"请求失败 {reason}");
        netData.CallBackFc?.Invoke(CallBackStatus.CALL_FALIED, ReplyFrame.Failure(CommandOf(netData), $"{netData.Index}").ToString());
    }

    static void LogTraffic(string line)
    {
        if (GameEntryBase.GmConfig.ShowNetDataLog) GMDebug.Log(Secrets.Mask(line));
    }
}
