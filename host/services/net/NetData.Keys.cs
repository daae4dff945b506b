namespace Tavoro;

public sealed partial class NetData
{
    static bool isDefaults;

    /// <summary>Whether the keys begin with "m"; otherwise the legacy set is in force.</summary>
    public static bool IsNewCommand { get; private set; } = true;

    public static string CommandKey => IsNewCommand ? "mCommand" : "command";
    public static string TimestampKey => IsNewCommand ? "mTimestamp" : "timestamp";
    public static string NetDataKey => IsNewCommand ? "mData" : "data";
    public static string ErrorKey => IsNewCommand ? "mError" : "error";
    public static string ChannelIdKey => IsNewCommand ? "mChannelId" : "channelId";
    public static string DeviceIdKey => IsNewCommand ? "mDeviceId" : "deviceId";
    public static string PlayerIdKey => IsNewCommand ? "mPlayerId" : "playerId";
    public static string VersionKey => IsNewCommand ? "mVersion" : "version";
    public static string GameTypeKey => IsNewCommand ? "mGameType" : "gameType";

    /// <summary>The role that has logged in; empty before.</summary>
    public static string PlayerId { get; set; } = "";

    /// <summary>The chosen server area; 0 before.</summary>
    public static int AreaId { get; set; }

    /// <summary>Chooses the key set. The first choice, or the first request, settles it for the process.</summary>
    public static void SetNewCommand(bool isNew)
    {
        if (isDefaults) return;

        isDefaults = true;
        IsNewCommand = isNew;
    }
}
