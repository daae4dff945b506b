namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Which features a role's highest map level has opened, by the table SystemInfo.</summary>
static class Unlocks
{
    const int OpensAtLevel = 1;

    /// <summary>Refuses the command while a feature is closed. The client may hold a level back: it saves it before it asks.</summary>
    public static void Demand(Player player, EnumSystemId feature) => Refusal.Unless(IsOpen(player, feature), ErrorCode.FeatureLocked);

    /// <summary>Whether the saved level has opened a feature.</summary>
    public static bool IsOpen(Player player, EnumSystemId feature) =>
        player.Tables.Find<GMSystemInfo>((int)feature) is not { UnlockType: OpensAtLevel } row
        || Battle.Record(player).mMaxMapLevel >= row.UnlockVal;
}
