namespace Tavoro.Hotfix;

/// <summary>The player's pets.</summary>
public sealed class PetDao : SectionDao<PetDao, PetData>
{
    /// <summary>The damage of the battle pet; there is none yet.</summary>
    public BigNum PetDps => BigNum.zero;

    /// <summary>The kinds of pet that the player has; none can be hatched yet.</summary>
    public int UnlockPetNum() => 0;

    /// <summary>The player's pet of a race, or null; none can be hatched yet.</summary>
    public PetItemData? GetPetItemDataByID(int id) => null;

    /// <summary>The row of a race at the player's rank, or null. The lowest rank has the race's own id.</summary>
    public GMPetInfo? GetGMPetInfoByRaceID(int raceId) => HotfixGameEntry.DataTable.Find<GMPetInfo>(raceId);

    /// <summary>The id of the row of a race at the player's rank; no pet can be raised yet.</summary>
    public int RaceToId(int raceId) => raceId;

    /// <summary>The id of the row of a race at a rank; the race's own id for a rank that it doesn't have.</summary>
    public int RaceToId(int raceId, int rank) =>
        HotfixGameEntry.DataTable.Find<GMPetRaceInfo>(raceId)?.RankId.ElementAtOrDefault(rank) is > 0 and var id ? id : raceId;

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

    public List<PetItemData> mPetItemDataList = [];
}

/// <summary>A pet of the player.</summary>
public sealed class PetItemData
{
    public int mLevel;
}
