namespace Tavoro.Server;

using Tavoro.Hotfix;

// The commands that show how the client copes with trouble.
static partial class GmCommands
{
    const int LongestOutageSeconds = 3600;

    static void CutLink(Player player, GmArgument seconds)
    {
        var (world, outage) = (player.World, TimeSpan.FromSeconds(seconds.Number(0, LongestOutageSeconds)));
        world.Realm.Mishaps.ShutOut(world.Find<Seat>(player.RoleId)!.TicketHash, outage);

        // A link ends behind its last frame, and this one says nothing.
        world.Queue(new(player.RoleId, Frames.Push(Command_HeartBeat, new NetValue()), PushTime.Last));
    }

    static void FailNextCommand(Player player, GmArgument argument)
    {
        var (command, code) = argument;
        var realm = player.World.Realm;
        Refusal.Unless(realm.Features.Command(command.Text) is not null, ErrorCode.BadArgument);
        realm.Mishaps.FailNext(player.RoleId, command.Text, code.Row<GMErrorCodeInfo>(player).Id);
    }
}
