namespace Tavoro.Hotfix;

/// <summary>The kinds of enemy, by what their death brings.</summary>
public enum EnemyType
{
    NormalEnemy = 1,

    /// <summary>Pays more gold and may drop goods.</summary>
    BoxEnemy = 2,

    /// <summary>Skips levels.</summary>
    JumpFloorEnemy = 3,

    /// <summary>Halves the level.</summary>
    ReduceEnemy = 4,

    /// <summary>Gives a tenth of the hero's MP.</summary>
    MPEnemy = 5,

    BossEnemy = 10,
}
