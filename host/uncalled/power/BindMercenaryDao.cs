using static Tavoro.BindBigNum;

namespace Tavoro;

/// <summary>
/// The host's formulas for mercenaries; big numbers come and go as save text. They are not the rules in play, which the game logic
/// keeps itself: a reincarnation costs one level more here and gets no discount, and equipment grows far more slowly.
/// </summary>
public static class BindMercenaryDao
{
    const int TopLevel = 6000;

    /// <summary>The cost of several levels, times <paramref name="discount"/>; at the highest level, that of the reincarnation.</summary>
    public static string SumCost(
        string[] basicCosts, int reincarnation, int nowLevel, int upgrade, int maxLevel, float baseNum, double discount)
    {
        if (nowLevel > maxLevel) return zero.SaveString();
        if (nowLevel == maxLevel) return ReincarnationCost(basicCosts, baseNum, reincarnation, basicCosts.Length);

        var first = new BindBigNum(basicCosts[reincarnation]);
        BindUserDao.GeometricProgression(first.Key, first.JingDu, baseNum, nowLevel, upgrade, out var key, out var jingDu);
        return (new BindBigNum(key, jingDu) * ConvertNumToBigNum(discount)).SaveString();
    }

    /// <summary>The levels that the money buys when the next one has this cost.</summary>
    public static int GetUpgradeCount(string cost, int level, float baseNum, string money)
    {
        var (first, sum) = (new BindBigNum(cost), new BindBigNum(money));
        var count = BindUserDao.ReverseGeometricProgression(first.Key, first.JingDu, baseNum, curLevel: 0, sum.Key, sum.JingDu);
        return Math.Min(count, TopLevel - level);
    }

    /// <summary>The cost of the next step of a mercenary that has <paramref name="length"/> tiers.</summary>
    public static string GetMercenaryCost(int level, string[] basicCosts, float baseNum, int reincarnation, int length) => level < TopLevel
        ? (new BindBigNum(basicCosts[reincarnation]) * Pow(baseNum, level)).SaveString()
        : ReincarnationCost(basicCosts, baseNum, reincarnation, length);

    /// <summary>The multiple of one piece of equipment.</summary>
    public static double GetEquipMultiple(int level) => level < 1 ? 1 : 5 * Math.Pow(2.25, Steps(level));

    /// <summary>The multiple of a whole set.</summary>
    public static double GetEquipSetMultiple(int level) => level < 1 ? 1 : Math.Pow(5, Steps(level));

    // Every fifth level counts as three.
    static int Steps(int level) => level + 2 * (level / 5);

    static string ReincarnationCost(string[] basicCosts, float baseNum, int tier, int tiers) =>
        (tier < tiers - 1 ? new BindBigNum(basicCosts[tier + 1]) * baseNum : zero).SaveString();
}
