namespace Tavoro.Hotfix;

/// <summary>What the click-for-gold unit is shown with.</summary>
public sealed class ClickGodEntiyData : TargetableObjectData
{
    /// <summary>Its entity id, so there is never more than one.</summary>
    public const int FixedId = -7;

    public ClickGodEntiyData Fill(int typeId)
    {
        Fill(FixedId, typeId);
        return this;
    }
}
