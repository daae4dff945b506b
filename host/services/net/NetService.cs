using System.Text;

namespace Tavoro;

/// <summary>The transport of the host's own commands, and of plain requests such as those for pictures.</summary>
public sealed class NetService : ServiceInstance<NetService>
{
    string? chosenUrl;

    /// <summary>Raised once for every command: with the server's reply, or with the made-up failure reply.</summary>
    public event Action<ReplyFrame>? Replied;

    static GMConfigComponentBase Config => GameEntryBase.GmConfig;

    public override void InitData() => SetServerUrl(null);

    public string GetServerUrl() => Config.IsOnlineUrl || chosenUrl.IsNullOrEmpty() ? Config.CommandUrl : chosenUrl;

    /// <summary>Chooses another test server; an empty address, or the online switch, means the configured one.</summary>
    public void SetServerUrl(string? url)
    {
        chosenUrl = url;
        GMDebug.Log($"=[{GetServerUrl()}]=");
    }

    /// <summary>Sends a command; <see cref="Replied"/> tells how it ended.</summary>
    public void HttpUrl(NetData netData)
    {
        var address = netData.UrlStr.IsNullOrEmpty() ? GetServerUrl() : netData.UrlStr;
        if (netData.ThirdPartyUrl)
        {
            Send(address, null, "", netData.Index);
            return;
        }

        address = HttpForm.Address(address, netData.Command);
        var envelope = netData.Serialize();
        if (Config.ShowNetDataLog) GMDebug.Log($"{address}?requestMsg={Secrets.Mask(envelope)}");
        Send(address, HttpForm.Body(envelope), netData.Command, netData.Index);
    }

    /// <summary>Posts "command#text" without an envelope, or gets "command". Nobody hears how it ended.</summary>
    public void HttpUrl(string url)
    {
        var (command, text) = url.Split('#') is [var path, var body] ? (path, body) : (url, "");
        GMDebug.Log($">>>>{Secrets.Mask(text)}");
        HttpManager.Instance.HttpUrl(HttpForm.Address(GetServerUrl(), command), Encoding.UTF8.GetBytes(text), null, null);
    }

    public void CustomRequest(CustomWebRequest request) => GameEntryBase.WebRequest.AddWebRequest(new(request.URL), reply =>
    {
        if (reply.Succeeded) request.Succeed(reply);
        else request.Fail(reply);
    });

    static ReplyFrame? Read(WebReply reply)
    {
        var text = reply.Succeeded ? HttpForm.Decode(reply.Bytes) : null;
        if (text != null && Config.ShowNetDataLog) GMDebug.Log($"responseJson：{Secrets.Mask(text)}");
        if (text != null && ReplyFrame.TryParse(text, out var frame)) return frame;

        GMDebug.Log($"请求失败{reply.ErrorMessage ?? "The reply is no frame"}");
        return null;
    }

    void Send(string address, byte[]? body, string command, int index) =>
        HttpManager.Instance.HttpUrl(address, body, HttpForm.UserData(command, index), (_, reply) =>
            Guard.Call(Replied, Read(reply) ?? ReplyFrame.Failure(command, $"{index}")));
}
