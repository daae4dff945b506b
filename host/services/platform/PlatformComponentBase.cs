namespace Tavoro;

/// <summary>
/// The one door to the application around the game. Its answers come back through the receivers, each a text whose fields
/// are separated by "#"; a malformed one is logged and changes nothing.
/// </summary>
public abstract class PlatformComponentBase
{
    const string VibrationOffSetting = "Vibrate";
    const string EmptyValue = "be_null";

    string? channel;
    string? deviceId;

    /// <summary>The application; made at its first use unless one was given.</summary>
    public PlatformInterface Platform
    {
        get => field ??= CreatePlatform();
        set
        {
            field = value;
            channel = null;
            deviceId = null;
        }
    }

    public string GetChannel() => channel.IsNullOrEmpty() ? channel = Platform.GetChannel() : channel;

    public string GetDeviceId() => deviceId.IsNullOrEmpty() ? deviceId = Platform.GetDeviceId() : deviceId;

    public int GetVersionCode() => Platform.GetVersionCode();

    /// <inheritdoc cref="PlatformInterface.IsIphoneX"/>
    public bool IsIphoneX() => Platform.IsIphoneX();

    /// <inheritdoc cref="PlatformInterface.InitSdk"/>
    public void InitSdk(int type) => Platform.InitSdk(type);

    /// <inheritdoc cref="PlatformInterface.IsVisitor"/>
    public bool IsVisitor() => Platform.IsVisitor();

    /// <inheritdoc cref="PlatformInterface.GetIDFVAndUA"/>
    public string GetIDFVAndUA() => Platform.GetIDFVAndUA();

    /// <summary>The value that an A/B test gives this player; the default when the application fails to tell.</summary>
    public string GetAbTestKeyValue(string key, string defaultValue)
    {
        try { return Platform.GetAbTestKeyValue(key, defaultValue); }
        catch (Exception exception)
        {
            GMDebug.LogError(exception);
            return defaultValue;
        }
    }

    /// <summary>Reports an event to the advertiser.</summary>
    public void SentTeaEvent(string eventName, IReadOnlyDictionary<string, string?> values) => Platform.SentTeaEvent(
        eventName, string.Join('|', values.Select(pair => $"{pair.Key}|{(pair.Value.IsNullOrEmpty() ? EmptyValue : pair.Value)}")));

    public void Vibrate(int time)
    {
        if (!GameEntryBase.Setting.GetBool(VibrationOffSetting)) Platform.Vibrate(time);
    }

    /// <inheritdoc cref="PlatformInterface.JoinQQGroup"/>
    public bool JoinQQGroup(string key) => Platform.JoinQQGroup(key);

    public void CopyToClipboard(string input) => Platform.CopyToClipboard(input);

    /// <inheritdoc cref="PlatformInterface.SentPlumetaEvent"/>
    public void SentPlumetaEvent(string eventName, string values) => Platform.SentPlumetaEvent(eventName, values);

    /// <inheritdoc cref="PlatformInterface.DownloadApp"/>
    public void DownloadApp(string url) => Platform.DownloadApp(url);

    /// <inheritdoc cref="PlatformInterface.OnLoginOut"/>
    public void OnLoginOut() => Platform.OnLoginOut();

    /// <inheritdoc cref="PlatformInterface.exitGame"/>
    public void exitGame() => Platform.exitGame();

    public void CloseAd(AdsType type) => Platform.CloseAd((int)type);

    /// <summary>Starts a payment. Its outcome is learnt from the game server.</summary>
    public void ToPay(int pId, string payData) => Platform.ToPay(pId, payData);

    /// <summary>Signs in. The callback gets the account as JSON text; while one waits, later ones are dropped.</summary>
    public abstract void Login(Action<object?, CallBackStatus>? callback);

    /// <summary>Shows an advert. The callback gets its type and how it ended; a newer one for the same place replaces it.</summary>
    public abstract void ShowAd(AdsType type, string placeId, string slotId, Action<object?, CallBackStatus>? callBack);

    /// <summary>Receives the account that has signed in; the empty text is a failure.</summary>
    public abstract void LoginData(string data);

    /// <summary>Receives "type#status#place###".</summary>
    public abstract void OnVideoAdReward(string data);

    /// <summary>Receives "code#status".</summary>
    public abstract void PaymentReturnData(string data);

    protected abstract PlatformInterface CreatePlatform();
}
