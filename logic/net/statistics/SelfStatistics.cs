namespace Tavoro.Hotfix;

/// <summary>Reports to the game's own server. Nothing is retried.</summary>
public sealed class SelfStatistics : StatisticsBase
{
    /// <summary>Later packages announce their start through the host.</summary>
    const int LastCodeVersionToReportStart = 19;

    /// <summary>Sends a command to the statistics service.</summary>
    public static void SendStatistics(string eventName, object? properties, Action<CallBackStatus, string?>? callback) =>
        Send(GameEntry.GmConfig.StatisticsUrl, eventName, properties, callback);

    /// <summary>Reports an error; the code is the command of the feature in which it arose.</summary>
    public static void SendErrorToServer(int code, string message) =>
        SendStatistics("errorLog", new { mCode = code, mMessage = message }, callback: null);

    public override void OnInit()
    {
        if (StatedVersions.Instance.Code <= LastCodeVersionToReportStart)
            OnSelfTrack(Constant.NetKey.StatisticsStartGame, properties: null);
    }

    /// <summary>Sends an event to the command server; the outcome is only logged.</summary>
    public void OnSelfTrack(string eventName, StatisticsProperties? properties)
    {
        var config = GameEntryBase.GmConfig;
        Send(config.IsDebugCheat ? config.TestServerUrl : config.ServerUrl, eventName, properties, (status, _) =>
            GMDebug.Log(status == CallBackStatus.CALL_SUCCESS ? $"自定义统计启动游戏成功 {eventName}" : "自定义统计启动游戏失败"));
    }

    static void Send(string baseAddress, string command, object? data, Action<CallBackStatus, string?>? callback) =>
        HotfixCommandHandler.Instance.AddCommand_Http_A(new HotfixNetData(command, data, callback) { UrlStr = baseAddress });
}
