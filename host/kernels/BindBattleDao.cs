using static Tavoro.BindBigNum;

namespace Tavoro;

/// <summary>
/// The growth curves of the battle; big results leave as save text. Client and server must agree to the last digit,
/// so the precision of each literal and the order of the factors are part of the formulas.
/// </summary>
public static class BindBattleDao
{
    /// <summary>The hit points of an ordinary enemy of a map level.</summary>
    public static string ToCalEnemyHp(int level)
    {
        var early = Pow(1.37, Math.Min(level, 200));
        var middle = Pow(1.2, Math.Max(level - 115, 0));
        var late = Pow(1.17, Math.Max(level - 5000, 0));
        var last = Pow(1.3, Math.Max(level - 70000, 0));
        var linear = Max(ConvertNumToBigNum((level * 200L - 22000) / 10), one);
        return (5 * early * middle * late * last * linear).SaveString();
    }

    /// <summary>The factor on a boss's hit points, a tenth more every 200 levels.</summary>
    public static double CalBossHpRoi(int level) => Math.Pow(1.1f, level / 200);

    /// <summary>The damage per second of a hero or a mercenary of a level.</summary>
    public static string GetHeroDps(string basicDps, int level)
    {
        var doublings = (level + 10) / 20 + (int)(level / 1000 * 5.65f) + Math.Max(level - 100, 0) / 60 + Math.Max(level - 10, 0) / 100;
        return (new BindBigNum(basicDps) * Pow(2, doublings) * (float)level).SaveString();
    }

    /// <summary>The gold to start with after a relive from a map level.</summary>
    public static string CalReliveGod(int level) => (700000 * Pow(1.37f, level / 5)).SaveString();

    /// <summary>The gold that the gold super skill pays at a map level.</summary>
    public static string CalSSkillGod(int level) => (50000 * Pow(1.085f, level)).SaveString();

    /// <summary>The relic stones of a relive from a map level.</summary>
    public static string HeroReliveStone(int mapLevel)
    {
        BindBigNum linear = (mapLevel - 60) * 1.5f;
        var growth = 3 * Pow(1.21f, (int)Math.Pow(mapLevel, 0.48f));
        var steepness = (1 + Math.Pow(mapLevel, 1.1f) * 0.00000005) * 1.005f;
        var late = Pow(1.002f, (int)Math.Pow(mapLevel, steepness));
        return (linear + growth + late).SaveString();
    }
}
