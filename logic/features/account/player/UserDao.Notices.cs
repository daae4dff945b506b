using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    /// <summary>The notice of a ban cannot be dismissed unread.</summary>
    const float BanReadingSeconds = 15;

    /// <summary>Tells the server that the home screen has opened.</summary>
    public void SendEnterHome() => Query(Command_EnterHome);

    /// <summary>Tells the server which day of the first-recharge gift is chosen.</summary>
    public void ChangeFirstData(int dayId) => Query(Command_ChangeFirstGiftData, new BackFirstGiftData { mDay = dayId });

    /// <summary>Sends the player's feedback; false, with a tip, when it holds a blocked word.</summary>
    public bool SendFeedbackContent(string content)
    {
        if (PlayerService.Instance.CheckFilter(content, true)) return false;

        Send(Command_SettingFeedback, new NetStringValue(content));
        return true;
    }

    static void ShowRuntimeMessage(RuntimeMsg message)
    {
        var version = message.mInternalGameVersion;
        if (version == GameEntryBase.Setting.GetInt("ResourceVersion", 0)) return;
        if (message.mBuiltAgainst is { } api && GameEntry.Updater?.WouldFetch(version, api) != true) return;

        Foreground.AfterDialog(() => UiManager.Instance.ShowCustomTipsForm(null, message.mMsg ?? "", new CustomBtnData("我知道了")));
    }

    static void ShowBan(BanTipsData ban) =>
        UiManager.Instance.InsistOn(new(ban.mTitle, ban.mContent, Stage.Device.Quit, "退出游戏", delay: BanReadingSeconds));

    void ListenForNotices()
    {
        On(Command_SettingFeedback, () => UiManager.Instance.ShowTips("发送成功"));
        OnError(Command_SettingFeedback, () => GMDebug.Log("反馈发送失败"));
        On<RuntimeMsg>(Command_PullRuntimeMsg, ShowRuntimeMessage);
        On<BanTipsData>(Command_BanTips, ShowBan);
        On<NetIntValue>(Command_SystemRefresh, refresh =>
        {
            if (refresh.Value >= 1) Push(EventId_SystemRefresh, SystemRefresh, refresh.Value);
        });
    }
}
