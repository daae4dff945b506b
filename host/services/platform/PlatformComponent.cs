namespace Tavoro;

/// <summary>The game's side of the platform: it keeps who waits for which answer, and passes news on to the game logic.</summary>
public sealed class PlatformComponent : PlatformComponentBase
{
    /// <summary>The game logic's event for news about the account.</summary>
    public const int SdkEventId = 37001;

    const string ChannelSetting = "PlumetaChannel";

    readonly Dictionary<string, Action<object?, CallBackStatus>> adCallbacks = [];
    Action<object?, CallBackStatus>? loginCallback;

    /// <summary>News for the game logic's bus: event id, key and user data.</summary>
    public event Action<int, string, object?>? EventRaised;

    /// <summary>The application wants a method of the game logic called: class, method and parameters, all unchecked.</summary>
    public event Action<string, string, string>? CallRequested;

    /// <summary>True from the request for an advert until its last reply. The game is silent meanwhile.</summary>
    public bool IsShowingAd { get; private set => field = Sound.Paused = value; }

    public override void Login(Action<object?, CallBackStatus>? callback)
    {
        loginCallback ??= callback;
        Platform.Login();
    }

    public override void LoginData(string data)
    {
        // Callbacks are taken before they run, so that they may ask again.
        if (Interlocked.Exchange(ref loginCallback, null) is { } callback)
            Guard.Call(callback, data, data.IsNullOrEmpty() ? CallBackStatus.CALL_FALIED : CallBackStatus.CALL_SUCCESS);
        else if (!data.IsNullOrEmpty())
            EventRaised?.Invoke(SdkEventId, "SdkChangeAccountSuccess", data);
    }

    public override void ShowAd(AdsType type, string placeId, string slotId, Action<object?, CallBackStatus>? callBack)
    {
        if (callBack != null) adCallbacks[placeId] = callBack;
        IsShowingAd = true;
        Platform.ShowAd((int)type, placeId, slotId);
    }

    public override void OnVideoAdReward(string data)
    {
        if (ReadReply(data, fieldCount: 3) is not var (type, status, fields)) return;
        if (status is CallBackStatus.CALL_AD_SHOW or CallBackStatus.CALL_AD_CLICK) return;

        IsShowingAd = false;
        if (adCallbacks.Remove(fields[2], out var callback)) Guard.Call(callback, type, status);
    }

    public override void PaymentReturnData(string data)
    {
        if (ReadReply(data, fieldCount: 2) is var (code, status, _)) GMDebug.Log($"Payment {code}: {status}");
    }

    /// <summary>Receives the notice that the account has signed out.</summary>
    public void ChangeAccount() => EventRaised?.Invoke(SdkEventId, "SdkChangeAccount", null);

    /// <summary>Receives the phone number that was bound to the account.</summary>
    public void BindMobilePhone(string data) => EventRaised?.Invoke(SdkEventId, "SdkBindMobilePhone", data);

    /// <summary>Receives the publisher's channel name.</summary>
    public void SendChannel(string data) => GameEntryBase.Setting.SetString(ChannelSetting, data);

    /// <summary>Receives "class#method#parameters".</summary>
    public void NormalJniMethod(string data)
    {
        if (data.Split('#') is [var fullName, var method, var parameters, ..]) CallRequested?.Invoke(fullName, method, parameters);
        else ReportMalformed(data);
    }

    protected override PlatformInterface CreatePlatform() => new DesktopPlatform(this);

    static (int Code, CallBackStatus Status, string[] Fields)? ReadReply(string data, int fieldCount)
    {
        var fields = data.Split('#');
        if (fields.Length >= fieldCount && int.TryParse(fields[0], out var code) && int.TryParse(fields[1], out var status))
            return (code, (CallBackStatus)status, fields);

        ReportMalformed(data);
        return null;
    }

    static void ReportMalformed(string data) => GMDebug.Error($"The platform's message '{data}' is malformed and dropped");
}
