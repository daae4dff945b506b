namespace Tavoro.Hotfix;

/// <summary>What an enemy's unit is shown with. The hit points that count are those of <see cref="BattleDao"/>.</summary>
public sealed class EnemyEntiyData : TargetableObjectData
{
    /// <summary>The hit points that it came with.</summary>
    public BigNum MaxHP { get; private set; }

    public EnemyType EnemyType { get; private set; }

    /// <summary>The row of the enemy table.</summary>
    public int InfoId { get; private set; }

    /// <summary>The game time from which it is in sight. Blows reach it before that.</summary>
    public double SeenFrom { get; set; }

    public bool IsBoss => EnemyType == EnemyType.BossEnemy;

    public EnemyEntiyData Fill(int typeId, BigNum hp, EnemyType enemyType, int enemyId, Vector2 pos)
    {
        MaxHP = hp;
        EnemyType = enemyType;
        InfoId = enemyId;
        Position = pos;
        FillAsNew(typeId);
        return this;
    }
}
