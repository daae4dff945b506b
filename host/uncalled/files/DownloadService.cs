namespace Tavoro;

/// <summary>One download and how far it is, in bytes.</summary>
public sealed class DownloadData(string downloadUri, string downloadPath)
{
    public int SerialId { get; internal set; }

    public string DownloadUri => downloadUri;

    /// <summary>The full path of the local file.</summary>
    public string DownloadPath => downloadPath;

    /// <summary>0 when the server does not tell it.</summary>
    public long TotalLength { get; internal set; }

    public long CurrentLength { get; internal set; }
}

/// <summary>Fetches files for the player on demand. Nothing is retried.</summary>
public sealed class DownloadService : ServiceInstance<DownloadService>
{
    /// <summary>Fetches into a folder of the player's files; <paramref name="action"/> hears of the start, each step and the end.</summary>
    public void AddDownload(
        string downloadPath, string fileName, string downloadUri, object? userData, Action<CallBackStatus, DownloadData>? action)
    {
        var data = new DownloadData(downloadUri, FileUtils.Inside(FileUtils.GetCustomPath(downloadPath), fileName));
        GMDebug.Log($"path={data.DownloadPath}");
        var request = new WebRequest(downloadUri) { UserData = userData };
        data.SerialId = GameEntryBase.WebRequest.AddDownload(request, data.DownloadPath, OnProgress, OnDone);

        void OnProgress(DownloadProgress progress)
        {
            (data.CurrentLength, data.TotalLength) = progress;
            action?.Invoke(progress.CurrentLength == 0 ? CallBackStatus.CALL_START : CallBackStatus.CALL_UPDATE, data);
        }

        void OnDone(WebReply reply)
        {
            GMDebug.Log(reply.Succeeded
                ? $"DownloadSuccess={downloadUri}"
                : $"Download failure, download serial id '{reply.SerialId}', download path '{data.DownloadPath}', "
                    + $"download uri '{downloadUri}', error message '{reply.ErrorMessage}'.");
            action?.Invoke(reply.Succeeded ? CallBackStatus.CALL_SUCCESS : CallBackStatus.CALL_FALIED, data);
        }
    }
}
