using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// The enemy on the field: who it is and how much it can take.
public sealed partial class BattleDao
{
    /// <summary>So few hit points show as an empty bar.</summary>
    static readonly BigNum LeastShownHp = 0.1;

    LevelHp levelHp = new(BigNum.one, BigNum.one);
    GMEnemyInfo? mEnemyInfo;

    /// <summary>The full hit points of the kind of enemy that this small stage has.</summary>
    public BigNum EnemyHp { get; set; }

    /// <summary>The hit points that the enemy on the field has left.</summary>
    public BigNum BattleEnemyHp { get; set; }

    /// <summary>The hit points that the enemy on the field came with.</summary>
    public BigNum MaxHP { get; private set; }

    /// <summary>The share of its hit points that the enemy has left.</summary>
    public float HPRatio => BattleEnemyHp > LeastShownHp ? (float)(BattleEnemyHp / MaxHP) : 0;

    /// <summary>The row of the enemy on the field, drawn now if there is none yet.</summary>
    public GMEnemyInfo CurrentEnemyInfo => mEnemyInfo ??= RandomEnemy(BossStage);

    /// <summary>The rows of the enemies that have been drawn for this level.</summary>
    public IReadOnlyList<GMEnemyInfo> LevelEnemies => run.Roster.All;

    public string EnemyName => CurrentEnemyInfo.EnemyName;

    /// <summary>The row that the GM tools want as the next boss, or 0.</summary>
    public int GmBossId { get; set; }

    /// <summary>Works out the hit points of this level's enemies; the one on the field keeps its own.</summary>
    public void CalEnemyHp()
    {
        levelHp = ToCalEnemyHp(Level);
        EnemyHp = BossStage ? levelHp.Boss : levelHp.Normal;
    }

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
        if (!boss || GmBossId <= 0) return run.Roster.At(SmallStage, boss);

        var forcedId = GmBossId;
        GmBossId = 0;
        return HotfixGameEntry.DataTable.Row<GMEnemyInfo>(forcedId);
    }

    /// <summary>Puts this small stage's enemy on the field and announces it.</summary>
    public void UpdateEnemyInfo()
    {
        mEnemyInfo = RandomEnemy(BossStage);
        Push(EventId_Home, UpdateEnemy, DescribeEnemy());
    }

    /// <summary>Asks the scene for the unit of the current enemy.</summary>
    public void CreateEnemy() => Fire(BattleEventType.CreateEnemy);

    HomeBattleData DescribeEnemy() => new(EnemyName, EnemyHp, SmallStage, BossStage);

    void RefillEnemy() => BattleEnemyHp = MaxHP = EnemyHp;

    void AnnounceFullHp() => Push(EventId_Home, UpdateHP, new EnemyHpData(MaxHP, Roi: 1));
}
