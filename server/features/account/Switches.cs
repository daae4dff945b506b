namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Switches of the client's behaviour, kept for each account.</summary>
static class Switches
{
    /// <summary>Sets a switch of the player's account and tells the client.</summary>
    public static void Set(Player player, SwitchType id, int value)
    {
        Of(player)[(int)id] = value;
        player.Push(Command_SwitchData, All(player));
    }

    [Snapshot(nameof(AllData.mSwitchData))]
    [Command(Command_SwitchData, ReadOnly = true)]
    static SwitchData All(Player player) =>
        new() { mSwitchItemData = [.. Of(player).Select(set => new SwitchItemData { mId = set.Key, mValue = set.Value })] };

    static Dictionary<int, int> Of(Player player) => player.World.Shared<Values>(player.Role.PlayerId).ById;

    [Saved("switches")]
    sealed class Values
    {
        public Dictionary<int, int> ById = [];
    }
}
