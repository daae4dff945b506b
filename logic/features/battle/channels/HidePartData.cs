namespace Tavoro.Hotfix;

/// <summary>The pieces that a hero is put together from.</summary>
public enum HeroPart { Weapon, Body, Hand, Head, Pendant, WeaponGas, InbornGas }

/// <summary>Names the part that is shown now, so that its former units hide themselves.</summary>
public readonly record struct HidePartData(HeroPart heroPart, bool isShadow, int partId);
