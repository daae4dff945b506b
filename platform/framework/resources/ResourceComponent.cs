namespace Tavoro.Framework;

/// <summary>Loads assets by path. Every load answers in a later update, on the main thread: higher priority first, else in order.</summary>
/// <param name="open">Gives the asset under a path, or null when there is none.</param>
public sealed class ResourceComponent(Func<string, object?> open)
{
    readonly List<(int Priority, Action Finish)> waiting = [];
    double lastUnload;

    /// <summary>The language variant of the resources in use, such as "en-us". The package holds only one.</summary>
    public string CurrentVariant { get; set; } = "";

    /// <summary>Real seconds between two occasions on which the device gives back what is no longer used.</summary>
    public float UnloadUnusedAssetsInterval { get; set; } = float.PositiveInfinity;

    /// <summary>Asks for an asset. A failure that nobody takes is logged as a missing asset.</summary>
    public void LoadAsset<T>(string assetName, Action<T> loaded, Action<LoadFailure>? failed = null, int priority = 0) where T : class =>
        waiting.Add((priority, () => Finish(assetName, loaded, failed)));

    /// <summary>Answers the loads asked for so far; those that their callbacks ask for wait for the next update.</summary>
    public void Update()
    {
        if (Time.Real - lastUnload >= UnloadUnusedAssetsInterval) UnloadUnusedAssets();
        if (waiting.Count == 0) return;
        var due = waiting.OrderByDescending(load => load.Priority).ToArray();
        waiting.Clear();
        foreach (var load in due) load.Finish();
    }

    void UnloadUnusedAssets()
    {
        lastUnload = Time.Real;
        Stage.Device.ReturnUnusedMemory();
    }

    void Finish<T>(string assetName, Action<T> loaded, Action<LoadFailure>? failed) where T : class
    {
        var (asset, failure) = Open<T>(assetName);
        if (failure is null) Guard.Call(loaded, asset!);
        else if (failed != null) Guard.Call(failed, failure);
        else Log.Missing("asset", assetName, $"{loaded.Method.DeclaringType}: {failure.Message}");
    }

    (T? Asset, LoadFailure? Failure) Open<T>(string assetName) where T : class
    {
        try
        {
            return open(assetName) switch
            {
                T asset => (asset, null),
                null => Failed(LoadResourceStatus.NotExist, "does not exist"),
                var other => Failed(LoadResourceStatus.TypeError, $"is a {other.GetType().Name}, not a {typeof(T).Name}"),
            };
        }
        catch (Exception exception)
        {
            return Failed(LoadResourceStatus.AssetError, $"can not be read: {exception.Message}");
        }

        (T?, LoadFailure) Failed(LoadResourceStatus status, string reason) =>
            (null, new(assetName, status, $"Asset '{assetName}' {reason}."));
    }
}
