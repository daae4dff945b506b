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
    /// <param name="profile">The folder of all that the game and its local server write; made when missing.</param>
    /// <param name="adjust">Changes how the local server is set up.</param>
    /// <exception cref="SaveException">The folder can't be written, or a running game uses it.</exception>
    public DesktopGame(string profile, Func<ServerOptions, ServerOptions>? adjust = null)
    {
        GameHost.WarmUp();
        CheckWritable(profile);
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
    /// <exception cref="SaveException">The local server can't use its save.</exception>
    public void Start()
    {
        var server = playersServer ?? LocalServer!.Address;
        GameHost.Start(new(profile, server) { Overrides = overrides });
    }

    static void CheckWritable(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            File.Create(Path.Combine(folder, $"{Environment.ProcessId}.part"), bufferSize: 1, FileOptions.DeleteOnClose).Dispose();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new SaveException(SaveFault.OutOfReach, folder, fault.Message, fault);
        }
    }

    public void Dispose()
    {
        if (localServer is null) return;
        Task.WaitAny(localServer);
        if (localServer.IsCompletedSuccessfully) localServer.Result.Dispose();
    }
}
