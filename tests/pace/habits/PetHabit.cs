namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Hatches every egg, sends the strongest pet into battle, feeds and advances it, and spends spirits.</summary>
sealed class PetHabit() : Habit(EnumSystemId.Pet)
{
    static PetDao Store => PetDao.Instance;

    protected override int[] Deeds => [TaskEvent.EggsHatched];

    protected override void Act()
    {
        Do(Store.GetAllPetData);
        DoWhile(() => Store.Record.mPetAd > 0, () => Store.AddPet(PetSendData.ForAdvert));
        if (Held(ArticleType.PegEgg) > 0) Do(() => Store.AddPet(PetSendData.HatchAll));
        if (Store.Record.mPetItemDataList.MaxBy(pet => BigNum.Log(Store.GetPetDps(pet.mID) + BigNum.one, 10)) is not { } best) return;

        if (best.mID != Store.Record.mBattlePetId) Do(() => Store.SendChangePet(best.mID, PetSendData.SendToBattle));
        if (IsOpen(EnumSystemId.PetAdvanced)) Advance(best);
        if (!best.IsFed && Store.GetGMPetInfoByRaceID(best.mID) is { SkillId: > 0 } row && Holds(Tool.GetRewards(row.Food)))
        {
            Do(() => Store.PetFeed(best.mID, 1));
        }

        SpendSpirits();
    }

    void Advance(PetItemData pet)
    {
        var next = Store.GetPetInfoByID(Store.RaceToId(pet.mID, pet.mRank + 1))!;
        if (next.Rank > pet.mRank && pet.mLevel >= next.UnlockLevel && Holds(Tool.GetRewards(next.UnlockCost)))
        {
            Do(() => Store.PetAdvanced(pet.mID));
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
