namespace Tavoro.Hotfix;

/// <summary>The professions of mercenaries.</summary>
public enum EnumMercenaryType { Warrior = 1, Archmage = 2, Archer = 3 }
