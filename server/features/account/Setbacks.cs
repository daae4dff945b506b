namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Has everybody begin anew from a save that had to be taken back to its copy, and tells each player of it once.</summary>
static class Setbacks
{
    // The clients' own states are ahead of the save: no login may go on from there.
    [On]
    static void Begin(World world, SaveRestored restored)
    {
        foreach (var credentials in world.All<Credentials>()) credentials.Logins.Clear();
        foreach (var player in world.Players.Where(player => !player.IsResident))
            world.Add(player.RoleId, new Setback(restored.CopyTime.ToUnixTimeMilliseconds()));
    }

    [On]
    static void Tell(Player player, Entered _)
    {
        if (player.World.Find<Setback>(player.RoleId) is not { } setback) return;

        player.World.Remove<Setback>(player.RoleId);
        var time = DateTimeOffset.FromUnixTimeMilliseconds(setback.CopyTime).ToLocalTime();
        player.Notify($"存档曾经损坏，\n已恢复到{time:M月d日 HH:mm}的备份。");
    }

    [Saved("setback")]
    sealed record Setback(long CopyTime);
}
