using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// Who comes next, and what the scene and the home screen hear of it.
public sealed partial class BattleDao
{
    /// <summary>The full hit points of the kind of enemy that this small stage has.</summary>
    public BigNum EnemyHp => BossStage ? run.Health.Here.Boss : run.Health.Here.Normal;

    /// <summary>The hit points that the enemy on the field has left.</summary>
    public BigNum BattleEnemyHp { get => run.Enemy.Hp; set => run.Enemy.Hp = value; }

    /// <summary>The hit points that the enemy on the field came with.</summary>
    public BigNum MaxHP => run.Enemy.FullHp;

    /// <summary>The share of its hit points that the enemy has left.</summary>
    public float HPRatio => run.Enemy.Ratio;

    /// <summary>The row of the enemy on the field, drawn now if there is none yet.</summary>
    public GMEnemyInfo CurrentEnemyInfo => run.Enemy.Row ??= RandomEnemy(BossStage);

    /// <summary>The rows of the enemies that have been drawn for this level.</summary>
    public IReadOnlyList<GMEnemyInfo> LevelEnemies => run.Roster.All;

    public string EnemyName => CurrentEnemyInfo.EnemyName;

    /// <inheritdoc cref="EnemyRoster.ForcedBossId"/>
    public int GmBossId { get => run.Roster.ForcedBossId; set => run.Roster.ForcedBossId = value; }

    /// <summary>Works out the hit points of this level's enemies; the one on the field keeps its own.</summary>
    public void CalEnemyHp() => run.Health.Enter(Level);

    /// <summary>The hit points that this player meets at a level.</summary>
    public LevelHp ToCalEnemyHp(int level) => run.Health.Of(level);

    /// <summary>The hit points of a level without the player's bonus against them.</summary>
    public LevelHp ToCalEnemyHpExternal(int level) => LevelHealth.Unweakened(level);

    /// <summary>Draws the enemies of this level anew.</summary>
    public void RandomStageEnemy() => run.Roster.Draw(Level, MaxSmallStage);

    /// <summary>The row of this small stage's enemy.</summary>
    public GMEnemyInfo RandomEnemy(bool boss)
    {
        if (!run.Roster.Covers(SmallStage)) RandomStageEnemy();
        return run.Roster.At(SmallStage, boss);
    }

    /// <summary>Puts this small stage's enemy on the field and announces it.</summary>
    public void UpdateEnemyInfo()
    {
        run.Enemy.Row = RandomEnemy(BossStage);
        Push(EventId_Home, UpdateEnemy, DescribeEnemy());
    }

    /// <summary>Asks the scene for the unit of the current enemy.</summary>
    public void CreateEnemy() => Fire(BattleEventType.CreateEnemy);

    HomeBattleData DescribeEnemy() => new(EnemyName, EnemyHp, SmallStage, BossStage);

    void RefillEnemy() => run.Enemy.Fill(EnemyHp);

    void AnnounceFullHp() => Push(EventId_Home, UpdateHP, new EnemyHpData(MaxHP, Roi: 1));
}
