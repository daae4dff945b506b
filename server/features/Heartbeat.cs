namespace Tavoro.Server;

/// <summary>The keep-alive of the home screen.</summary>
static class Heartbeat
{
    /// <summary>Has nothing of its own to do: like any command, it ends the silence and lets the role's day turn.</summary>
    [Command(Command_HeartBeat)]
    static void Beat(Player _) { }
}
