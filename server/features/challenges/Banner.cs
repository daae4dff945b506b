namespace Tavoro.Server;

/// <summary>The guild that a role fights for.</summary>
sealed record Banner(long Id, string Name, int Totem)
{
    /// <summary>Null for a role without a guild.</summary>
    public static Banner? Of(Player player)
    {
        var asked = new GuildChannelAsked();
        player.Raise(asked);
        return asked.GuildId > 0 ? new(asked.GuildId, "", 0) : null;
    }
}
