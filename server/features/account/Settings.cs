namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The switches of the settings, which follow a role from device to device.</summary>
static class Settings
{
    static IEnumerable<string> Keys => PlayerSettingData.Switches.Select(of => of.Key);

    // All are named, so that none keeps on a device what another role has set there.
    [Command(Command_PullPlayerSetting, ReadOnly = true)]
    static PlayerSettingData All(Player player) => new()
    {
        mSettings = [.. Keys.Select(key => new PlayerSetting { mName = key, mValue = Off(player).Contains(key) })],
    };

    [Command(Command_PushPlayerSetting)]
    static PlayerSetting Change(Player player, PlayerSetting wish)
    {
        Refusal.Unless(Keys.Contains(wish.mName), ErrorCode.BadArgument);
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
