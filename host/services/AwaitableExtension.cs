namespace Tavoro;

/// <summary>The framework's callback operations as tasks, one for each call. A failure is a <see cref="FrameworkException"/>.</summary>
public static class AwaitableExtension
{
    public static Task<T> AwaitLoadAsset<T>(this ResourceComponent resource, string assetName) where T : class
    {
        var load = new TaskCompletionSource<T>();
        resource.LoadAsset<T>(assetName, load.SetResult, failure => load.SetException(new FrameworkException(failure.Message)));
        return load.Task;
    }

    /// <summary>Loads one asset after the other; the first failure ends it.</summary>
    public static async Task<object[]> AwaitLoadAssets(this ResourceComponent resource, string[] assetNames)
    {
        var assets = new object[assetNames.Length];
        foreach (var (index, name) in assetNames.Index()) assets[index] = await resource.AwaitLoadAsset<object>(name);
        return assets;
    }

    /// <summary>Posts a form, or gets the address when there is none, and gives the bytes of the answer.</summary>
    public static Task<byte[]> AwaitAddWebRequest(this WebRequestComponent webRequest, string uri, byte[]? postData = null) =>
        Await(onDone => webRequest.AddWebRequest(HttpForm.Request(uri, postData, null), onDone));

    /// <summary>Fetches an address into a file.</summary>
    public static Task AwaitAddDownload(this WebRequestComponent webRequest, string downloadPath, string downloadUri) =>
        Await(onDone => webRequest.AddDownload(new(downloadUri), downloadPath, null, onDone));

    static Task<byte[]> Await(Action<Action<WebReply>> start)
    {
        var request = new TaskCompletionSource<byte[]>();
        start(reply =>
        {
            if (reply.ErrorMessage is { } error) request.SetException(new FrameworkException(error));
            else request.SetResult(reply.Bytes);
        });
        return request.Task;
    }
}
