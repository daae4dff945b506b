namespace Tavoro;

/// <summary>
/// What the game asks of the application around it, which answers through the receivers of <paramref name="bridge"/>.
/// The defaults are those of a program with nothing around it: payments succeed at once, adverts after half a second.
/// </summary>
public class PlatformInterface(PlatformComponentBase bridge)
{
    const float AdSeconds = 0.5f;
    const int Success = (int)CallBackStatus.CALL_SUCCESS;

    protected PlatformComponentBase Bridge => bridge;

    public virtual string GetChannel() => GameEntryBase.GmConfig.ChannelName;

    public virtual string GetDeviceId() => GameEntryBase.GmConfig.DeviceUniqueIdentifier;

    public virtual int GetVersionCode() => 0;

    /// <summary>Whether the screen has a notch that forms must keep clear of.</summary>
    public virtual bool IsIphoneX() => false;

    /// <summary>Whether the account is a guest's.</summary>
    public virtual bool IsVisitor() => false;

    /// <summary>What the statistics may know of the device: "idfv|ua|version", or fewer fields.</summary>
    public virtual string GetIDFVAndUA() => "";

    /// <summary>The value that an A/B test gives this player.</summary>
    public virtual string GetAbTestKeyValue(string key, string defaultValue) => defaultValue;

    /// <summary>Starts the publisher's services; called once, by the launch.</summary>
    public virtual void InitSdk(int type) { }

    /// <summary>Signs an account in; answered by one <c>LoginData</c>.</summary>
    public virtual void Login() => bridge.LoginData(FieldJson.Write(new NetLoginData(GetDeviceId(), "")));

    /// <summary>Shows an advert; answered by <c>OnVideoAdReward</c>.</summary>
    public virtual void ShowAd(int type, string placeId, string slotId) =>
        Timers.After(Scope.Application, AdSeconds, () => bridge.OnVideoAdReward($"{type}#{Success}#{placeId}###"), realTime: true);

    /// <summary>Pays for an order; answered by one <c>PaymentReturnData</c>.</summary>
    public virtual void ToPay(int payId, string payData) => bridge.PaymentReturnData($"{payId}#{Success}");

    /// <summary>Opens the link that joins a chat group, and says whether it could.</summary>
    public virtual bool JoinQQGroup(string key) => false;

    public virtual void CloseAd(int type) { }

    public virtual void Vibrate(int time) { }

    /// <summary>Reports an event to the publisher.</summary>
    public virtual void SentPlumetaEvent(string eventName, string values) { }

    /// <summary>Reports an event to the advertiser; the values read "key|value|key|value".</summary>
    public virtual void SentTeaEvent(string eventName, string values) { }

    public virtual void CopyToClipboard(string input) { }

    /// <summary>Leads the player to a newer version of the program.</summary>
    public virtual void DownloadApp(string url) { }

    /// <summary>Signs the account out.</summary>
    public virtual void OnLoginOut() { }

    /// <summary>The player wants to leave.</summary>
    public virtual void exitGame() { }
}
