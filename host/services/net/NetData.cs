namespace Tavoro;

/// <summary>One command of the host's own HTTP protocol, numbered apart from those of the game logic.</summary>
public sealed partial class NetData : GMModelBase
{
    static int _currentIndex = 1;

    public NetData(
        string command, object? data, Action<CallBackStatus, object?>? callBackFc, bool queue = false, bool asyn = true, bool sel = false)
    {
        (Command, RequestData, CallBackFc) = (command, data, callBackFc);
        (Queue, Asyn, Sel) = (queue, asyn, sel);
        SetNewCommand(IsNewCommand);
    }

    public string Command { get; }

    public object? RequestData { get; }

    public Action<CallBackStatus, object?>? CallBackFc { get; }

    /// <summary>A request so marked serialises to nothing.</summary>
    public bool Queue { get; }

    /// <summary>Recorded only. A request that is added again without it takes it from the one that is pending.</summary>
    public bool Asyn { get; set; }

    /// <summary>Whether the payload's own text is embedded instead of its JSON form.</summary>
    public bool Sel { get; }

    /// <summary>The number that travels as the timestamp and comes back with the reply.</summary>
    public int Index { get; } = _currentIndex++;

    public string ChannelId { get; } = GameEntryBase.Platform.GetChannel();

    /// <summary>Milliseconds of the server's clock when it was made or last serialised.</summary>
    public long Time { get; private set; } = GMTimeUtils.CurrentTimeMillis();

    /// <summary>A base address to use instead of the command server's.</summary>
    public string UrlStr { get; set; } = "";

    /// <summary>Whether <see cref="UrlStr"/> is fetched as it stands, without command and envelope.</summary>
    public bool ThirdPartyUrl { get; set; }

    public ERequestStatus RequestStatus { get; set; } = ERequestStatus.RS_MYDATA;

    public ERequestConnectType RequestConnectType { get; set; } = ERequestConnectType.RCT_Http;

    /// <summary>The decoded reply.</summary>
    public object? ResponseData { get; set; }

    /// <summary>The JSON text that is sent. Stamps <see cref="Time"/>.</summary>
    public string Serialize()
    {
        Time = GMTimeUtils.CurrentTimeMillis();
        if (Queue) return "";

        var payload = RequestData is null ? "{}" : Sel ? $"{RequestData}" : FieldJson.Write(RequestData);
        return ThirdPartyUrl ? payload : Envelope(payload);
    }

    /// <summary>Reads the reply's data as a <typeparamref name="T"/>; no text leaves <see cref="ResponseData"/> as it is.</summary>
    public void DeSerialize<T>(string? value)
    {
        if (!value.IsNullOrEmpty()) ResponseData = ClassFactory.GetClassByName<T>(value);
    }

    string Envelope(string payload)
    {
        var gameType = GameEntryBase.DataNode?.TryGetData<int>(HostConstant.Config.GameTypeNode, out var published) == true ? published : 0;
        (string Key, string Json)[] members =
        [
            (CommandKey, FieldJson.Write(Command)),
            (TimestampKey, $"\"{Index}\""),
            (ChannelIdKey, FieldJson.Write(ChannelId)),
            (NetDataKey, payload),
            (DeviceIdKey, FieldJson.Write(GameEntryBase.GmConfig.DeviceUniqueIdentifier)),
            (PlayerIdKey, FieldJson.Write(PlayerId)),
            ("mAreaId", $"\"{AreaId}\""),
            (VersionKey, FieldJson.Write(GameEntry.GmConfig.VersionName)),
            (GameTypeKey, $"{gameType}"),
        ];
        return $"{{{string.Join(',', members.Select(member => $"\"{member.Key}\":{member.Json}"))}}}";
    }
}
