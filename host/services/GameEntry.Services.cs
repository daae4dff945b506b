/*
 * Gives typed access to the host's configuration and platform, and rebuilds the static services
 * for a new run: StartServices first clears state that is kept in statics, then creates the
 * components, and last ties their clean-up to Stage.Stopping.
 */
namespace Tavoro;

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
        NetData.PlayerId = "";
        NetData.AreaId = 0;

        GameEntryBase.GmConfig = config;
        GameEntryBase.Platform = new PlatformComponent();
        GameEntryBase.Setting = new(Stage.Preferences);
        GameEntryBase.WebRequest = new();

        var node = new Node("Services", Stage.Root);
        node.Add<GamePlayerData>();
        node.Add<GameKeyBack>();
        // The handler is bound to the component made above, so it disposes that one even if the
        // property is set anew later.
        Stage.Stopping += GameEntryBase.WebRequest.Dispose;
        Stage.Stopping += MobileLogHandler.Uninstall;
    }
}
