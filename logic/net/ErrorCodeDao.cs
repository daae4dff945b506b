using System.Text.Json;

namespace Tavoro.Hotfix;

/// <summary>Turns the server's error codes into the tips that the player sees, and a forbidden login into the way back to it.</summary>
public sealed class ErrorCodeDao : ServiceInstance<ErrorCodeDao>
{
    const int LoginReportCode = 10000;

    bool isLeaving;

    public ErrorCodeDao()
    {
        var events = new Subscriptions();
        events.On(LoginEventType.LoginOut, () => isLeaving = false);
        events.On(LoginEventType.Reconnected, () => isLeaving = false);
    }

    static bool ShowsCauses => GameEntryBase.GmConfig.IsDebugCheat || SwitchDao.Instance.GetBoolSwitch(SwitchType.DebugLog);

    /// <summary>Whether a code means success.</summary>
    public bool CheckCode(int code, bool showTips)
    {
        if (code < 0) Log.Error("代码返回异常");
        if (code <= 0 || !showTips) return code == 0;

        ShowTip(code);
        if (code == ErrorCode.LoginInvalid) LeaveForLogin();
        return false;
    }

    /// <summary>Whether a reply's data means success. Throws for anything but a JSON object with an integer code or none.</summary>
    public bool CheckCode(string json, bool showTips) => CheckCode(ReadCode(json), showTips);

    internal static int ReadCode(string json)
    {
        using var data = JsonDocument.Parse(json);
        return data.RootElement.TryGetProperty(HotfixNetData.ErrorKey, out var code) ? int.Parse(code.ToString()) : 0;
    }

    static void ShowTip(int code)
    {
        var row = HotfixGameEntry.DataTable.Find<GMErrorCodeInfo>(code);
        var tip = row is null ? $"未知错误码-{code}" : ShowsCauses ? row.DebugTips : row.ClientTips;
        if (tip != "") UiManager.Instance.ShowTips(tip);
    }

    // Every request that is under way gets the same refusal; the player is sent back once.
    void LeaveForLogin()
    {
        if (isLeaving) return;

        isLeaving = true;
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ReLogin));
        SelfStatistics.SendErrorToServer(LoginReportCode, "后端返回错误码 10，禁止玩家登录");
    }
}
