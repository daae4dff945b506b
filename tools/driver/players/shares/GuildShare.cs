namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>A guild of residents, joined as soon as the stage allows, whose page and boss the player has visited every day since.</summary>
static class GuildShare
{
    /// <summary>The place in the area's register of a free guild that begins at level 2.</summary>
    const int Chosen = 2;

    [On]
    static void Attend(Player player, PreparedDay today)
    {
        if (today.Who == PreparedPlayer.Evening) return;

        var guild = Guilds.InArea(player.World, player.Role.AreaId)[Chosen];
        if (!Unlocks.IsOpen(player, EnumSystemId.Union)) return;
        if (Guilds.Of(player) is null) player.Ask(Command_JoinUnion, new SendUnionListId([guild.Id], [guild.JoinMode]));
        if (today.IsToday) return;

        foreach (var task in new[] { UnionTaskData.VisitGuild, UnionTaskData.VisitBoss })
        {
            player.Ask(Command_UnionTaskTypeData, new SendTaskData(task, UnionTaskReport.Done));
            player.Ask(Command_UnionTaskTypeData, new SendTaskData(task, UnionTaskReport.Claim));
        }
    }
}
