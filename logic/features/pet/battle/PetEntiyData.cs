namespace Tavoro.Hotfix;

/// <summary>What the battle pet's unit is shown with.</summary>
public sealed class PetEntiyData : TargetableObjectData
{
    /// <summary>The row of the pet table.</summary>
    public int ConfigId { get; private set; }

    /// <summary>The sound of its blow; 0 for none.</summary>
    public int AtkSound { get; private set; }

    public PetEntiyData Fill(int typeId, int configId, int atkSound)
    {
        ConfigId = configId;
        AtkSound = atkSound;
        FillAsNew(typeId);
        return this;
    }
}
