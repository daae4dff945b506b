namespace Tavoro.Server;

/// <summary>Whoever sent an HTTP command. Valid only during that command.</summary>
public sealed class Caller
{
    internal Caller(World world, Envelope request, string socketUrl) => (World, Request, SocketUrl) = (world, request, socketUrl);

    public World World { get; }

    public Envelope Request { get; }

    /// <summary>The account that the envelope names, provided that the caller's device has passed its session check.</summary>
    public Account? Account => Verified(Request.PlayerId);

    /// <summary>The address of this server's socket, without a ticket.</summary>
    internal string SocketUrl { get; }

    internal Account? Verified(Key playerId) =>
        World.Find<Credentials>(playerId)?.Trusts(Request.DeviceId) == true ? World.Find<Account>(playerId) : null;
}
