namespace Tavoro.Server;

/// <summary>What the host asks and tells before the game logic runs.</summary>
static class Versions
{
    /// <summary>Points to the version file of the newest release, or nowhere while there is none.</summary>
    [HttpCommand(HostConstant.NetKey.Hotfix)]
    static object Newest(Caller caller)
    {
        var release = new ReleaseFolder(caller.World.Realm.Options.DataFolder).Newest;
        var address = new UriBuilder(caller.SocketUrl) { Scheme = Uri.UriSchemeHttp, Path = ReleaseFolder.VersionUrlPath };
        return new
        {
            mGameVersion = HostConstant.VersionName,
            mInternalGameVersion = release?.InternalResourceVersion ?? HostConstant.PackagedResourceVersion,
            mCheckVersionUrl = release is null ? "" : address.Uri.AbsoluteUri,
        };
    }

    /// <summary>The description of a device is taken and not kept.</summary>
    [HttpCommand("publicProperty")]
    static void DeviceDescribed(Caller _)
    {
    }

    [HttpCommand("hotwatchbefore")]
    static void UpdateWatched(Caller _, UpdateReport report)
    {
        if (report.error != null) ClientErrors.Write(report.error);
    }

    [HttpCommand("hotwatch_res_fail")]
    static void FileFailed(Caller _, UpdateReport report) => ClientErrors.Write($"{report.res_name} was not fetched: {report.error}");

    sealed record UpdateReport(string? error, string? res_name);
}
