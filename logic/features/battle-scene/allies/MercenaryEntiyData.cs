namespace Tavoro.Hotfix;

/// <summary>What a mercenary's unit is shown with.</summary>
public sealed class MercenaryEntiyData : TargetableObjectData
{
    /// <summary>The row of the mercenary table.</summary>
    public int ConfigId { get; private set; }

    public new MercenaryEntiyData Fill(int typeId, int configId)
    {
        ConfigId = configId;
        FillAsNew(typeId);
        return this;
    }
}
