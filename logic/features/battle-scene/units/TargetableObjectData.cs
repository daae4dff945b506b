namespace Tavoro.Hotfix;

/// <summary>What a fighting unit is shown with.</summary>
public abstract class TargetableObjectData : HotfixEntityData
{
    /// <summary>Gives the record its row of the entity table and a new serial id.</summary>
    protected void FillAsNew(int typeId) => Fill(GameEntry.Entity.GenerateSerialId(), typeId);
}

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
