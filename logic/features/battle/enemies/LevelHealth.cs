namespace Tavoro.Hotfix;

/// <summary>The full hit points of a level's ordinary enemies and of its boss.</summary>
public readonly record struct LevelHp(BigNum Normal, BigNum Boss);

/// <summary>Scales the curve of hit points to the player.</summary>
sealed class LevelHealth(BattleTotals totals, StageWalk walk)
{
    const float BossFactor = 4.4f;
    const double HighestBossGrowth = 2.5;
    const int TestGroupLevelsPerStep = 1500;
    const double TestGroupStep = 1e7;

    readonly Dictionary<int, BigNum> cacheEnemyHp = [];

    /// <summary>The hit points without the player's bonus against them.</summary>
    public static LevelHp Unweakened(int level) => WithBoss(level, Curve(level));

    /// <summary>The hit points at the level that is being fought.</summary>
    public LevelHp Here { get; private set; } = new(BigNum.one, BigNum.one);

    /// <summary>The hit points of the kind of enemy that this small stage has.</summary>
    public BigNum EnemyHp => walk.BossStage ? Here.Boss : Here.Normal;

    /// <summary>Works out the hit points of this level's enemies; the one on the field keeps its own.</summary>
    public void Refresh() => Here = Of(walk.Level);

    /// <summary>The hit points that this player meets at a level.</summary>
    public LevelHp Of(int level)
    {
        if (!cacheEnemyHp.TryGetValue(level, out var hp)) cacheEnemyHp[level] = hp = Curve(level);
        return WithBoss(level, BigNum.Max(hp / totals[EnumPropertyType.EnemyHpDelRoi], BigNum.one));
    }

    static BigNum Curve(int level) => new(BindBattleDao.ToCalEnemyHp(level));

    static LevelHp WithBoss(int level, BigNum normal)
    {
        if (UserDao.Instance.IsNumABTest())
        {
            var steps = level / TestGroupLevelsPerStep;
            normal *= BigNum.Pow(Math.Max(steps, 1) * TestGroupStep, steps);
        }

        return new(normal, normal * BossFactor * (float)Math.Min(HighestBossGrowth, BindBattleDao.CalBossHpRoi(level)));
    }
}
