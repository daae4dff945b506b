namespace Tavoro.Tests;

using Tavoro.Server;

/// <summary>The real server on a free port and a temporary folder, with the levers that a test needs.</summary>
sealed class TestServer : IDisposable
{
    readonly TempFolder folder;
    readonly HashSet<string> gmAccounts = [];
    readonly ServerOptions options;
    GameServer? running;

    /// <param name="clock">The clock of the rules; one that stands still unless given.</param>
    /// <param name="features">Classes with marked methods beside the server's own.</param>
    public TestServer(TimeProvider? clock = null, params Type[] features) : this(new(), clock, features)
    {
    }

    /// <summary>A server on a folder that may hold a save already, and is its own from now on.</summary>
    public TestServer(TempFolder data, TimeProvider? clock, params Type[] features)
    {
        folder = data;
        options = new(folder.Path)
        {
            Clock = clock ?? new TestClock(),
            Random = new(1),
            GmAccounts = gmAccounts,
            ExtraFeatures = features,
        };
        running = GameServer.Start(options);
        options = options with { Port = running.Port };
        Address = running.Address;
    }

    /// <summary>Raised after each lever, so that a client on a simulated clock can wait for what it has caused.</summary>
    public event Action? Acted;

    /// <summary>Stays the same over restarts.</summary>
    public string Address { get; }

    public string DataFolder => folder.Path;

    GameServer Running => running ?? throw new InvalidOperationException("The server is stopped.");

    /// <summary>Reads or changes the world as a command would; saved and pushed when it returns.</summary>
    public T Run<T>(Func<World, T> work)
    {
        var result = Running.Run(work);
        Acted?.Invoke();
        return result;
    }

    /// <summary>Reads or changes a role as a command would; saved and pushed when it returns.</summary>
    public T For<T>(long roleId, Func<Player, T> work) =>
        Run(world => work(world.FindPlayer(roleId) ?? throw new ArgumentException($"No role {roleId}.", nameof(roleId))));

    /// <inheritdoc cref="For{T}"/>
    public void For(long roleId, Action<Player> work) => For(roleId, player =>
    {
        work(player);
        return player.RoleId;
    });

    public void GrantGm(long roleId) => For(roleId, player => gmAccounts.Add(player.Account!.LoginId));

    /// <summary>Writes what the operator has decided: bans, closed areas, the lowest version.</summary>
    public void Order(string json) => File.WriteAllText(Path.Combine(DataFolder, "orders.json"), json);

    public void CutLink(long roleId)
    {
        Running.CutLink(roleId);
        Acted?.Invoke();
    }

    public void Stop()
    {
        running?.Dispose();
        running = null;
        Acted?.Invoke();
    }

    /// <summary>Stops the server if it runs, and starts it on the same port and data.</summary>
    public void Restart()
    {
        running?.Dispose();
        running = GameServer.Start(options with { Random = new(1) });
        Acted?.Invoke();
    }

    public void Dispose()
    {
        running?.Dispose();
        folder.Dispose();
    }
}
