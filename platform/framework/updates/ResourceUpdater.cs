namespace Tavoro.Framework;

/// <summary>
/// Brings the resources up to a release: fetches its list, then the files that are lacking, and commits when all have passed their
/// checks. Until then the installed version stays whole. Every call answers once, later, on the main thread.
/// </summary>
public sealed class ResourceUpdater(ReleaseStore store, WebRequestComponent web) : IDisposable
{
    const int DownloadsAtOnce = 4;
    const double SpeedWindowSeconds = 1;

    readonly Queue<(double At, long Bytes)> arrivals = [];
    List<ReleaseFile> lacking = [];
    (ReleaseList List, byte[] Signed)? fetched;
    bool isDisposed;

    public event Action<ResourceUpdate>? UpdateStart, UpdateChanged, UpdateSuccess, UpdateFailure;

    /// <summary>The address below which the list and the files of the release lie.</summary>
    public string UpdatePrefixUri { get; set; } = "";

    /// <summary>The bytes that have arrived within the last second.</summary>
    public long CurrentSpeed
    {
        get
        {
            while (arrivals.TryPeek(out var oldest) && oldest.At < Time.Real - SpeedWindowSeconds) arrivals.Dequeue();
            return arrivals.Sum(arrival => arrival.Bytes);
        }
    }

    ReleaseList? Wanted => fetched?.List ?? store.Installed;

    /// <summary>Whether this program can run a release that was built against those members.</summary>
    public bool Fits(string? builtAgainst) => store.Fits(builtAgainst);

    /// <summary>Whether the next start would fetch that release.</summary>
    public bool WouldFetch(int version, string? builtAgainst) => Fits(builtAgainst) && version > store.InstalledVersion;

    /// <summary>Whether the installed release is the one of that number.</summary>
    public bool CheckVersionList(int internalResourceVersion) => internalResourceVersion == store.InstalledVersion;

    /// <summary>Fetches and checks the list that a version file describes; the callback gets its address, and a fault or null.</summary>
    public void UpdateVersionList(VersionInfo version, Action<string, UpdateFault?> done)
    {
        var address = $"{UpdatePrefixUri}/{version.VersionListName}";
        var mostBytes = Math.Clamp(version.VersionListZipLength, 0, ReleaseList.MostBytes);
        Fetch(address, version.VersionListName, mostBytes, onProgress: null, ReadList, fault => done(address, fault));

        void ReadList(string download)
        {
            using var unpacked = new MemoryStream();
            ReleaseStore.Unpack(download, unpacked, Math.Min(version.VersionListLength, ReleaseList.MostBytes));
            var signed = unpacked.ToArray();
            if (VersionInfo.HashCodeOf(signed) != version.VersionListHashCode)
                throw new InvalidDataException("Its hash is not the one in the version file");
            fetched = (store.Accept(signed), signed);
        }
    }

    /// <summary>Finds out what is lacking of the fetched release, or else of the installed one.</summary>
    public void CheckResources(Action<ResourceCheck> done)
    {
        var removed = 0;
        InBackground(
            () => (removed, lacking) = Wanted is { } list ? (store.Sweep(list), store.Lacking(list)) : (0, []),
            _ => done(new(removed, lacking.Count, lacking.Sum(file => file.Length), lacking.Sum(file => file.ZipLength))));
    }

    /// <summary>
    /// Fetches what the check found lacking, of one group or of all; the callback gets a fault or null. With the last file the
    /// release is committed. After a file has failed for good, no further one is begun.
    /// </summary>
    public void UpdateResources(string? groupName, Action<UpdateFault?> done)
    {
        var waiting = new Queue<ReleaseFile>(lacking.Where(file => groupName is null || file.GroupName == groupName));
        var (running, firstFault) = (0, default(UpdateFault));
        Proceed();

        void Proceed()
        {
            for (; firstFault is null && running < DownloadsAtOnce && waiting.TryDequeue(out var file); running++)
                Download(new(file, $"{UpdatePrefixUri}/{ReleaseFile.ZipNameOf(file.Hash)}", RetryCount: 0), OnEnded);

            if (running > 0) return;
            if (firstFault != null) done(firstFault);
            else InBackground(CommitIfComplete, done);
        }

        void OnEnded(UpdateFault? fault)
        {
            running--;
            firstFault ??= fault;
            Proceed();
        }
    }

    /// <summary>Lets the game run on the installed release, or on the package if that can't be. Tells the version in force.</summary>
    public void InitResources(Action<int> done)
    {
        ResourceSet? installed = null;
        InBackground(() => installed = store.OpenInstalled(), _ =>
        {
            ResourceFiles.Current = installed ?? ResourceFiles.Packaged;
            done(installed is null ? store.PackagedVersion : store.InstalledVersion);
        });
    }

    /// <summary>Has the package run at the next start, in place of the installed release; and for good, if this is its second time.</summary>
    public void SetAside() => store.SetAside();

    /// <summary>Has the package run from the next start on, until there is a newer release.</summary>
    public void GiveUp() => store.GiveUp();

    /// <summary>Takes <see cref="SetAside"/> back.</summary>
    public void Readmit() => store.Readmit();

    /// <summary>Drops the answers that are under way, and returns to the resources that came with the program.</summary>
    public void Dispose()
    {
        isDisposed = true;
        ResourceFiles.Current = ResourceFiles.Packaged;
    }

    void CommitIfComplete()
    {
        if (lacking.Count > 0 || fetched is not var (_, signed)) return;

        store.Commit(signed);
        fetched = null;
    }

    void Download(ResourceUpdate update, Action<UpdateFault?> done)
    {
        var file = update.File;
        Guard.Call(UpdateStart, update);
        Fetch(update.DownloadUri, ReleaseFile.ZipNameOf(file.Hash), file.ZipLength, OnProgress, path => store.Take(path, file), OnEnded);

        void OnProgress(DownloadProgress progress)
        {
            arrivals.Enqueue((Time.Real, progress.CurrentLength - update.CurrentLength));
            update.CurrentLength = progress.CurrentLength;
            Guard.Call(UpdateChanged, update);
        }

        void OnEnded(UpdateFault? fault)
        {
            update.Fault = fault;
            if (fault is null) lacking.Remove(file);
            Guard.Call(fault is null ? UpdateSuccess : UpdateFailure, update);
            if (fault is null || update.IsLastTry) done(fault);
            else Download(new(file, update.DownloadUri, update.RetryCount + 1), done);
        }
    }

    void Fetch(
        string address, string name, long mostBytes, Action<DownloadProgress>? onProgress, Action<string> check, Action<UpdateFault?> done)
    {
        var path = "";
        InBackground(() => path = store.DownloadPath(name, mostBytes), noRoom =>
        {
            if (noRoom != null) done(noRoom);
            else web.AddDownload(new(address) { MostBytes = mostBytes }, path, onProgress, OnReply);
        });

        void OnReply(WebReply reply)
        {
            if (reply.ErrorMessage is { } reason) done(new(reason));
            else InBackground(() => check(path), done);
        }
    }

    void InBackground(Action work, Action<UpdateFault?> done)
    {
        var hold = Stage.Hold("an update of the resources");
        _ = Task.Run(() =>
        {
            using (hold)
            {
                var fault = Attempt(work);
                Stage.Post(() => Guard.Call(isDisposed ? null : done, fault));
            }
        });
    }

    static UpdateFault? Attempt(Action work)
    {
        try
        {
            work();
            return null;
        }
        catch (Exception fault)
        {
            Log.Warning($"The resources can not be updated: {fault.Message}");
            return new(fault.Message, fault is IOException or UnauthorizedAccessException ? UpdateObstacle.Disk : UpdateObstacle.Content);
        }
    }
}
