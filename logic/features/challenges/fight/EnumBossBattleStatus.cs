namespace Tavoro.Hotfix;

/// <summary>Where a boss fight stands: under way, reported, showing its result, closing.</summary>
public enum EnumBossBattleStatus { Start, Stop, Reward, End }
