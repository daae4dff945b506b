/*
 * Gives a prepared player divine pieces, museum exhibits and treasures by sending the game's own
 * commands. Each step first grants the price and then asks for the purchase, since a refused
 * command would end the preparation. Dig and Build also leave some currency over.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Divine pieces, exhibits and treasures, and something left to spend on each.</summary>
static class CollectionShare
{
    [On]
    static void Dig(Player player, Preparing preparing)
    {
        // The price is read anew in each round, as it is asked for the player's present state.
        for (var found = 0; found < preparing.Pick(2, 8, 12); found++)
        {
            Inventory.GiveRelicStone(player, DivinePieces.DigPrice(player));
            var row = player.Tables.Row<GMGodEquipInfo>(((RebackSmash)player.Ask(Command_GainGodEquip)!).mId);
            // Later finds get more levels, up to half the maximum. For the week player the fourth
            // find gets 12 + 3 = 15, or 10 if its maximum is 20.
            var levels = Math.Min(preparing.Pick(1, 12, 40) + found, row.MaxLevel / 2);
            Inventory.GiveRelicStone(player, BindGodEquipDao.UpgradeNum(levels, row.UpgradeType, 1));
            player.Ask(Command_UpgradeGodEquip, new GodEquipSendData(row.Id, mLevel: levels));
        }
        Inventory.GiveRelicStone(player, DivinePieces.DigPrice(player) * 2);
    }

    [On]
    static void Build(Player player, Preparing preparing)
    {
        for (var built = 0; built < preparing.Pick(0, 6, 16); built++)
        {
            // Sets are filled one after another. With a PieceCount of 4, built = 5 gives set 2 and
            // the price of its piece 1, counted from 0.
            var set = player.Tables.Row<GMMuseumInfo>(1 + built / MuseumRules.PieceCount);
            Inventory.Give(player, ArticleType.Gouyu, set.BuildPrice(built % MuseumRules.PieceCount));
            player.Ask(Command_BulidMuseumEquip, new EquipSendData(set.Id));
        }
        Inventory.Give(player, ArticleType.Gouyu, preparing.Pick(0, 150, 600));
    }

    [On]
    static void Activate(Player player, Preparing preparing)
    {
        foreach (var treasure in ArtifactLevels.Treasures(player.Tables).Take(preparing.Pick(0, 3, 8)))
        {
            // Levels are bought one at a time because the price depends on the level reached. The
            // week player makes two upgrades on each of three treasures.
            for (var level = 0; level < preparing.Pick(0, 2, 6); level++)
            {
                Rewards.Give(player, ArtifactLevels.PriceAbove(player.Tables, treasure.Id, level), RewardShow.None);
                player.Ask(Command_ArtifactUpgrade, new NetIntValue(treasure.Id));
            }
        }
    }
}
