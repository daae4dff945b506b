namespace Tavoro;

public partial class GameEntryBase
{
    /// <summary>The configuration of this run; absent until the host has started.</summary>
    public static GMConfigComponentBase GmConfig { get; set; } = null!;

    public static PlatformComponentBase Platform { get; set; } = null!;

    /// <summary>The local settings, which share their keys with the engine's preferences.</summary>
    public static SettingComponent Setting { get; set; } = null!;

    public static WebRequestComponent WebRequest { get; set; } = null!;
}
