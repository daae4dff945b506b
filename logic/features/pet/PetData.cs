namespace Tavoro.Hotfix;

/// <summary>A role's pets and eggs. The answer to a hatch holds only the pets that came out, and the number of their eggs.</summary>
public sealed class PetData
{
    public int mPetId;

    /// <summary>The races that the role has.</summary>
    public int mUnlockNum;

    /// <summary>The moment from which the wait for the next egg is counted, in milliseconds since 1970.</summary>
    public long mEggTime;

    public long mEggNum;

    /// <summary>The race of the pet that fights beside the hero; 0 for none.</summary>
    public int mBattlePetId;

    public List<PetItemData> mPetItemDataList = [];

    /// <summary>The pets that adverts may still bring today.</summary>
    public int mPetAd;

    public int PetId => mPetId;
    public int UnlockNum => mUnlockNum;
    public long EggNum => mEggNum;
    public int BattlePetId => mBattlePetId;
    public List<PetItemData> PetItemDataList => mPetItemDataList;
    public int PetAd => mPetAd;

    /// <summary><see cref="mEggTime"/> as decimal text.</summary>
    public string EggTime { get => $"{GetEggTime()}"; set => SetEggTime(long.Parse(value)); }

    public long GetEggTime() => mEggTime;

    public void SetEggTime(long time) => mEggTime = time;
}
