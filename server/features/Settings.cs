namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The switches of the settings, which follow a role from device to device.</summary>
static class Settings
{
    // All are named, so that none keeps on a device what another role has set there.
    [Command(Command_PullPlayerSetting, ReadOnly = true)]
    static PlayerSettingData All(Player player) => new()
    {
        mSettings = [.. PlayerSettingData.Switches.Select(of => new PlayerSetting { mName = of.Key, mValue = Off(player).Contains(of.Key) })],
    };

    [Command(Command_PushPlayerSetting)]
    static PlayerSetting Change(Player player, PlayerSetting wish)
    {
        Refusal.Unless(PlayerSettingData.Switches.Any(of => of.Key == wish.mName), ErrorCode.BadArgument);
        if (wish.mValue) Off(player).Add(wish.mName);
        else Off(player).Remove(wish.mName);
        return new() { mName = wish.mName, mValue = wish.mValue };
    }

    static HashSet<string> Off(Player player) => player.State<Switched>().Off;

    [Saved("settings")]
    sealed class Switched
    {
        public HashSet<string> Off = [];
    }
}
