/*
 * Applies the server's answers to the pet record, through handlers that InitData registers by
 * command. A full record is taken in whole, while the other answers change single pets or the egg
 * time. What depends on the change, such as power, tasks and open forms, is told afterwards.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// What the server's answers change.
public sealed partial class PetDao
{
    static void ShowPet(int race, bool isNew = false) =>
        MallDao.Instance.ShowRewards(new([new() { mId = race, mCount = 1, mType = PetRules.GoodsType, mRare = isNew }]));

    void RecEggTime(PetData reply)
    {
        GMDebug.LogWarning("Command_UpdateEggNum");
        Record.mEggTime = reply.mEggTime;
    }

    void RecPetData(PetData record)
    {
        GMDebug.LogWarning("Command_PetData");
        if (choices.PutOff()) return;

        // Read before the new record comes in, because RaceToId looks up the rank in the current
        // one. Comparing row ids instead of races also catches a new rank of the same pet.
        var fighter = RaceToId(Record.mBattlePetId);
        base.InitData(record);
        record.mPetItemDataList.Sort(PetSort);

        if (RaceToId(record.mBattlePetId) != fighter) OnChangePet();
        else RefreshPower();
        LoadPetCollectProperty();
        PushTaskEvent(TaskEvent.PetLevels, TotalPetLevel());
        PushTaskEvent(TaskEvent.PetsOwned, record.mPetItemDataList.Count);
        Push(EventId_Pet, PetRefresh);
    }

    void RecHatchPet(PetData hatched)
    {
        foreach (var pet in hatched.mPetItemDataList) Take(pet);
        if (hatched.mEggNum > 0) PushTaskEvent(TaskEvent.EggsHatched, hatched.mEggNum);
    }

    void RecAdvanced(IntKeyIntValue reply)
    {
        if (GetPetItemDataByID(reply.Key) is { } pet)
        {
            pet.mRank = reply.Value;
            Push(EventId_Pet, PetAdvancedRefresh);
            OnChangePet();
        }
        ShowPet(reply.Key);
    }

    void RecUpgrade(IntKeyIntValue reply)
    {
        // For a known race Take copies the level alone, so mIsNew marks only a pet that has just
        // joined.
        Take(new() { mID = reply.Key, mLevel = reply.Value, mIsNew = true });
        // SendChangePet already renews the power through OnChangePet, hence the else.
        if (Record.mBattlePetId == 0) SendChangePet(reply.Key, PetSendData.SendToBattle);
        else RefreshPower();

        Push(EventId_Pet, PetUpgradeRefresh);
        ShowPet(reply.Key, isNew: reply.Value == 1);
    }

    void RecFeed(NetKeyValue<int, long> reply)
    {
        GetPetItemDataByID(reply.Key)?.mFeedEndTime = reply.Value;
        // Must follow the new end time, since InitPetSkill picks the fed or plain numbers by
        // IsFed.
        if (reply.Key == Record.mBattlePetId) InitPetSkill();
        UiManager.Instance.ShowTips("喂食成功");
        Push(EventId_Pet, PetFeedRefresh);
    }

    /// <summary>A new race joins the list; of a known one only the level is taken.</summary>
    void Take(PetItemData pet)
    {
        if (GetPetItemDataByID(pet.mID) is { } owned)
        {
            owned.mLevel = pet.mLevel;
            return;
        }

        Record.mPetItemDataList.Add(pet);
        Record.mPetItemDataList.Sort(PetSort);
    }
}
