namespace Tavoro.Hotfix;

/// <summary>What the unit of the guild's altar is shown with.</summary>
public sealed class AltarEntiyData : TargetableObjectData
{
    /// <summary>Its entity id, so there is never more than one.</summary>
    public const int FixedId = -6;

    public AltarEntiyData Fill(int typeId)
    {
        Fill(FixedId, typeId);
        return this;
    }
}
