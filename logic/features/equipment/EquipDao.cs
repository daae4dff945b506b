namespace Tavoro.Hotfix;

/// <summary>The hero's gear; there is none yet.</summary>
public sealed class EquipDao : BaseDao<EquipDao>
{
    /// <summary>Whether any gear is worn.</summary>
    public bool HasEquipOfPart() => false;
}
