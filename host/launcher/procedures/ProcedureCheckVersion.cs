/*
 * Decides which resources the game will run on, then moves the start-up to the resource update or
 * straight to the preload. The work is a chain of callbacks: network check, build info, version
 * file, fit test and version list, each starting the next once it has its answer. Failed requests
 * go to a shared UpdateRetries together with the step to repeat. The state machine and the retries
 * are set in OnEnter, before any callback can need them.
 */
using System.Text;
using System.Text.Json;

namespace Tavoro;

/// <summary>Makes sure that the server can be reached and, with updates on, fetches the list of its newest release.</summary>
public sealed class ProcedureCheckVersion(Func<bool> isReachable) : ProcedureBase
{
    const string FileFailure = "网络错误，获取资源配置失败";

    IFsm m_procedureOwner = null!;
    UpdateRetries retries = null!;

    /// <summary>The steps of an update that the statistics hear of.</summary>
    internal enum WatchState { ListWanted = 1, ListFetched, ListFailed, Declined }

    /// <summary>The name of the newest release, such as 1_1_0_25.</summary>
    public static string mCurResVersion { get; private set; } = "";

    static GMConfigComponent Config => GameEntry.GmConfig;

    static ResourceUpdater Updater => GameEntry.Updater!;

    /// <summary>
    /// Names the last folder of the update address: macOS takes the IOS files, any other system the
    /// Android ones.
    /// </summary>
    static string PlatformPath => OperatingSystem.IsMacOS() ? "IOS" : "Android";

    /// <summary>
    /// The state is sent as its number, from 1 for ListWanted to 4 for Declined, so reordering the
    /// enum would change what the statistics mean. The version is the one that OnVersionFile last
    /// set.
    /// </summary>
    internal static void Watch(WatchState state, string? error = null)
    {
        var properties = new Dictionary<string, object>
        {
            ["hotwatch_version"] = mCurResVersion,
            ["hotwatch_type"] = "hotfix",
            ["state"] = (int)state,
        };
        if (error != null) properties["error"] = error;
        StatisticsManager.Instance.OnThinkingDataTrack("hotwatchbefore", properties, toSelf: true);
    }

    protected override void OnEnter(IFsm fsm)
    {
        m_procedureOwner = fsm;
        // PlayInstalled is handed over as the way on without the update.
        retries = new(PlayInstalled);
        CheckNetwork();
    }

    void CheckNetwork()
    {
        // Each confirmation asks again, so the start-up waits here until the network is there.
        // Without an updater no release is looked for.
        if (!isReachable()) ConfirmForm.Show("联网失败，请检查网络连接", "确定", null, _ => CheckNetwork());
        else if (GameEntry.Updater is null) PlayPackaged();
        else RequestBuildInfo();
    }

    void RequestBuildInfo()
    {
        Announce(UpdateResourceEventType.UpdateBuildInfo);
        CommandHandler.Instance.AddCommand(new NetData(HostConstant.NetKey.Hotfix, null, OnBuildInfo) { UrlStr = Config.ReleaseUrl });
    }

    void OnBuildInfo(CallBackStatus status, object? reply)
    {
        // A reply without an address counts as a failure, just like a failed call, and the request
        // is repeated.
        if (status != CallBackStatus.CALL_SUCCESS || reply is not BuildInfo { CheckVersionUrl: { } address } build)
        {
            Log.Warning("获取配置失败");
            retries.AfterFailure("网络错误，获取更新配置失败", RequestBuildInfo);
            return;
        }

        retries.Reset();
        // Provisional: PlayPackaged and PlayInstalled each overwrite this number when the start-up
        // takes their way.
        GameEntryBase.Setting.SetInt(ResourceVersionKey, build.InternalGameVersion);

        // A server that has published nothing names no version file.
        if (address == "") PlayPackaged();
        else RequestVersionFile(address);
    }

    void RequestVersionFile(string address)
    {
        GMDebug.Log($"BuildInfo.CheckVersionUrl:{address}");
        Announce(UpdateResourceEventType.UpdateResourceFile);
        GameEntryBase.WebRequest.AddWebRequest(new(address), reply =>
        {
            // The update address may be relative to the version file: "files/" named by
            // /game/version.txt leads to /game/files/. An address that can't be combined is
            // treated like an unreadable file.
            if (ReadVersionFile(reply.Bytes) is { } version && Uri.TryCreate(new(address), version.GameUpdateUrl, out var root))
            {
                OnVersionFile(version, root);
                return;
            }

            if (reply.Succeeded) Log.Error("Parse VersionInfo failure.");
            else Log.Warning($"Check version failure, error message '{reply.ErrorMessage}'.");
            retries.AfterFailure(FileFailure, () => RequestVersionFile(address));
        });
    }

    static VersionInfo? ReadVersionFile(byte[] bytes)
    {
        // Malformed JSON becomes null and so leads to the same retry as a failed request; other
        // exceptions pass through.
        try { return FieldJson.Read<VersionInfo>(Encoding.UTF8.GetString(bytes)); }
        catch (JsonException) { return null; }
    }

    void OnVersionFile(VersionInfo version, Uri root)
    {
        retries.Reset();
        Log.Info($"Latest game version is '{version.LatestGameVersion}', local game version is '{Config.VersionName}'.");
        // Program version 1.1.0 with resource version 25 gives 1_1_0_25. A program version that
        // doesn't have exactly three parts gives an empty name.
        mCurResVersion = Config.VersionName.Split('.') is [var major, var minor, var patch]
            ? $"{major}_{minor}_{patch}_{version.InternalResourceVersion}"
            : "";
        // Set before the list is checked, since the list's download follows from here. With the
        // name above, the address ends in 1_1_0_25/Android or 1_1_0_25/IOS.
        Updater.UpdatePrefixUri = EnginePathExtension.Combine(root.AbsoluteUri, mCurResVersion, PlatformPath);
        if (Updater.Fits(version.BuiltAgainst)) CheckVersionList(version);
        else PassOver(version);
    }

    /// <summary>Plays on with what there is. The player is told once of each release.</summary>
    void PassOver(VersionInfo version)
    {
        var release = version.InternalResourceVersion;
        // The key holds the server, so release 25 of one server doesn't silence the notice about
        // release 25 of another. Only the last number is kept: release 26 brings the notice again.
        var key = $"PassedOver.{Config.ReleaseServer}";
        Log.Warning($"Release {release} is passed over: it is for another program, a build of {version.LatestGameVersion}.");
        if (GameEntryBase.Setting.GetInt(key) == release)
        {
            PlayInstalled();
            return;
        }

        // Stored before the player confirms, so quitting while the notice is open still counts as
        // having been told.
        GameEntryBase.Setting.SetInt(key, release);
        ConfirmForm.Show("新的内容更新不适用于当前的游戏程序，\n将以现有内容继续游戏。", "确定", null, _ => PlayInstalled());
    }

    void CheckVersionList(VersionInfo version)
    {
        Announce(UpdateResourceEventType.CheckResourceFile);
        // True leads to the resource update at once, with no download of the list and nothing sent
        // to the statistics.
        if (Updater.CheckVersionList(version.InternalResourceVersion))
        {
            ChangeState<ProcedureUpdateResource>(m_procedureOwner);
            return;
        }

        Watch(WatchState.ListWanted);
        Updater.UpdateVersionList(version, (address, fault) =>
        {
            if (fault is null) OnListFetched(address);
            else OnListFailed(version, address, fault);
        });
    }

    void OnListFetched(string address)
    {
        Log.Info($"Update latest version list from '{address}' success.");
        Watch(WatchState.ListFetched);
        ChangeState<ProcedureUpdateResource>(m_procedureOwner);
    }

    void OnListFailed(VersionInfo version, string address, UpdateFault fault)
    {
        var message = $"Update latest version list from '{address}' failure, error message '{fault.Message}'.";
        Log.Warning(message);
        Watch(WatchState.ListFailed, message);
        // The retry starts at CheckVersionList, not at the version file, so it doesn't pass the
        // Reset in OnVersionFile and may report ListWanted again. The player sees the short text,
        // while the address and the error go to the log and the statistics.
        retries.AfterFailure("网络错误，获取资源列表失败", () => CheckVersionList(version), fault.Obstacle);
    }

    void PlayInstalled() => PlayInstalled(m_procedureOwner);

    /// <summary>
    /// Used without an updater too, which the base's PlayInstalled needs. It therefore takes the
    /// resource number from the configuration and starts no release trial.
    /// </summary>
    void PlayPackaged()
    {
        GameEntryBase.Setting.SetInt(ResourceVersionKey, Config.ResourceVersion);
        ChangeState<ProcedurePreload>(m_procedureOwner);
    }
}
