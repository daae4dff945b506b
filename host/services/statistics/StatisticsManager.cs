using System.Runtime.InteropServices;

namespace Tavoro;

/// <summary>The host's statistics: the start and the update go to the local tracker, and some to the game's own server too.</summary>
public sealed class StatisticsManager : ServiceInstance<StatisticsManager>
{
    static LocalTracker Tracker => LocalTracker.Instance;

    static GMConfigComponent Config => GameEntry.GmConfig;

    static string DeviceModel => RuntimeInformation.RuntimeIdentifier;

    /// <summary>The visitor's id, which the login request carries: the tracker's, or else this installation's.</summary>
    public string DistinctId => Tracker.DistinctId is [_, ..] known ? known : Config.DeviceUniqueIdentifier;

    /// <summary>Sets the tracker up and records the start.</summary>
    public void Init()
    {
        var channel = GameEntryBase.Platform.GetChannel();
        Tracker.SetSuperProperties(new Dictionary<string, object> { ["hardware"] = DeviceModel, ["channel"] = channel });
        GMDebug.Log($"ThinkingData访客ID: {Tracker.DistinctId}");
        Tracker.DistinctId = DistinctId;

        var now = Stage.Device.UtcNow.ToLocalTime();
        Tracker.Track("Plumeta_GameStart", null, now);
        Tracker.Record("UserSetOnce", new Dictionary<string, object> { ["firstgame_start"] = now });
    }

    /// <summary>Tracks an event, of now or of another time; with <paramref name="toSelf"/> our own service hears of it too.</summary>
    public void OnThinkingDataTrack(string eventName, StatisticsProperties? properties, bool toSelf, DateTime? time = null)
    {
        Tracker.Track(eventName, properties, time);
        if (toSelf) OnSelfTrack(eventName, properties);
    }

    /// <summary>Sends an event to the game's own statistics service; the outcome is only logged.</summary>
    public void OnSelfTrack(string eventName, StatisticsProperties? properties) =>
        Send(Config.StatisticsUrl, eventName, properties, $"自定义统计成功 {eventName}", $"自定义统计失败 {eventName}");

    /// <summary>Describes this installation to the game server.</summary>
    public void SendSuperProperties() => Send(Config.CommandUrl, "publicProperty", Device(), "公共属性发送成功", "公共属性发送失败");

    static void Send(string address, string command, object? data, string success, string failure)
    {
        CommandHandler.Instance.AddCommand(new NetData(command, data, LogOutcome) { UrlStr = address });

        void LogOutcome(CallBackStatus status, object? reply) => GMDebug.Log(status == CallBackStatus.CALL_SUCCESS ? success : failure);
    }

    static Dictionary<string, object> Device()
    {
        var (id, name, fields) = (Config.DeviceUniqueIdentifier, Environment.MachineName, GameEntryBase.Platform.GetIDFVAndUA().Split('|'));
        return new()
        {
            ["android_id"] = id,
            ["brand"] = name,
            ["model"] = DeviceModel,
            ["os"] = "Editor",
            ["version"] = fields.ElementAtOrDefault(2) ?? "",
            ["client_packet_id"] = HostConstant.ApplicationId,
            ["client_app_version"] = Config.VersionName,
            ["idfa"] = id,
            ["idfv"] = fields[0],
            ["imei"] = 0,
            ["oaid"] = 0,
            ["ua"] = fields.ElementAtOrDefault(1) ?? "",
            ["ssid"] = Util.UserMd5(name + DeviceModel + id),
            ["net"] = "Wifi",
            ["unHotfixVersionCode"] = Config.CodeVersion,
            ["channelId"] = GameEntryBase.Platform.GetChannel(),
            ["gameType"] = (int)Config.GameType,
        };
    }
}
