namespace Tavoro;

/// <summary>Posts forms, and tells each caller how its own request ended.</summary>
public sealed class HttpManager : ServiceInstance<HttpManager>
{
    /// <summary>Starts a POST of <paramref name="postData"/>, or a GET without any, and returns the serial id.</summary>
    public int HttpUrl(string webRequestUri, byte[]? postData, object? userData, Action<CallBackStatus, WebReply>? func) =>
        GameEntryBase.WebRequest.AddWebRequest(
            HttpForm.Request(webRequestUri, postData, userData),
            reply => func?.Invoke(reply.Succeeded ? CallBackStatus.CALL_SUCCESS : CallBackStatus.CALL_FALIED, reply));
}
