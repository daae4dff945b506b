using Tavoro.Server;

namespace Tavoro.Desktop;

/// <summary>The game of one profile with its server. Make it before the window and dispose it after, so the server ends last.</summary>
public sealed class DesktopGame : IDisposable
{
    const string Title = "逐曦长歌", Icon = "Icon/skill-sun-face";

    readonly string profile;
    readonly ConfigOverrides overrides;
    readonly string? playersServer;
    readonly Task<GameServer>? localServer;

    /// <summary>Unless the player has set a server, the local one begins to start on other threads.</summary>
    /// <param name="profile">The folder of all that the game and its local server write.</param>
    /// <param name="adjust">Changes how the local server is set up.</param>
    public DesktopGame(string profile, Func<ServerOptions, ServerOptions>? adjust = null)
    {
        GameHost.WarmUp();
        this.profile = profile;
        overrides = ConfigOverrides.Read(profile);
        playersServer = overrides.Server;
        if (playersServer != null) return;

        var options = LocalServerOptions(profile, overrides);
        localServer = GameServer.StartAsync(adjust?.Invoke(options) ?? options);
    }

    /// <summary>The game's own server, once it has started; none when the player has set another.</summary>
    public GameServer? LocalServer => localServer?.GetAwaiter().GetResult();

    /// <summary>The local server of a profile, on which only the accounts that the player has named have the GM right.</summary>
    public static ServerOptions LocalServerOptions(string profile, ConfigOverrides overrides) =>
        new(ServerFolderOf(profile)) { GmAccounts = new LocalAccounts(profile).LoginIdsOf(overrides.GmAccounts) };

    /// <summary>Where the local server of a profile keeps its data.</summary>
    public static string ServerFolderOf(string profile) => Path.Combine(profile, "server");

    /// <summary>Opens the game's window, at a size or as high as the display allows.</summary>
    /// <exception cref="NoWindowException">There is no display or no OpenGL.</exception>
    public static WindowDevice OpenWindow(string profile, (int Width, int Height)? size = null)
    {
        var window = new WindowDevice(Title, profile, size);
        window.SetIcon(Icon);
        return window;
    }

    /// <summary>Starts the host on the running stage.</summary>
    /// <exception cref="IOException">The local server can't start, as when the profile is in use.</exception>
    public void Start()
    {
        var server = playersServer ?? LocalServer!.Address;
        GameHost.Start(new(profile, server) { Overrides = overrides });
    }

    public void Dispose()
    {
        if (localServer is null) return;
        Task.WaitAny(localServer);
        if (localServer.IsCompletedSuccessfully) localServer.Result.Dispose();
    }
}
