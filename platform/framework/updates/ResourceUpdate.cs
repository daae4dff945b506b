namespace Tavoro.Framework;

/// <summary>What the comparison of a release with the files at hand has found.</summary>
public readonly record struct ResourceCheck(int RemovedCount, int UpdateCount, long UpdateTotalLength, long UpdateTotalZipLength);

/// <summary>What keeps something from being fetched: the way to it, its content, or the disk that is to hold it.</summary>
public enum UpdateObstacle { Network, Content, Disk }

/// <summary>Why something was not fetched.</summary>
public sealed record UpdateFault(string Message, UpdateObstacle Obstacle = UpdateObstacle.Network);

/// <summary>One try at fetching a resource, as the updater's events tell of it.</summary>
/// <param name="RetryCount">The tries that have failed before this one.</param>
public sealed record ResourceUpdate(ReleaseFile File, string DownloadUri, int RetryCount)
{
    /// <summary>How often a file is tried again before the update as a whole fails.</summary>
    public const int TotalRetryCount = 1;

    public string Name => File.Name;

    /// <summary>The compressed bytes that have arrived.</summary>
    public long CurrentLength { get; internal set; }

    public UpdateFault? Fault { get; internal set; }

    /// <summary>Whether the file is given up if this try fails.</summary>
    public bool IsLastTry => RetryCount >= TotalRetryCount;

    public string FailureText =>
        $"Update resource '{Name}' failure from '{DownloadUri}' with error message '{Fault?.Message}', retry count '{RetryCount}'.";
}
