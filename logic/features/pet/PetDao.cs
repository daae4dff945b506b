namespace Tavoro.Hotfix;

/// <summary>The player's pets.</summary>
public sealed class PetDao : SectionDao<PetDao, PetData>
{
    /// <summary>The damage of the battle pet; there is none yet.</summary>
    public BigNum PetDps => BigNum.zero;

    /// <summary>The kinds of pet that the player has; none can be hatched yet.</summary>
    public int UnlockPetNum() => 0;

    /// <summary>The row of a race at the player's rank, or null. The lowest rank has the race's own id.</summary>
    public GMPetInfo? GetGMPetInfoByRaceID(int raceId) => HotfixGameEntry.DataTable.Find<GMPetInfo>(raceId);

    /// <summary>Lets the battle pet follow the hero's damage; there is none yet.</summary>
    public void UpdatePetDps()
    {
    }
}

/// <summary>The section of the login snapshot that <see cref="PetDao"/> keeps.</summary>
public sealed class PetData
{
    /// <summary>The race of the pet that fights beside the hero; 0 for none.</summary>
    public int mBattlePetId;
}
