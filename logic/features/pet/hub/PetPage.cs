namespace Tavoro.Hotfix;

/// <summary>A page of the <see cref="PetForm"/>, which has it drawn anew whenever the pets change.</summary>
abstract class PetPage(Node node, PetForm hub, EnumSystemId systemId) : ActivityBase(node)
{
    /// <summary>The feature of its tab.</summary>
    public EnumSystemId SystemId => systemId;

    protected static PetDao Store => PetDao.Instance;

    protected PetForm MainForm => hub;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        hub.SetPetData(RaceOnOpening());
        RefreshUI();
    }

    public abstract void RefreshUI();

    /// <summary>The race that the panel turns to when the page opens.</summary>
    protected virtual int RaceOnOpening() => hub.RaceId;
}
