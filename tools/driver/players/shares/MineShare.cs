namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>A dig under way; from the first week on a second queue, a lent mercenary, and a sky tree with a harvest to come.</summary>
static class MineShare
{
    /// <summary>After the mercenaries and the friends.</summary>
    const int Late = 10;

    const int Purse = 10_000;

    /// <summary>The steps of the tree in the order in which they were bought.</summary>
    static readonly int[] TreeSteps = [1, 2, 1, 4, 6, 2, 1, 3, 2, 6, 1, 2, 6];

    [On(Order = Late)]
    static void Dig(Player player, Preparing preparing)
    {
        Inventory.Give(player, ArticleType.Pickaxe, preparing.Pick(2, 6, 12));
        player.Ask(Command_MiningOpenOrRefresh, new NetIntValue(1));
        player.Ask(Command_MiningStart, new MiningData.ReqStartData(1, [1, 2, 3, 4, 5], 0));
        if (preparing.Who == PreparedPlayer.Evening) return;

        Mines.Shafts(player).Add(new());
        player.Ask(Command_MiningBattle, new NetIntValue(Mercenaries.Hired(player).Last().mConfigId));
    }

    // The day before, so that the tree is full.
    [On]
    static void Plant(Player player, PreparedDay today)
    {
        if (today.Day != (int)today.Who - 1) return;

        var diamonds = Inventory.Count(player, ArticleType.Diamond);
        Inventory.Give(player, ArticleType.Diamond, Purse);
        foreach (var node in TreeSteps.Take(new Preparing(today.Who).Pick(0, 6, 13)))
            player.Ask(Command_SkyTreeUnLock, new NetIntValue(node));
        Inventory.Take(player, ArticleType.Diamond, Inventory.Count(player, ArticleType.Diamond) - diamonds);
    }
}
