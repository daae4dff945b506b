namespace Tavoro.Server;

using Tavoro.Hotfix;

// The calls for help: who may follow one, how the residents answer, and their own calls.
static partial class FieldBosses
{
    const int CallTooSoon = 30504;
    const int ResidentHelpersParam = 3443, ResidentShareParam = 3444, ResidentCallMinutesParam = 3445;

    /// <summary>A resident calls when its boss has this part of its health left.</summary>
    const int LeftByResident = 3;

    /// <summary>Just below the pace of the heartbeat, so that one resident comes with each.</summary>
    const long ResidentsPause = 10 * TimeSpan.MillisecondsPerSecond;

    /// <summary>The client's wait for the next call begins a moment before the server's.</summary>
    const long CallSlack = 2 * TimeSpan.MillisecondsPerSecond;

    [Command(Command_AssistFieldBoss)]
    static void CallWorld(Player player) => Call(player, ChatType.World, ref player.State<Hunter>().NextWorldCall).IsOpenToWorld = true;

    [Command(Command_UnionFieldBoss)]
    static void CallGuild(Player player)
    {
        Guilds.Demand(player);
        Call(player, ChatType.Union, ref player.State<Hunter>().NextGuildCall).IsOpenToGuild = true;
    }

    [On]
    static void LetResidentHelp(Player player, Pulse _)
    {
        var (world, hunter) = (player.World, player.State<Hunter>());
        if (player.Now < hunter.NextResident || OwnBoss(player) is not { } boss || !(boss.IsOpenToWorld || boss.IsOpenToGuild)) return;

        hunter.NextResident = player.Now + ResidentsPause;
        var residents = Residents.Of(world, player.Role.AreaId);
        if (residents.Count(HasHelped) >= world.Params.GetIntValue(ResidentHelpersParam)) return;
        if (residents.FindAll(resident => !HasHelped(resident) && IsInvited(resident, boss)) is not [_, ..] willing) return;

        var share = double.Parse(world.Params.GetStringValue(ResidentShareParam));
        Hurt(world.Random.Pick(willing), boss, (int)Math.Ceiling(boss.MaxHp * share));
        Tell(player);

        bool HasHelped(Player resident) => boss.Damage.ContainsKey(resident.RoleId);
    }

    [On]
    static void LetResidentCall(Player player, Pulse _)
    {
        var (world, areaId) = (player.World, player.Role.AreaId);
        if (!Unlocks.IsOpen(player, EnumSystemId.FieldBoss) || world.Now < world.Look(() => world.Shared<Wilds>(areaId).NextCall)) return;

        var (wilds, stage) = (world.Shared<Wilds>(areaId), Battle.Record(player).mMaxMapLevel);
        var caller = Residents.Of(world, areaId).MinBy(resident => Math.Abs(Residents.Figures(resident).Stage - stage))!;
        var boss = FieldBoss.Summon(caller, wilds.BossId);
        boss.Hurt(caller.RoleId, boss.MaxHp - boss.MaxHp / LeftByResident);
        boss.IsOpenToWorld = true;
        wilds.BossId = boss.Id;
        wilds.NextCall = world.Now + world.Params.GetIntValue(ResidentCallMinutesParam) * TimeSpan.MillisecondsPerMinute;
        Chat.Post(caller, ChatType.World, Chat.CallForHelp, bossId: boss.Id);
    }

    static FieldBoss Call(Player player, ChatType channel, ref long nextCall)
    {
        var boss = OwnBoss(player) ?? throw WhyGone(player.World, player.State<Hunter>().BossId);
        Refusal.Unless(player.Now >= nextCall, CallTooSoon);
        nextCall = player.Now + player.Params.FieldBossHelpSeconds * TimeSpan.MillisecondsPerSecond - CallSlack;
        Chat.Post(player, channel, Chat.CallForHelp, bossId: boss.Id);
        return boss;
    }

    /// <summary>Whether a call for help against another's boss has reached a role.</summary>
    static bool IsInvited(Player player, FieldBoss boss)
    {
        var caller = player.World.FindPlayer(boss.CallerId)!;
        if (player.RoleId == caller.RoleId) return false;

        return (boss.IsOpenToWorld && player.Role.AreaId == caller.Role.AreaId)
            || (boss.IsOpenToGuild && Guilds.Of(caller) is { } guild && guild.Id == Guilds.IdOf(player.World, player.RoleId));
    }

    /// <summary>The boss of an area's residents, who have one at a time.</summary>
    [Saved("field-boss-wilds")]
    sealed class Wilds
    {
        public long BossId, NextCall;
    }
}
