namespace Tavoro;

/// <summary>A plain GET with its two callbacks, of which each runs at most once.</summary>
public sealed class CustomWebRequest(string url, Action<WebReply>? onSucceed, Action<WebReply>? onFail)
{
    public string URL => url;

    public void Succeed(WebReply reply) => Interlocked.Exchange(ref onSucceed, null)?.Invoke(reply);

    public void Fail(WebReply reply) => Interlocked.Exchange(ref onFail, null)?.Invoke(reply);
}
