namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The stage and the hero's level, before all other shares; gold and diamonds, after them.</summary>
static class HeroShare
{
    const int First = -100, Last = 100;

    /// <summary>The gold held buys so many hero levels.</summary>
    const int AffordableLevels = 25;

    /// <summary>The stage that a player has reached by now.</summary>
    public static int StageOf(PreparedPlayer who) => new Preparing(who).Pick(125, 1300, 3250);

    [On(Order = First)]
    static void Advance(Player player, PreparedDay today) =>
        player.Ask(Command_SaveMapLevel, new UserSendData { mLevel = StageOf(today.Who) * today.Day / (int)today.Who, mDps = "0" });

    [On(Order = First)]
    static void BuyLevels(Player player, Preparing preparing)
    {
        var level = Profiles.Record(player).mRoleLevel;
        var count = preparing.Pick(520, 3900, 8800) - level;
        var price = HeroLevels.Price(level, count);
        player.Ask(Command_HeroUpgrade, new UserSendData { mLevel = count, mNeedKey = price.Key, mNeedJingDu = price.JingDu });
    }

    [On(Order = Last)]
    static void FillPurse(Player player, Preparing preparing)
    {
        Heroes.SetGold(player, HeroLevels.Price(Profiles.Record(player).mRoleLevel, AffordableLevels));
        OwedGold.Confirm(player, long.MaxValue);

        var lacking = preparing.Pick(400, 900, 2000) - Inventory.Count(player, ArticleType.Diamond);
        if (lacking > 0) Inventory.Give(player, ArticleType.Diamond, lacking);
        if (lacking < 0) Inventory.Take(player, ArticleType.Diamond, -lacking);
    }
}
