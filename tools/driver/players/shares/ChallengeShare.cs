namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>The floors of the tower, a beaten field boss and some scrolls, and the powers that a week of descents has paid.</summary>
static class ChallengeShare
{
    [On]
    static void Prepare(Player player, Preparing preparing)
    {
        DragonTower.Clear(player, preparing.Pick(1, 11, 29));
        FieldBosses.Wake(player).Hp = 0;
        Inventory.Give(player, ArticleType.FieldBossCallNum, preparing.Pick(1, 2, 4));
        Inventory.Give(player, ArticleType.WorldBossScore, preparing.Pick(0, 600, 2400));
        foreach (var (index, power) in WorldBossRules.Powers.Index())
            Inventory.Give(player, power, preparing.Pick(0, 0, index % 2 == 0 ? 46 : 38));
    }
}
