namespace Tavoro.Hotfix;

/// <summary>The player's god equipment.</summary>
public sealed class GodEquipDao : BaseDao<GodEquipDao>
{
    /// <summary>The pieces owned; none can be won yet.</summary>
    public int mOwnNum => 0;
}
