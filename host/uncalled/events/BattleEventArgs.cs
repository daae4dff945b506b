namespace Tavoro;

/// <summary>The kinds of <see cref="BattleEventArgs"/>; the game logic numbers its own differently.</summary>
public enum BattleEventType
{
    StartBossStage = 1, PassStage = 2, InitRole = 3, KillEnemy = 4, FailStage = 5, NextStage = 6, BossBattle = 7,
    ExitBossBattle = 8, TouchProp = 9, ChangeBattlePet = 10, UpgradeMercenary = 11, ReliveBattle = 12, FireShadowAttack = 13,
    StopShadowAttack = 14, ClickGod = 15, StopClickGod = 16, DamageEnemy = 17, TouchDrop = 18, ReliveInitRole = 19,
    CreateAltar = 20, DropEquip = 21,
}

/// <summary>The host's channel for the battle.</summary>
public sealed class BattleEventArgs(BattleEventType eventType, object? userData = null)
    : HostChannelEventArgs<BattleEventType>(eventType, userData);
