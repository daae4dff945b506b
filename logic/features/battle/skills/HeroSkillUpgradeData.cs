namespace Tavoro.Hotfix;

/// <summary>The level that an active skill has reached.</summary>
public sealed record HeroSkillUpgradeData(int Id, int Level);
