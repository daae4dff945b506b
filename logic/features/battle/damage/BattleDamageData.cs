namespace Tavoro.Hotfix;

/// <summary>Who or what strikes. Each value is also the id of the statistic that counts its damage.</summary>
public enum EnumAttackType { Null, Click, AutoClick, Pet, Altar, Shadow, Skill1, Mercenary, Crit }

/// <summary>One hit on the enemy.</summary>
public readonly record struct BattleDamageData(EnumAttackType AttackType, BigNum Damage, bool IsCrit = false);
