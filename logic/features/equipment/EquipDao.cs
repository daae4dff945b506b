namespace Tavoro.Hotfix;

/// <summary>The hero's gear; there is none yet.</summary>
public sealed class EquipDao : SectionDao<EquipDao, GMEquipData>
{
    /// <summary>Whether any gear is worn.</summary>
    public bool HasEquipOfPart() => false;
}

/// <summary>The section of the login snapshot that <see cref="EquipDao"/> keeps.</summary>
public sealed class GMEquipData;
