namespace Tavoro.Hotfix;

/// <summary>The player's pets.</summary>
public sealed class PetDao : SectionDao<PetDao, PetData>
{
    /// <summary>The kinds of pet that the player has; none can be hatched yet.</summary>
    public int UnlockPetNum() => 0;

    /// <summary>Lets the battle pet follow the hero's damage; there is none yet.</summary>
    public void UpdatePetDps()
    {
    }
}

/// <summary>The section of the login snapshot that <see cref="PetDao"/> keeps.</summary>
public sealed class PetData;
