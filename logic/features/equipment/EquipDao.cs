namespace Tavoro.Hotfix;

/// <summary>The hero's gear; there is none yet.</summary>
public sealed class EquipDao : SectionDao<EquipDao, GMEquipData>
{
    /// <summary>Whether any gear is worn.</summary>
    public bool HasEquipOfPart() => false;

    /// <summary>The row of the gear that is worn on a part, or null.</summary>
    public GMEquipInfo? GetPartInfo(EnumPart part) => null;
}

/// <summary>Where gear is worn.</summary>
public enum EnumPart { Unknown, Weapon, Body, Head, WeaponGas, InbornGas }

/// <summary>The section of the login snapshot that <see cref="EquipDao"/> keeps.</summary>
public sealed class GMEquipData;
