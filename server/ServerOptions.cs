using System.Diagnostics.CodeAnalysis;

namespace Tavoro.Server;

/// <summary>How a server is set up.</summary>
/// <param name="DataFolder">Where it keeps everything; made when missing. One server at a time may use it.</param>
public sealed record ServerOptions(string DataFolder)
{
    /// <summary>The port on the loopback address; 0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>The login ids of the accounts that may send GM commands.</summary>
    public IReadOnlySet<string> GmAccounts { get; init; } = new HashSet<string>();

    /// <summary>The clock of the game's rules.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>The dice of the game's rules.</summary>
    [SuppressMessage("ApiDesign", "RS0030", Justification = "All the server's chance comes from here.")]
    public Random Random { get; init; } = Random.Shared;

    /// <summary>Classes with marked methods beside the server's own.</summary>
    public IReadOnlyList<Type> ExtraFeatures { get; init; } = [];
}
