namespace Tavoro.Server;

/// <summary>The activity of the day, of each member and of its guild, which calls the special boss.</summary>
static class GuildActivity
{
    const int PointsParam = 2305;

    /// <summary>In the order of their points in the parameter row.</summary>
    public enum Deed { ShowingUp, Donation, Fight }

    public static void Add(Player member, Guild guild, Deed deed, int times = 1)
    {
        var points = member.Params.GetArrayValue<int>(PointsParam)[(int)deed] * times;
        guild.Today.Activity += points;
        if (!member.IsResident) GuildDeeds.Of(member).Activity += points;
    }

    // The client sends it unasked, also without a guild. It counts once a day.
    [Command(Command_UninoAddActivity)]
    static void ShowUp(Player player)
    {
        if (Guilds.Of(player) is not { } guild || GuildDeeds.Of(player).HasShownUp) return;

        GuildDeeds.Of(player).HasShownUp = true;
        Add(player, guild, Deed.ShowingUp);
        Guilds.Tell(player.World, guild);
    }
}
