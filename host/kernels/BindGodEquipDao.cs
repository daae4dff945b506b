namespace Tavoro;

/// <summary>What the levels of a divine piece cost in relic stone, by its type of price from 1 to 4, and what powers they give.</summary>
public static class BindGodEquipDao
{
    const int CheapestType = 1;
    const int PowerLaw = 1, PercentProperty = 2;

    /// <summary>The cost of the step from a level to the next.</summary>
    public static double UpgradeOneNum(int type, double nowLevel) => type == CheapestType
        ? nowLevel + nowLevel * nowLevel / 2 + (nowLevel % 2 != 0 ? 0.5 : 0)
        : FactorOf(type) * (nowLevel + 1) * (nowLevel + 1);

    /// <summary>The cost of <paramref name="upLevel"/> steps from a level on, rounded.</summary>
    public static double UpgradeNum(double upLevel, int type, double nowLevel)
    {
        var pairs = upLevel * (upLevel + 1);
        var squares = pairs * (2 * upLevel + 1) / 6;
        return Math.Round(type == CheapestType
            ? 0.5 * SquaresAbove(nowLevel - 1) + 0.5 * upLevel * (2 * nowLevel + upLevel - 1) + 0.25 * upLevel
            : FactorOf(type) * SquaresAbove(nowLevel));

        double SquaresAbove(double level) => squares + upLevel * level * level + pairs * level;
    }

    /// <summary>The cost of all steps from level 1 up to the one out of <paramref name="nowLevel"/>, rounded down.</summary>
    public static double CurUpgradeNum(int UpgradeType, double nowLevel) => Math.Floor(UpgradeType switch
    {
        1 => GodUpType1(nowLevel),
        2 => GodUpType2(nowLevel),
        3 => GodUpType3(nowLevel),
        4 => GodUpType4(nowLevel),
        _ => 0,
    });

    /// <summary>That sum for the first type, not rounded; likewise for the others.</summary>
    public static double GodUpType1(double MaxLevel)
    {
        var pairs = MaxLevel * (MaxLevel + 1);
        return MaxLevel / 2 + (pairs * (2 * MaxLevel + 1) / 6 * 0.5 + pairs * 0.5) - (MaxLevel % 2 == 0 ? MaxLevel : MaxLevel - 1) / 4;
    }

    public static double GodUpType2(double MaxLevel) => GodUpType4(MaxLevel) * FactorOf(2);

    public static double GodUpType3(double MaxLevel) => GodUpType4(MaxLevel) * FactorOf(3);

    // Divided last: a sixth has no exact value, and the sum is rounded down afterwards.
    public static double GodUpType4(double MaxLevel) => (MaxLevel + 1) * (MaxLevel + 2) * (2 * (MaxLevel + 1) + 1) / 6 - 1;

    /// <summary>The levels that a stock buys. One step may take all of it; several must cost less.</summary>
    public static double CanUpgradeLevel(int type, double nowLevel, double curStone, double MaxLevel)
    {
        if (UpgradeOneNum(type, nowLevel) > curStone) return 0;

        return new GodLevelSearch(type, nowLevel, curStone, MaxLevel - nowLevel).FromPowerOfTwo(1) ?? 1;
    }

    /// <summary>The special power at a level: in proportion to it, or with <paramref name="Income"/> 1 by a power of it.</summary>
    public static double GodSpecialSkillNum(double level, int Income, int ProType, float Para2) => (Income, ProType) switch
    {
        (not PowerLaw, _) => Para2 * level,
        (_, PercentProperty) => (1 + 0.1 * Math.Pow(level, Para2 / 100)) * 100,
        _ => 1 + 0.1 * Math.Pow(level, Para2),
    };

    /// <summary>The base power at a level.</summary>
    public static double GodBaseSkillNum(float Para1, double level) => Para1 * level;

    static int FactorOf(int type) => type switch { 2 => 2, 3 => 3, 4 => 1, _ => 0 };
}
