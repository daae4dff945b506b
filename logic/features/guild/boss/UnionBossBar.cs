namespace Tavoro.Hotfix;

/// <summary>
/// The bar of a fight. Its top is the sum of the boss's bars up to the first that the guild's total has not filled,
/// and it counts only what has been dealt since it was chosen.
/// </summary>
public sealed class UnionBossBar
{
    readonly IEnumerable<int> bars;

    /// <param name="bars">The hit points of each bar, in their order.</param>
    /// <param name="total">The guild's damage so far.</param>
    public UnionBossBar(IEnumerable<int> bars, double total)
    {
        (this.bars, BossCurHp) = (bars, total);
        ChangeMaxHp();
    }

    /// <summary>The top of the bar.</summary>
    public double BossMaxHp { get; private set; }

    /// <summary>How far the bar is filled.</summary>
    public double CurHpShow { get; private set; }

    double BossCurHp { get; set; }

    /// <summary>Adds a blow, and says whether it has brought the next bar.</summary>
    public bool Add(double damage)
    {
        BossCurHp += damage;
        CurHpShow += damage;
        if (CurHpShow <= BossMaxHp) return false;

        ChangeMaxHp();
        return true;
    }

    void ChangeMaxHp()
    {
        CurHpShow = 0;
        BossMaxHp = 0;
        foreach (var hitPoints in bars)
        {
            BossMaxHp += hitPoints;
            if (BossMaxHp > BossCurHp) return;
        }

        BossMaxHp += BossCurHp;
    }
}
