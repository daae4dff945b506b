namespace Tavoro.Server;

/// <summary>The keep-alive of the home screen.</summary>
static class Heartbeat
{
    /// <summary>Like any command it lets the role's day turn, and brings a ban or a maintenance to those who play.</summary>
    [Command(Command_HeartBeat, ReadOnly = true)]
    static void Beat(Player player)
    {
        player.Raise(new Pulse());
    }
}
