namespace Tavoro.Hotfix;

/// <summary>The player's god equipment.</summary>
public sealed class GodEquipDao : SectionDao<GodEquipDao, GodEquipData>
{
    /// <summary>The pieces owned; none can be won yet.</summary>
    public int mOwnNum => 0;
}

/// <summary>The section of the login snapshot that <see cref="GodEquipDao"/> keeps.</summary>
public sealed class GodEquipData;
