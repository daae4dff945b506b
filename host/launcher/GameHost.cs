using System.Net.NetworkInformation;

namespace Tavoro;

/// <summary>What the program around the host tells it.</summary>
/// <param name="ProfileFolder">The folder of everything that this player's installation writes.</param>
/// <param name="ServerAddress">The game server to which every address leads that the player has not set.</param>
public sealed record HostOptions(string ProfileFolder, string ServerAddress)
{
    /// <summary>What the player has set, if the program has read it already.</summary>
    public ConfigOverrides? Overrides { get; init; }

    /// <summary>Gives the asset under a path, or null when there is none.</summary>
    public Func<string, object?> OpenAsset { get; init; } = PackagedAssets.Open;

    /// <summary>Asked only when the server is on another machine.</summary>
    public Func<bool> IsNetworkAvailable { get; init; } = NetworkInterface.GetIsNetworkAvailable;
}

/// <summary>The one way to start and stop the game on a running stage, for the program, its tools and the tests alike.</summary>
public sealed class GameHost : IDisposable
{
    readonly GameEntry entry;

    GameHost(GameEntry entry) => this.entry = entry;

    /// <summary>Has another thread make the launch's first JSON and its first hash, each of which sets up a library.</summary>
    public static void WarmUp() => Task.Run(() =>
        Util.UserMd5(Secrets.Mask(FieldJson.Write(new Dictionary<string, object> { ["text"] = "", ["number"] = 0, ["flag"] = false }))));

    /// <summary>Shows the loading screen and enters the launch; from here on the stage's steps move the game.</summary>
    public static GameHost Start(HostOptions options)
    {
        var node = new Node(nameof(GameEntry), Stage.Root);
        node.Stretch();
        var host = new GameHost(node.Add<GameEntry>());

        // Before the services announce their own ends: the game logic may use them while it shuts down.
        Stage.Stopping += host.Dispose;
        host.entry.Launch(options);
        return host;
    }

    /// <summary>Shuts the game down. The end of the stage does the same; a second call does nothing.</summary>
    public void Dispose() => entry.Shutdown();
}
