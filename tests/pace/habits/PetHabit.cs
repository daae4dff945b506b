namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Hatches every egg, sends the most useful pet into battle, feeds it, advances it first, and spends spirits.</summary>
class PetHabit() : Habit(EnumSystemId.Pet)
{
    protected static PetDao Store => PetDao.Instance;

    protected override int[] Deeds => [TaskEvent.EggsHatched];

    protected override void Act()
    {
        Do(Store.GetAllPetData);
        DoWhile(() => Store.Record.mPetAd > 0, () => Store.AddPet(PetSendData.ForAdvert));
        if (Held(ArticleType.PegEgg) > 0) Do(() => Store.AddPet(PetSendData.HatchAll));
        if (Store.Record.mPetItemDataList.Where(IsFighter).MaxBy(AsFighter) is not { } best) return;

        if (best.mID != Store.Record.mBattlePetId) Do(() => Store.SendChangePet(best.mID, PetSendData.SendToBattle));
        if (IsOpen(EnumSystemId.PetAdvanced)) Advance(best);
        if (!best.IsFed && Store.GetGMPetInfoByRaceID(best.mID) is { SkillId: > 0 } row && Holds(Tool.GetRewards(row.Food)))
        {
            Do(() => Store.PetFeed(best.mID, 1));
        }

        SpendSpirits();
    }

    /// <summary>Whether the player would send a pet into battle at all.</summary>
    protected virtual bool IsFighter(PetItemData pet) => true;

    /// <summary>The decades of the party's damage with a pet in battle: its blow, and the properties that it gives only there.</summary>
    static double AsFighter(PetItemData pet)
    {
        return BigNum.Log(Store.GetPetDps(pet.mID) + EagerPlayer.Damage + BigNum.one, 10) + Gives(isBattle: true) - Gives(isBattle: false);

        double Gives(bool isBattle) => Store.GetPetParas(pet.mID, isBattle).Sum(property => Worth.Of(property.Id, property.Value));
    }

    /// <summary>The price of a pet's next rank; null while it lacks the level, and at its last.</summary>
    static List<RewardData>? RankPrice(PetItemData pet) =>
        Store.GetPetInfoByID(Store.RaceToId(pet.mID, pet.mRank + 1)) is { } next && next.Rank > pet.mRank && pet.mLevel >= next.UnlockLevel
            ? Tool.GetRewards(next.UnlockCost)
            : null;

    // Those that rest get their first rank with the spirits that the fighter does not wait for, and the food that is most plentiful.
    void Advance(PetItemData fighter)
    {
        if (RankPrice(fighter) is { } own && Holds(own)) Do(() => Store.PetAdvanced(fighter.mID));

        var kept = RankPrice(fighter)?[0].nums ?? 0;
        var resting = Store.Record.mPetItemDataList
            .Where(pet => pet.mRank == 0 && RankPrice(pet) is { } price && Holds(price.Skip(1)))
            .MaxBy(pet => Held(RankPrice(pet)![^1].gid));
        if (resting is not null && Held(ArticleType.AncientPetSpirit) >= kept + RankPrice(resting)![0].nums)
        {
            Do(() => Store.PetAdvanced(resting.mID));
        }
    }

    void SpendSpirits()
    {
        var race = HotfixGameEntry.DataTable.All<GMPetRaceInfo>().First(row => row.Flag == PetRules.RaisedBySpirits).Id;
        var price = Store.GetPetItemDataByID(race) is { } pet
            ? PetRules.UpgradePrice(pet.mLevel)
            : ParamDao.Instance.GetIntValue(PetRules.SummonPriceParam);
        if (Held(ArticleType.AncientPetSpirit) >= price) Do(() => Store.PetUpgrade(race));
    }
}
