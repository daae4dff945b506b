namespace Tavoro.Hotfix;

/// <summary>What a fighting unit is shown with.</summary>
public abstract class TargetableObjectData : HotfixEntityData
{
    /// <summary>Gives the record its row of the entity table and a new serial id.</summary>
    protected void FillAsNew(int typeId) => Fill(GameEntry.Entity.GenerateSerialId(), typeId);
}
