using static Tavoro.BindBigNum;

namespace Tavoro;

/// <summary>What levels cost when level k costs a0 times q to the power k, and how many of them some money buys.</summary>
public static class BindUserDao
{
    /// <summary>The cost of the hero's first level.</summary>
    public const float A = 5;

    /// <summary>The ratio between the costs of two hero levels.</summary>
    public const float B = 1.075f;

    static BindBigNum FirstHeroLevel => new(A, 0);

    /// <summary>The cost of <paramref name="addLevel"/> levels from <paramref name="curLevel"/> on.</summary>
    public static void GeometricProgression(float a0Ksy, int a0JingDu, float q, int curLevel, int addLevel, out float key, out int jingDu)
    {
        var sum = Cost(new(a0Ksy, a0JingDu), q, curLevel, addLevel);
        key = sum.Key;
        jingDu = sum.JingDu;
    }

    /// <summary>How many levels from <paramref name="curLevel"/> on a sum pays for; never so many that the level overflows.</summary>
    public static int ReverseGeometricProgression(float a0Ksy, int a0JingDu, float q, int curLevel, float sumKey, int sumJingDu)
    {
        var (first, sum) = (new BindBigNum(a0Ksy, a0JingDu), new BindBigNum(sumKey, sumJingDu));
        var levels = Log(sum * (q - 1) / (first * Pow(q, curLevel)) + one, q);
        var whole = (int)MathF.Floor(levels);
        if (whole >= int.MaxValue - curLevel) return int.MaxValue - curLevel;

        // The logarithm may have been rounded to just below a whole number: then the exact cost decides.
        return IsClose(levels, whole + 1) && sum >= Cost(first, q, curLevel, whole + 1) ? whole + 1 : whole;
    }

    /// <summary>The cost of hero levels, as save text.</summary>
    public static string UpgradeCost(int curLevel, int addLevel) => Cost(FirstHeroLevel, B, curLevel, addLevel).SaveString();

    /// <summary>
    /// The hero levels that the money buys, and their cost: all of them up to <paramref name="maxLevel"/>,
    /// or else the next one, whose cost is given even when the money does not reach.
    /// </summary>
    public static void CanUpgradeLevel(
        bool isAll, int curLevel, int maxLevel, float moneyKey, int moneyJingDu, out int count, out float costKey, out int costJingDu)
    {
        if (isAll)
        {
            count = Math.Min(maxLevel - curLevel, ReverseGeometricProgression(A, 0, B, curLevel, moneyKey, moneyJingDu));
            GeometricProgression(A, 0, B, curLevel, count, out costKey, out costJingDu);
            return;
        }

        var cost = FirstHeroLevel * Pow(B, curLevel);
        count = cost <= new BindBigNum(moneyKey, moneyJingDu) ? 1 : 0;
        costKey = cost.Key;
        costJingDu = cost.JingDu;
    }

    /// <summary>The same as one text: the count, "|" and the cost's save text.</summary>
    public static string CanUpgradeLevel(bool isAll, int curLevel, int maxLevel, float moneyKey, int moneyJingDu)
    {
        CanUpgradeLevel(isAll, curLevel, maxLevel, moneyKey, moneyJingDu, out var count, out var costKey, out var costJingDu);
        return $"{count}|{BigText.Save(costKey, costJingDu)}";
    }

    static BindBigNum Cost(BindBigNum first, float q, int curLevel, int addLevel) =>
        first * Pow(q, curLevel) * (Pow(q, addLevel) - one) / (q - 1);

    static bool IsClose(float a, float b) => MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);
}
