using System.Text.Json;

namespace Tavoro.Hotfix;

/// <summary>One request to the game server, over either channel.</summary>
/// <param name="command">One of <see cref="Constant.SocketKey"/>, or for HTTP of <see cref="Constant.NetKey"/>.</param>
/// <param name="data">The payload record, if any.</param>
/// <param name="callBackFc">Told when the socket has taken the request, or when HTTP has answered it.</param>
/// <param name="queue">A request so marked serialises to nothing.</param>
public sealed class HotfixNetData(
    string command, object? data = null, Action<CallBackStatus, string?>? callBackFc = null, bool queue = false)
{
    public const string CommandKey = "mCommand", TimestampKey = "mTimestamp", NetDataKey = "mData", ErrorKey = "mError";
    public const string ChannelIdKey = "mChannelId", DeviceIdKey = "mDeviceId", PlayerIdKey = "mPlayerId", GameTypeKey = "mGameType";
    public const string VersionKey = "mVersion", VersionCodeKey = "mVersionCode", UnHotfixVersionCodeKey = "mUnHotfixVersionCode";

    static int _currentIndex = 1;

    /// <summary>The logged-in player, as the login has named them; empty before.</summary>
    public static string PlayerId { get; set; } = "";

    /// <summary>The chosen area; 0 before the choice.</summary>
    public static int AreaId { get; set; }

    /// <summary>Selects the current keys of the records over their legacy twins.</summary>
    public static bool IsNewCommand { get; set; } = true;

    public string Command { get; } = command;

    public object? RequestData { get; } = data;

    public Action<CallBackStatus, string?>? CallBackFc { get; } = callBackFc;

    public bool Queue { get; } = queue;

    /// <summary>The number of this request in the process, whatever its channel; its answer carries it back.</summary>
    public int Index { get; } = _currentIndex++;

    /// <summary>The distribution channel; empty without a host.</summary>
    public string ChannelId { get; } = GameEntryBase.Platform?.GetChannel() ?? "";

    /// <summary>Milliseconds of the server's clock when it was made or last serialised.</summary>
    public long Time { get; private set; } = GMTimeUtils.CurrentTimeMillis();

    public ERequestConnectType RequestConnectType { get; set; } = ERequestConnectType.RCT_Http;

    /// <summary>Socket only: whether the request is kept, and sent again after every reconnect, until it is answered.</summary>
    public bool AgainSend { get; set; }

    /// <summary>Whether it only asks how things stand, and changes nothing that the player would notice.</summary>
    public bool OnlyAsks { get; init; }

    /// <summary>The step in which it was made.</summary>
    public long Step { get; } = Engine.Time.Frame;

    /// <summary>Whether it is a frequent report, or a command of the login.</summary>
    public bool IsReport => Command == Constant.SocketKey.Command_AllData || Constant.GetBlack(Command);

    /// <summary>Whether it buys several levels at once. What they have cost must be seen before the next tap counts.</summary>
    public bool BuysManyLevels { get; init; }

    /// <summary>HTTP only: a base address to use instead of the command server's.</summary>
    public string UrlStr { get; set; } = "";

    /// <summary>HTTP only: whether <see cref="UrlStr"/> is fetched as it stands, without command and envelope.</summary>
    public bool ThirdPartyUrl { get; set; }

    /// <summary>A finished text, to be sent in place of the envelope.</summary>
    public string SerializedStr { get; set; } = "";

    /// <summary>The JSON text that is sent; empty, with a line in the log, when the payload has none. Stamps <see cref="Time"/>.</summary>
    public string Serialize()
    {
        if (SerializedStr != "") return SerializedStr;

        Time = GMTimeUtils.CurrentTimeMillis();
        if (Queue) return "";

        try
        {
            var payload = RequestData is null ? "{}" : Tool.Serialize(RequestData);
            return ThirdPartyUrl ? payload : Envelope(payload);
        }
        catch (Exception exception)
        {
            // Not only the writer's own: it runs the getters of the record.
            Log.Caught(exception, $"the JSON of command {Command}");
            return "";
        }
    }

    static string Quoted(string text) => JsonSerializer.Serialize(text, RecordJson.Options);

    string Envelope(string payload)
    {
        var gameType = GameEntryBase.DataNode?.TryGetData<int>(HostConstant.Config.GameTypeNode, out var published) == true ? published : 0;
        (string Key, object Json)[] members =
        [
            (CommandKey, Quoted(Command)),
            (TimestampKey, $"\"{Index}\""),
            (ChannelIdKey, Quoted(ChannelId)),
            (NetDataKey, payload),
            (DeviceIdKey, Quoted(GameEntry.GmConfig.DeviceUniqueIdentifier)),
            (PlayerIdKey, Quoted(PlayerId)),
            ("mAreaId", $"\"{AreaId}\""),
            (VersionKey, Quoted(GameEntry.GmConfig.VersionName)),
            ("mApplicationId", Quoted(HostConstant.ApplicationId)),
            (GameTypeKey, gameType),
            (VersionCodeKey, StatedVersions.Instance.Package),
            (UnHotfixVersionCodeKey, StatedVersions.Instance.Code),
        ];
        return $"{{{string.Join(',', members.Select(member => $"\"{member.Key}\":{member.Json}"))}}}";
    }
}
