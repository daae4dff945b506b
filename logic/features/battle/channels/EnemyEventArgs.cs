namespace Tavoro.Hotfix;

/// <summary>What the enemy's unit is told. A member without a summary only keeps its number: nobody sends it.</summary>
public enum EnemyEventType
{
    /// <summary>The enemy recoils from a hit.</summary>
    Unattack = 1,

    /// <summary>The enemy leaves the field, at a relive.</summary>
    HideEnemy = 2,
    AltarAttack = 3,
    UnattackUI = 10,
    DeadUI = 11,
}

/// <summary>The enemy's channel.</summary>
public sealed class EnemyEventArgs : ChannelEventArgs<EnemyEventArgs, EnemyEventType>;
