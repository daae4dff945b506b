namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What a player who pays nothing has of the shops: battle boxes, the packs of the last days, and a spent trial card.</summary>
static class OfferShare
{
    const int FirstSlot = 1, ThirdSlot = 3, ThirdSlotPrice = 200;
    const int Best = 1, Quickest = 3;

    // Ahead of the first boss, so that the first slot does not depend on the dice.
    [On(Order = int.MinValue)]
    static void FillFirstSlot(Player player, PreparedDay today)
    {
        if (today.Day == 1) BattleBoxes.TryDrop(player, Quickest);
    }

    [On]
    static void Play(Player player, PreparedDay today)
    {
        PushedPacks.Review(player);
        if (today is { Who: PreparedPlayer.Month, Day: 1 }) player.Ask(Command_BuyVip, new NetIntValue((int)VIPCardType.FreeCard));
    }

    [On]
    static void Prepare(Player player, Preparing preparing)
    {
        if (preparing.Who == PreparedPlayer.Evening) return;

        Inventory.Give(player, ArticleType.Diamond, ThirdSlotPrice);
        player.Ask(Command_BattleBoxUnlockSlot, new NetIntValue(ThirdSlot));
        BattleBoxes.TryDrop(player, Best);
        player.Ask(Command_BattleBoxOpen, new NetIntValue(FirstSlot));
    }
}
