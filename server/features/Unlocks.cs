namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Which features a role's highest map level has opened, by the table SystemInfo.</summary>
static class Unlocks
{
    const int OpensAtLevel = 1;

    /// <summary>Refuses the command while a feature is closed. The client may hold a level back: it saves it before it asks.</summary>
    public static void Demand(Player player, EnumSystemId feature)
    {
        if (player.Tables.Find<GMSystemInfo>((int)feature) is { UnlockType: OpensAtLevel } row)
            Refusal.Unless(Battle.Record(player).mMaxMapLevel >= row.UnlockVal, ErrorCode.FeatureLocked);
    }
}
