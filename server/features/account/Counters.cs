namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The integers of a role that its client reads: rights, daily counts and test groups.</summary>
static class Counters
{
    /// <summary>A counter; 0 until it is set.</summary>
    public static int Get(Player player, EnumGameData key) => player.State<Values>().ByKey.GetValueOrDefault((int)key);

    /// <summary>Whether the role plays with the numbers of the test group.</summary>
    public static bool IsTestGroup(Player player) => Get(player, EnumGameData.NumABTest) is 1 or 2;

    /// <summary>Sets a counter and tells the client.</summary>
    public static void Set(Player player, EnumGameData key, int value)
    {
        player.State<Values>().ByKey[(int)key] = value;
        player.Push(Command_GameData, new IntKeyIntValue((int)key, value));
    }

    [Snapshot(nameof(AllData.mGameData))]
    static List<IntKeyAndIntValue> All(Player player) =>
        [.. player.State<Values>().ByKey.Select(counter => new IntKeyAndIntValue { mKey = counter.Key, mValue = counter.Value })];

    [Command(Command_GameData, ReadOnly = true)]
    static IntKeyIntValue One(Player player, NetIntValue key) => new(key.Value, Get(player, (EnumGameData)key.Value));

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        foreach (var (key, value) in player.State<Values>().ByKey) player.Push(Command_GameData, new IntKeyIntValue(key, value));
    }

    [Saved("counters")]
    sealed class Values
    {
        public Dictionary<int, int> ByKey = [];
    }
}
