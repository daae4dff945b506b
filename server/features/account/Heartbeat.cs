namespace Tavoro.Server;

/// <summary>The keep-alive of the home screen.</summary>
static class Heartbeat
{
    /// <summary>Like any command it lets the role's day turn; it is also how a ban or a maintenance reaches those who play.</summary>
    [Command(Command_HeartBeat, ReadOnly = true)]
    static void Beat(Player player)
    {
        Admission.Review(player);
        player.Raise(new Pulse());
    }
}
