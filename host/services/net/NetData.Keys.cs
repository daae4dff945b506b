using NetKey = Tavoro.HostConstant.NetKey;

namespace Tavoro;

public sealed partial class NetData
{
    static bool isDefaults;

    /// <summary>Whether the keys begin with "m"; otherwise the legacy set is in force.</summary>
    public static bool IsNewCommand { get; private set; } = true;

    public static string CommandKey => IsNewCommand ? NetKey.ActionName3 : NetKey.ActionName;
    public static string TimestampKey => IsNewCommand ? NetKey.TimeName2 : NetKey.TimeName;
    public static string NetDataKey => IsNewCommand ? NetKey.NetData2 : NetKey.NetData1;
    public static string ErrorKey => IsNewCommand ? NetKey.Error2 : NetKey.Error1;
    public static string ChannelIdKey => IsNewCommand ? NetKey.ChannelIdKey2 : NetKey.ChannelIdKey1;
    public static string DeviceIdKey => IsNewCommand ? NetKey.DeviceIdKey2 : NetKey.DeviceIdKey1;
    public static string PlayerIdKey => IsNewCommand ? NetKey.PlayerIdKey2 : NetKey.PlayerIdKey1;
    public static string VersionKey => IsNewCommand ? NetKey.VersionKey2 : NetKey.VersionKey1;
    public static string GameTypeKey => IsNewCommand ? NetKey.GameTypeKey2 : NetKey.GameTypeKey1;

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
