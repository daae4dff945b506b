using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    const int HighestCounterKey = 999_999;

    readonly Dictionary<EnumGameData, int> dicGameData = [];

    /// <summary>Takes the counters of a login in place of the former ones.</summary>
    public void InitGameData(IEnumerable<IntKeyAndIntValue> gameData)
    {
        dicGameData.Clear();
        foreach (var counter in gameData) dicGameData[(EnumGameData)counter.mKey] = counter.mValue;
    }

    /// <summary>A counter; 0 for one that the server has not named.</summary>
    public int GetGameData(EnumGameData key) => dicGameData.GetValueOrDefault(key);

    /// <summary>Asks the server for the current value of a counter.</summary>
    public void ReqGameData(int key) => Query(Command_GameData, new NetIntValue(key));

    /// <summary>Whether the player's test group plays with the other balance numbers.</summary>
    public bool IsNumABTest() => GetGameData(EnumGameData.NumABTest) is 1 or 2;

    /// <summary>Whether the player's test group has the VIP features.</summary>
    public bool IsVipABTest() => GetGameData(EnumGameData.NumABTest) is 0 or 1;

    /// <summary>Whether the player's test group is offered the gift pack of god equipment.</summary>
    public bool IsGodGraveGiftABTest() => GetGameData(EnumGameData.GodEquipSPGiftABTest) is 4;

    /// <summary>Logs each number that two counters share by mistake.</summary>
    public void ChackGameDataEnum()
    {
        foreach (var key in Enum.GetValues<EnumGameData>().CountBy(key => (int)key).Where(key => key.Value > 1))
            GMDebug.LogError($"EnumGameData key is repeat, key:{key.Key}");
    }

    void ListenForCounters() => On(Command_GameData, (ServerReply reply) =>
    {
        if (Tool.DeSerialize<IntKeyIntValue>(reply.Data) is not { mKey: <= HighestCounterKey } counter) return;

        dicGameData[(EnumGameData)counter.mKey] = counter.mValue;
        Push(EventId_GameData, GameDataUpdate, counter.mKey);
    });
}
