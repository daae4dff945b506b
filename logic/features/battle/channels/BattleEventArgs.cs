namespace Tavoro.Hotfix;

/// <summary>What the battle's game mode is told. A member without a summary only keeps its number: nobody sends it.</summary>
public enum BattleEventType
{
    /// <summary>A kill has led into the boss stage.</summary>
    StartBossStage = 1,
    PassStage = 2,

    /// <summary>The home screen has opened: build the scene.</summary>
    InitRole = 3,

    /// <summary>The GM tools kill the enemy; carries the <see cref="EnemyType"/> to treat it as.</summary>
    KillEnemy = 4,

    /// <summary>The boss's time has run out.</summary>
    FailStage = 5,
    NextStage = 6,

    /// <summary>The player challenges the boss.</summary>
    BossBattle = 7,

    /// <summary>The player leaves the boss.</summary>
    ExitBossBattle = 8,

    /// <summary>Another pet fights now.</summary>
    ChangeBattlePet = 9,

    /// <summary>A mercenary has gained levels; carries its id.</summary>
    UpgradeMercenary = 10,

    /// <summary>The server has granted a relive.</summary>
    ReliveBattle = 11,

    /// <summary>The hero's shadow appears.</summary>
    FireShadowAttack = 12,

    /// <summary>The hero's shadow leaves.</summary>
    StopShadowAttack = 13,

    /// <summary>The click-for-gold unit appears.</summary>
    ClickGod = 14,

    /// <summary>The click-for-gold unit leaves.</summary>
    StopClickGod = 15,

    /// <summary>Carries the <see cref="BigNum"/> of damage dealt since the previous report.</summary>
    DamageEnemy = 16,
    ReliveInitRole = 17,

    /// <summary>Carries whether the guild's altar stands on the field.</summary>
    CreateAltar = 18,
    DropEquip = 19,

    /// <summary>The hero's unit is shown.</summary>
    CreateHeroSuccess = 20,
    CreateMercenarySuccess = 21,

    /// <summary>The next enemy is due.</summary>
    CreateEnemy = 22,
}

/// <summary>The battle's channel.</summary>
public sealed class BattleEventArgs : ChannelEventArgs<BattleEventArgs, BattleEventType>;
