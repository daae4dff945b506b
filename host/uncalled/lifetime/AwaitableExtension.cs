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

    /// <summary>Puts a scene, which is a layout without a form, on the stage and gives it.</summary>
    public static async Task<Node> AwaitLoadScene(this ResourceComponent resource, string sceneAssetName) =>
        (await resource.AwaitLoadAsset<Template>(sceneAssetName)).Instantiate(Stage.Root);

    /// <summary>Shows an entity and gives it; fails when it cannot be made, or is hidden while it loads.</summary>
    public static Task<EntityLogic> AwaitShowEntity<TLogic>(
        this EntityComponent entities, string assetName, string groupName, int priority, EntityData data) where TLogic : EntityLogic, new()
    {
        var (show, id) = (new TaskCompletionSource<EntityLogic>(), data.Id);
        entities.ShowEntity<TLogic>(id, assetName, groupName, priority, data, entity =>
        {
            if (entity is null) show.SetException(new FrameworkException($"Entity '{id}' of '{assetName}' was not shown."));
            else show.SetResult(entity);
        });
        return show.Task;
    }

    /// <summary>Posts a form, or gets the address when there is none, and gives the bytes of the answer.</summary>
    public static Task<byte[]> AwaitAddWebRequest(this WebRequestComponent webRequest, string uri, byte[]? postData = null) =>
        Await(onDone => webRequest.AddWebRequest(HttpForm.Request(uri, postData, null), onDone));

    /// <summary>Fetches an address into a file, which is named as from the profile folder and must lie in it.</summary>
    public static Task AwaitAddDownload(this WebRequestComponent webRequest, string downloadPath, string downloadUri) =>
        Await(onDone => webRequest.AddDownload(new(downloadUri), FileUtils.GetFileInReadWritePath(downloadPath), null, onDone));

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
