namespace Tavoro.Server;

using Tavoro.Framework;
using Tavoro.Hotfix;

/// <summary>What the host asks and tells before the game logic runs, and the news of a release for those who are playing.</summary>
static class Versions
{
    const string ReleaseNews = "游戏有新的内容更新，重新启动后即可获取。";

    /// <summary>Points to the version file of the newest release, or nowhere while there is none.</summary>
    [HttpCommand(HostConstant.NetKey.Hotfix)]
    static object Newest(Caller caller)
    {
        var release = caller.World.Realm.Releases.Newest;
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
    static void UpdateWatched(Caller caller, UpdateReport report)
    {
        if (report.error != null) caller.World.Realm.ClientErrors.Write(report.error);
    }

    [HttpCommand("hotwatch_res_fail")]
    static void FileFailed(Caller caller, UpdateReport report) => caller.World.Realm.ClientErrors.Write($"{report.res_name} was not fetched: {report.error}");

    /// <summary>Tells a role of each release once. A client whose next start would not fetch it shows nothing.</summary>
    [On]
    static void Announce(Player player, Pulse _)
    {
        if (player.World.Realm.Releases.Newest is not { InternalResourceVersion: var version } release) return;
        if (player.State<Told>().Version >= version) return;

        player.State<Told>().Version = version;
        player.Push(Command_PullRuntimeMsg, new RuntimeMsg
        {
            mMsg = ReleaseNews,
            mInternalGameVersion = version,
            mBuiltAgainst = release.BuiltAgainst ?? "",
        });
    }

    sealed record UpdateReport(string? error, string? res_name);

    [Saved("release-news")]
    sealed class Told
    {
        public int Version;
    }
}
