using System.Collections.Frozen;

namespace Tavoro.Hotfix;

/// <summary>The named commands, events, keys and tuning numbers that the whole game logic shares, one nested class for each kind.</summary>
public static partial class Constant
{
    static readonly FrozenSet<string> mBlack =
    [
        SocketKey.Command_HeartBeat,
        SocketKey.Command_UpdateMoney,
        SocketKey.Command_SendTempProperty,
        SocketKey.Command_StatisticsMoney,
        SocketKey.Command_SaveMapLevel,
        SocketKey.Command_WelfarePushOnlineData,
        SocketKey.Command_SettingStatistics,
        SocketKey.Command_PullRedDot,
        SocketKey.Command_PullOneRedDot,
        SocketKey.Command_SynchronizationTaskEventData,
    ];

    /// <summary>Whether a command is a frequent report: the network log writes it at a quieter level, and no other report goes ahead of it.</summary>
    public static bool GetBlack(string command) => mBlack.Contains(command);
}
