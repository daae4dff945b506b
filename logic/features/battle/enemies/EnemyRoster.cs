namespace Tavoro.Hotfix;

/// <summary>The enemies drawn for the small stages of one level.</summary>
sealed class EnemyRoster(BattleTotals totals, StageWalk walk)
{
    /// <summary>Every player meets the same boss first.</summary>
    const int FirstBossId = 2012;

    /// <summary>By small stage, the boss last. No small stage is 0: that enemy takes the boss's place in fail mode.</summary>
    readonly List<GMEnemyInfo> RandomEnemyIds = [];

    readonly Dictionary<EnemyType, GMEnemyInfo[]> EnemyInfos = [];

    /// <summary>All that have been drawn.</summary>
    public IReadOnlyList<GMEnemyInfo> All => RandomEnemyIds;

    /// <summary>The row that the GM tools want as the next boss, or 0.</summary>
    public int ForcedBossId { get; set; }

    /// <summary>The boss, wherever the level now ends, or else the ordinary enemy of this small stage.</summary>
    public GMEnemyInfo Pick(bool boss)
    {
        var smallStage = walk.SmallStage;
        if (smallStage >= RandomEnemyIds.Count) Draw();
        if (boss) return TakeForcedBoss() ?? RandomEnemyIds[^1];
        return RandomEnemyIds[smallStage < RandomEnemyIds.Count - 1 ? smallStage : 0];
    }

    /// <summary>Draws the enemies of this level anew.</summary>
    public void Draw()
    {
        RandomEnemyIds.Clear();
        var weights = TypeWeights(walk.Level);
        for (var stage = 0; stage < walk.MaxSmallStage; stage++) RandomEnemyIds.Add(DrawRow(EnemyType.NormalEnemy + Tool.Random(weights)));
        RandomEnemyIds.Add(walk.Level == 1 ? HotfixGameEntry.DataTable.Row<GMEnemyInfo>(FirstBossId) : DrawRow(EnemyType.BossEnemy));
    }

    GMEnemyInfo? TakeForcedBoss()
    {
        var id = ForcedBossId;
        ForcedBossId = 0;
        return id > 0 ? HotfixGameEntry.DataTable.Row<GMEnemyInfo>(id) : null;
    }

    float[] TypeWeights(int level)
    {
        var (EnemyWeights, EnemyLimits) = (ParamDao.Instance.EnemyKindWeights, ParamDao.Instance.EnemyKindFirstLevels);
        return [.. EnemyWeights.Select((weight, i) => level < EnemyLimits[i] ? 0 : weight + Bonus(EnemyType.NormalEnemy + i))];
    }

    float Bonus(EnemyType type) => type switch
    {
        EnemyType.BoxEnemy => (float)totals[EnumPropertyType.BoxEnemy],
        EnemyType.JumpFloorEnemy => (float)totals[EnumPropertyType.JumpEnemy],
        EnemyType.MPEnemy => (float)totals[EnumPropertyType.HpEnemy],
        _ => 0,
    };

    // The last row of a type is a reserve: it is met only when it is the only one.
    GMEnemyInfo DrawRow(EnemyType type)
    {
        if (!EnemyInfos.TryGetValue(type, out var rows))
        {
            EnemyInfos[type] = rows = [.. HotfixGameEntry.DataTable.All<GMEnemyInfo>().Where(row => row.EnemyType == (int)type)];
        }

        if (rows.Length == 0) throw new InvalidDataException($"The table EnemyInfo has no row of EnemyType {(int)type}.");
        return rows[Tool.SameProbability(rows.Length - 1)];
    }
}
