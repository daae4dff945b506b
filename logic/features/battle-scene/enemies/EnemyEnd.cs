namespace Tavoro.Hotfix;

/// <summary>How an enemy leaves the field.</summary>
public enum EnemyEnd { Leaves, Falls, Wins }
