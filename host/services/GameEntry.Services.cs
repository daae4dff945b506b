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

public partial class GameEntry
{
    /// <inheritdoc cref="GameEntryBase.GmConfig"/>
    public static new GMConfigComponent GmConfig => (GMConfigComponent)GameEntryBase.GmConfig;

    public static new PlatformComponent Platform => (PlatformComponent)GameEntryBase.Platform;

    /// <summary>Starts the host's services afresh on the running stage. They end with it.</summary>
    public static void StartServices(GMConfigComponent config)
    {
        ServiceInstances.ForgetAll();
        GMDictionaryData.Unload();
        GMTimeUtils.CheckNowTime();
        (NetData.PlayerId, NetData.AreaId) = ("", 0);

        GameEntryBase.GmConfig = config;
        GameEntryBase.Platform = new PlatformComponent();
        GameEntryBase.Setting = new(Stage.Preferences);
        GameEntryBase.WebRequest = new();

        var node = new Node("Services", Stage.Root);
        node.Add<GamePlayerData>();
        node.Add<GameKeyBack>();
        Stage.Stopping += GameEntryBase.WebRequest.Dispose;
        Stage.Stopping += MobileLogHandler.Uninstall;
    }
}
