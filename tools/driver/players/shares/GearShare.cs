/*
 * Keeps a prepared player's bag small during its days, then dresses the hero on the last one.
 * MakeRoom answers each PreparedDay by selling surplus pieces. Equip answers Preparing: for every
 * part it wears a new piece, then calls Strengthen and Inlay, which grant the materials before
 * sending the commands.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>A full set of worn gear with its strengthening and gems, beside what the bosses of the days before have dropped.</summary>
static class GearShare
{
    const int Parts = 5;

    // Sold as a player would, so that the bosses go on dropping and the bag stays below its warning.
    [On]
    static void MakeRoom(Player player, PreparedDay today)
    {
        var pieces = Gear.Record(player).mEquipData;
        // Week keeps 60 pieces, so 75 in the bag means the 15 poorest are sold. A negative excess
        // takes none, and the command is sent with an empty list.
        var excess = pieces.Count - new Preparing(today.Who).Pick(30, 60, 160);
        var poorest = pieces.OrderBy(piece => (piece.mQuality, piece.mLevel)).Take(excess);
        player.Ask(Command_EquipSell, new NetArray<int>(poorest.Select(piece => piece.mSId)));
    }

    [On]
    static void Equip(Player player, Preparing preparing)
    {
        var (quality, level) = preparing.Pick((2, 6), (3, 100), (4, 220));
        for (var part = 1; part <= Parts; part++)
        {
            // The tables must hold a row for each part at this quality, or First throws.
            var row = player.Tables.All<GMEquipInfo>().First(gear => gear.Part == part && gear.Quality == quality);
            player.Ask(Command_Equip, new NetIntValue(Gear.Add(player, GearRolls.Roll(player.World, row, level)).mSId));
            // The total is shared evenly among the five parts: 6, 60 or 93 levels each.
            Strengthen(player, part, preparing.Pick(30, 300, 465) / Parts);
            Inlay(player, part, preparing.Pick<int[]>([], [2], [3, 2]));
        }

        // Strengthen has granted its own stones, so these are meant for spending later.
        Inventory.Give(player, ArticleType.StrengthenStone, preparing.Pick(60, 900, 4000));
        Inventory.Give(player, ArticleType.AdvancedStone, preparing.Pick(0, 4, 12));
        Inventory.Give(player, ArticleType.UpgradeStone, preparing.Pick(0, 30, 90));
    }

    static void Strengthen(Player player, int part, int levels)
    {
        // Priced from level 0, so the part must not have been strengthened before.
        Inventory.Give(player, ArticleType.StrengthenStone, StrengthenPrices.Stones(0, levels));
        // One command carries at most MostLevels. If that were 10, 93 levels would go out as nine
        // commands of 10 and one of 3.
        foreach (var steps in Enumerable.Range(0, levels).Chunk(StrengthenPrices.MostLevels))
            player.Ask(Command_Strengthen, new IntKeyIntValue(part, steps.Length));
    }

    static void Inlay(Player player, int part, int[] levels)
    {
        foreach (var (slot, level) in levels.Index())
        {
            var gem = player.Tables.All<GMGemInfo>().First(row => row.Part == part && row.Level == level).Id;
            // One gem goes into the slot, and enough for a merge is left in the bag.
            Inventory.Give(player, gem, 1 + GemDao.GemsPerMerge);
            player.Ask(Command_GemInlay, new GemDao.InlayReqData(part, slot, gem));
        }
    }
}
