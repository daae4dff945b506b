using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// Carries an account from the platform's login to a running session, one step a call; the login form drives it.
/// Each step reports once whether it has succeeded, and has told the player why not. What it holds outlives a log-out.
/// </summary>
public sealed partial class LoginDao : BaseDao<LoginDao>
{
    /// <summary>The tip for a server that cannot be reached.</summary>
    public const string NetworkFailedTip = "联网失败，请检查网络连接";

    /// <summary>The tip for a login that fails without a reason from the server.</summary>
    public const string LoginFailedTip = "登录失败";

    /// <summary>The setting that names the account to log in.</summary>
    public const string LoginIdSetting = "LoginID";

    const string PlayerIdSetting = "PlayerID";

    /// <summary>The number that the platform has reported as bound, until the tasks have been told; else empty.</summary>
    public string BindMobilePhone { get; private set; } = "";

    /// <summary>The version of the installed package, as every envelope states it; 0 until the platform's login.</summary>
    public int AppVersionCode { get => StatedVersions.Instance.Package; set => StatedVersions.Instance.Package = value; }

    /// <summary>The version of the game logic, as every envelope states it.</summary>
    public int CodeVersion => StatedVersions.Instance.Code;

    /// <summary>The latest successful login of the account; null before the first.</summary>
    public LoginData? LoginData { get; private set; }

    /// <summary>The chosen area; null before a login, and when the server offers none.</summary>
    public AreaInfo? Area => LoginData is { } login ? GetAreaInfoByAreaID(login.AreaID) : null;

    static SettingComponent Setting => GameEntryBase.Setting;

    public override void InitData()
    {
        ListenForSnapshots();
        On<NetStringValue>(Command_UserOffline, OnKicked);
        On<NetStringValue>(Command_OnlineSurplusTime, reminder => UiManager.Instance.ShowTips(reminder.Value ?? ""));
        Events.On<string?>(EventId_Sdk, SdkBindMobilePhone, OnPhoneBound);
    }

    /// <summary>Whether a developer has switched the session check off. The server still admits only devices that once passed it.</summary>
    public bool IsEditor() => GameEntry.GmConfig.IsEditor;

    /// <summary>Signs in at the platform and has the server check the session.</summary>
    public void ToSdkLogin(Action<bool> action) => GameEntry.Platform.Login((reply, status) =>
    {
        if (status != CallBackStatus.CALL_SUCCESS || reply is not string json || !ErrorCodeDao.Instance.CheckCode(json, showTips: false))
            Fail(action, LoginFailedTip);
        else if (IsEditor()) action(true);
        else OnSdkLoginSuccess(json, action);
    });

    /// <summary>Goes on from the platform's answer, which may also come unasked, after a change of account.</summary>
    public void OnSdkLoginSuccess(string json, Action<bool> action)
    {
        AppVersionCode = Setting.GetInt(StatedVersions.CodeVersionSetting);
        if (Tool.DeSerialize<SdkLoginData>(json) is { mSid.Length: > 0 } session) RequestCheckSid(session, action);
        else Fail(action, LoginFailedTip);
    }

    /// <summary>Has the server check the platform's session, and remembers the account that it names.</summary>
    public void RequestCheckSid(SdkLoginData data, Action<bool> action) =>
        Post<SdkLoginData>(Constant.NetKey.PlumetaVerifySession, data, action, verified =>
        {
            Setting.SetString(LoginIdSetting, verified.mUid.IsNullOrEmpty() ? data.mUid : verified.mUid);
            action(true);
        });

    /// <summary>Logs the remembered account in, which brings <see cref="LoginData"/>. An outdated package gets no further.</summary>
    public void LoginGame(Action<bool> action)
    {
        var request = new PlayerLoginReqData(
            Setting.GetString(LoginIdSetting),
            Setting.GetString(PlayerIdSetting),
            GameEntry.GmConfig.IsBanhaoPack,
            StatisticsManager.Instance.DistinctId);
        Post<LoginData>(Constant.NetKey.Login, request, action, reply => OnLoggedIn(reply, action));
    }

    /// <summary>The area of that id in the login's list, or null.</summary>
    public AreaInfo? GetAreaInfoByAreaID(int areaID) => LoginData?.mAreaList.Find(area => area.Id == areaID);

    /// <summary>Makes an area of the list the one that envelopes name and the socket leads to.</summary>
    public void ChooseArea(AreaInfo area)
    {
        LoginData!.AreaID = NetData.AreaId = HotfixNetData.AreaId = area.Id;
        SocketManager.Instance.Address = area.mUrl;
    }

    /// <summary>Tells the tasks of a phone number that was bound before they could hear of it.</summary>
    public void SendBindPhoneEvent()
    {
        if (BindMobilePhone == "") return;

        PushTaskEvent(TaskEvent.PhoneBound, 1);
        BindMobilePhone = "";
    }

    static void Fail(Action<bool> action, string tip)
    {
        UiManager.Instance.ShowTips(tip);
        action(false);
    }

    static void Post<TReply>(string command, object data, Action<bool> action, Action<TReply> answered) =>
        HotfixCommandHandler.Instance.AddCommand_Http_A(new(command, data, (status, json) =>
        {
            if (status != CallBackStatus.CALL_SUCCESS) Fail(action, NetworkFailedTip);
            else if (TryRead<TReply>(json) is not { } reply) Fail(action, LoginFailedTip);
            else if (!ErrorCodeDao.Instance.CheckCode(json!, showTips: false)) action(false); // the channel has shown the code's tip
            else answered(reply);
        }));

    static TRecord? TryRead<TRecord>(string? json)
    {
        try
        {
            return Tool.DeSerialize<TRecord>(json);
        }
        catch (System.Text.Json.JsonException exception)
        {
            GMDebug.Error($"登录失败,数据异常：{exception.Message}");
            return default;
        }
    }

    void OnLoggedIn(LoginData reply, Action<bool> action)
    {
        if (reply.mPlayerId.IsNullOrEmpty())
        {
            Fail(action, LoginFailedTip);
            return;
        }

        LoginData = reply;
        if (reply.mForceUpdate && (reply.mContents != null || reply.mHttps != null))
        {
            UiManager.Instance.ShowForm(UIFormId.ForceUpdateForm);
            action(false);
        }
        else if ((Area ?? reply.mAreaList.FirstOrDefault()) is { } area)
        {
            Setting.SetString(PlayerIdSetting, NetData.PlayerId = HotfixNetData.PlayerId = reply.mPlayerId);
            ChooseArea(area);
            action(true);
        }
        else
        {
            GMDebug.Error("登录失败,数据异常：the server offers no area");
            Fail(action, LoginFailedTip);
        }
    }

    void OnPhoneBound(string? number)
    {
        BindMobilePhone = number ?? "";
        if (PlayerService.Instance.IsRunning) SendBindPhoneEvent();
    }

    void OnKicked(NetStringValue notice)
    {
        UiManager.Instance.InsistOn(new(title: null, (notice.Value ?? "").Replace("//", "/"), LogInAgain));
        SocketManager.Instance.ForceOffline();

        void LogInAgain() => GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ReLogin));
    }

    readonly record struct PlayerLoginReqData(string mLoginId, string mPlayerId, bool mIsBanHao, string mDistinctId);
}
