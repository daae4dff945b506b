namespace Tavoro.Hotfix;

/// <summary>Where gear is worn: the rows of the table PartInfo.</summary>
public enum EnumPart { Unknown, Weapon, Body, Head, WeaponGas, InbornGas }
