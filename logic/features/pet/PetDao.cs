using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's pets and eggs. A pet is named by its race; each rank of a race is a row of the pet table.</summary>
public sealed partial class PetDao : SectionDao<PetDao, PetData>
{
    const int RaceBase = 40000, RacesPerRank = 100;
    const int SecondsPerMinute = 60;

    readonly UnansweredDeeds choices = new(() => Instance.GetAllPetData(), Command_ChangePet);

    public PetData PetData => Record;

    /// <summary>The number of all races.</summary>
    public int PetRaceCount => HotfixGameEntry.DataTable.All<GMPetRaceInfo>().Count;

    /// <summary>The pet that fights beside the hero, or null.</summary>
    public PetItemData? BattlePet => GetPetItemDataByID(Record.mBattlePetId);

    public override void InitData()
    {
        On<PetData>(Command_PetData, RecPetData);
        On<PetData>(Command_UpdateEggNum, RecEggTime);
        On<PetData>(Command_HatchPet, RecHatchPet);
        On<IntKeyIntValue>(Command_PetAdvanced, RecAdvanced);
        On<IntKeyIntValue>(Command_PetUpgrade, RecUpgrade);
        On<NetKeyValue<int, long>>(Command_PetFeed, RecFeed);
        OnError(Command_ChangePet, GetAllPetData);
        Events.On(EventId_Pet, Constant.Notification.UpdatePetDps, UpdatePetDps);
    }

    /// <summary>The snapshot brings no pets: they are asked for.</summary>
    public override void InitData(PetData? section) => GetAllPetData();

    public override void RstData()
    {
        base.RstData();
        choices.Clear();
        PetDps = BigNum.zero;
        PetBuffActive = false;
        petSkillData = null;
    }

    public void GetAllPetData() => Query(Command_PetData);

    /// <summary>Has the server hand out the eggs that are due, and asks for the record.</summary>
    public void RefreshEggData(int mtype)
    {
        Send(Command_UpdateEggNum, new PetSendData(0, mtype));
        GetAllPetData();
    }

    /// <summary>Asks for a hatch of <see cref="PetSendData"/>.</summary>
    public void AddPet(int type) => Send(Command_HatchPet, new PetSendData(0, type));

    /// <summary>Marks a pet as seen, or sends it to battle, which holds at once.</summary>
    public void SendChangePet(int id, int type)
    {
        GetPetItemDataByID(id)?.mIsNew = false;
        if (type == PetSendData.SendToBattle)
        {
            Record.mBattlePetId = id;
            OnChangePet();
        }
        Send(Command_ChangePet, new PetSendData(id, type));
    }

    /// <summary>Takes a pet to its next rank, unless another advance is unanswered.</summary>
    public void PetAdvanced(int id)
    {
        if (!IsUnanswered(Command_PetAdvanced)) Send(Command_PetAdvanced, new NetIntValue(id));
    }

    /// <summary>Raises a pet by a level, or summons one that the player lacks, unless the last such request is unanswered.</summary>
    public void PetUpgrade(int id)
    {
        if (!IsUnanswered(Command_PetUpgrade)) Send(Command_PetUpgrade, new NetIntValue(id));
    }

    /// <summary>Gives a pet so many meals, unless the last ones are unanswered.</summary>
    public void PetFeed(int id, int feedNum)
    {
        if (!IsUnanswered(Command_PetFeed)) Send(Command_PetFeed, new IntKeyIntValue(id, feedNum));
    }

    public PetItemData? GetPetItemDataByID(int id) => Record.mPetItemDataList.Find(pet => pet.mID == id);

    public GMPetRaceInfo? GetPetRaceInfoByRaceID(int raceId) => HotfixGameEntry.DataTable.Find<GMPetRaceInfo>(raceId);

    public GMPetInfo? GetPetInfoByID(int id) => HotfixGameEntry.DataTable.Find<GMPetInfo>(id);

    public GMPetSkillInfo? GetPetSkillInfoBySkillId(int id) => HotfixGameEntry.DataTable.Find<GMPetSkillInfo>(id);

    /// <summary>The row id of a race at the player's rank.</summary>
    public int RaceToId(int raceId) => RaceToId(raceId, GetPetItemDataByID(raceId)?.mRank ?? 0);

    /// <summary>The row id of a race at a rank. The lowest rank has the race's own id, which also stands for any unknown one.</summary>
    public int RaceToId(int raceId, int rank) =>
        GetPetRaceInfoByRaceID(raceId)?.RankId is { } ranks && rank >= 0 && rank < ranks.Length ? ranks[rank] : raceId;

    public static int IdToRace(int id) => RaceBase + id % RacesPerRank;

    /// <summary>The row of a race at the player's rank, or null.</summary>
    public GMPetInfo? GetGMPetInfoByRaceID(int raceId) => GetPetInfoByID(RaceToId(raceId));

    /// <summary>The skill of a race at the player's rank, or null.</summary>
    public GMPetSkillInfo? GetPetSkillInfoByRaceId(int raceId) => GetPetSkillInfoBySkillId(GetGMPetInfoByRaceID(raceId)?.SkillId ?? 0);

    /// <summary>The level of a race; one that the player lacks is shown at level 1.</summary>
    public int LevelOf(int raceId) => GetPetItemDataByID(raceId)?.mLevel ?? 1;

    /// <summary>Refills a list with the owned races that have several ranks.</summary>
    public void GetCanAdvancedPet(List<int> idList) => Refill(idList, race => GetPetRaceInfoByRaceID(race)?.RankId.Length > 1);

    /// <summary>Refills a list with the owned races that have a skill at their rank.</summary>
    public void GetCanFeedPet(List<int> idList) => Refill(idList, race => GetGMPetInfoByRaceID(race)?.SkillId > 0);

    /// <summary>The races that the player has.</summary>
    public int UnlockPetNum() => Record.mUnlockNum;

    public int AllPetNum() => PetRaceCount;

    public int TotalPetLevel() => Record.mPetItemDataList.Sum(pet => pet.mLevel);

    /// <summary>The whole minutes until the next egg, at least 1.</summary>
    public int NextEggTime() => Math.Max(1, HomeNextEggTime() / SecondsPerMinute);

    /// <summary>The seconds until the next egg.</summary>
    public int HomeNextEggTime()
    {
        var share = BigNum.one - Total(EnumPropertyType.EggIntervalDiscount);
        var interval = Math.Max(1, (int)((BigNum)ParamDao.Instance.GetIntValue(PetRules.EggSecondsParam) * share));
        var elapsed = (GMTimeUtils.CurrentTimeMillis() - Record.mEggTime) / TimeSpan.MillisecondsPerSecond;
        return interval - (int)(elapsed % interval);
    }

    /// <summary>The best quality first, then by race.</summary>
    public int PetSort(PetItemData x, PetItemData y)
    {
        return (QualityOf(y), x.mID).CompareTo((QualityOf(x), y.mID));

        int QualityOf(PetItemData pet) => GetPetRaceInfoByRaceID(pet.mID)?.Quality ?? 0;
    }

    void Refill(List<int> races, Func<int, bool> belongs)
    {
        races.Clear();
        races.AddRange(Record.mPetItemDataList.Select(pet => pet.mID).Where(belongs));
    }
}
