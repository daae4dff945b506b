/*
 * Keeps one record for each race that a role owns, in the saved Stable. Levels are added in Give,
 * whether they come from eggs, a delivery or the spirits spent in Raise; Advance lifts the rank
 * and Feed extends a meal. Give sends nothing, so its callers follow it with Tell once they are
 * done, which queues the whole Record behind the reply. For residents, Present makes up a pet from
 * their figures instead of reading the Stable.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A role's pets: who fights, their levels, ranks and meals. The whole record follows the reply to each growth.</summary>
static class Pets
{
    const int NotOwned = 10501;
    const int HighestLevelParam = 3343;
    const int PetsOfResident = 10;

    /// <summary>The pets that a role has.</summary>
    public static IReadOnlyCollection<PetItemData> Owned(Player player) => Of(player).ByRace.Values;

    /// <summary>The levels of all its pets together.</summary>
    public static int Levels(Player player) => Owned(player).Sum(pet => pet.mLevel);

    /// <summary>The pet that fights beside its hero, or null.</summary>
    public static PetItemData? InBattle(Player player) => Of(player).ByRace.GetValueOrDefault(Of(player).Fighter);

    /// <summary>Adds levels to a race, of which the first brings the pet. A role's first pet goes to battle. Nothing is pushed.</summary>
    public static PetItemData Give(Player player, int race, int levels = 1)
    {
        var stable = Of(player);
        if (!stable.ByRace.TryGetValue(race, out var pet)) stable.ByRace[race] = pet = new() { mID = race, mIsNew = true };
        if (stable.Fighter == 0) stable.Fighter = race;

        // The sum is made in long so that a huge count cannot wrap round before the cap. At level
        // 98 with a highest level of 100, 5 more levels give 100 and the other 3 are lost.
        pet.mLevel = (int)Math.Min((long)pet.mLevel + levels, HighestLevel(player));
        // Both reports carry totals and not what was added, so they come after the new level is
        // stored.
        TaskEvents.Report(player, TaskEvent.PetLevels, Levels(player));
        TaskEvents.Report(player, TaskEvent.PetsOwned, stable.ByRace.Count);
        return pet;
    }

    /// <summary>Sends the record anew.</summary>
    public static void Tell(Player player) => player.PushAfterReply(Command_PetData, Record(player));

    [Command(Command_PetData, ReadOnly = true)]
    public static PetData Record(Player player) => new()
    {
        mUnlockNum = Owned(player).Count,
        mEggTime = Eggs.CountedFrom(player),
        mEggNum = Inventory.Count(player, ArticleType.PegEgg),
        mBattlePetId = Of(player).Fighter,
        mPetItemDataList = [.. Owned(player)],
        mPetAd = Eggs.AdvertsLeft(player),
    };

    [Command(Command_ChangePet)]
    static void Choose(Player player, PetSendData choice)
    {
        Refusal.Unless(choice.mType is PetSendData.Look or PetSendData.SendToBattle, ErrorCode.BadArgument);
        // Either choice clears the mark of a new pet, and Demand refuses a race that is not owned
        // before Fighter can be set to it.
        Demand(player, choice.mId).mIsNew = false;
        if (choice.mType == PetSendData.SendToBattle) Of(player).Fighter = choice.mId;
    }

    [Command(Command_PetUpgrade)]
    static IntKeyIntValue Raise(Player player, NetIntValue race)
    {
        Unlocks.Demand(player, EnumSystemId.PetUpgrade);
        Refusal.Unless(player.Tables.Find<GMPetRaceInfo>(race.Value)?.Flag == PetRules.RaisedBySpirits, ErrorCode.NoSuchRow);
        // A pet not yet owned counts as level 0 instead of being refused: this request also
        // summons, at a price of its own, and Give then creates the pet at level 1.
        var level = Of(player).ByRace.GetValueOrDefault(race.Value)?.mLevel ?? 0;
        Refusal.Unless(level < HighestLevel(player), ErrorCode.HighestLevel);

        var price = level == 0 ? player.Params.GetIntValue(PetRules.SummonPriceParam) : PetRules.UpgradePrice(level);
        Inventory.Take(player, ArticleType.AncientPetSpirit, price);
        var pet = Give(player, race.Value);
        Tell(player);
        return new(pet.mID, pet.mLevel);
    }

    [Command(Command_PetAdvanced)]
    static IntKeyIntValue Advance(Player player, NetIntValue race)
    {
        Unlocks.Demand(player, EnumSystemId.PetAdvanced);
        var pet = Demand(player, race.Value);
        // mRank counts from 0. With three ranks and mRank at 2, index 3 lies past the end, no row
        // is found and the pet is at its highest.
        var next = RowOf(player, pet, pet.mRank + 1) ?? throw new Refusal(ErrorCode.HighestLevel);
        Refusal.Unless(pet.mLevel >= next.UnlockLevel, ErrorCode.LevelTooLow);

        Inventory.Take(player, Tool.GetRewards(next.UnlockCost));
        pet.mRank++;
        Tell(player);
        return new(pet.mID, pet.mRank);
    }

    [Command(Command_PetFeed)]
    static NetKeyValue<int, long> Feed(Player player, IntKeyIntValue meals)
    {
        Unlocks.Demand(player, EnumSystemId.PetFeed);
        Refusal.Unless(PetRules.Helpings.Contains(meals.Value), ErrorCode.BadCount);
        var pet = Demand(player, meals.Key);
        var row = RowOf(player, pet, pet.mRank);
        Refusal.Unless(row is { SkillId: > 0 }, ErrorCode.PrerequisiteMissing);

        foreach (var food in Tool.GetRewards(row.Food)) Inventory.Take(player, Rewards.IdOf(food), food.nums * meals.Value);
        // Meals add up: a pet fed until 60,000 ms from now that gets 2 meals of 30 seconds is fed
        // until 120,000 ms from now. One whose meal has run out starts from now.
        pet.mFeedEndTime = Math.Max(pet.mFeedEndTime, player.Now) + row.FeedDuration * meals.Value * TimeSpan.MillisecondsPerSecond;
        return new(pet.mID, pet.mFeedEndTime);
    }

    [On]
    static void TakeIn(Player player, Delivery delivery)
    {
        if (delivery.Goods.GoodsType != PetRules.GoodsType) return;

        Give(player, player.Tables.Row<GMPetRaceInfo>(delivery.Goods.Id).Id, delivery.Count);
        delivery.IsTaken = true;
        Tell(player);
    }

    [On]
    static void Present(Player player, ProfileAsked asked)
    {
        var pet = player.IsResident ? PetOf(player, Residents.Figures(player)) : InBattle(player);
        asked.Profile.mBattlePetId = pet?.mID ?? 0;
        asked.Profile.mBattlePetRank = pet?.mRank ?? 0;
    }

    // The client changes its battle pet without waiting, and the request may have died with the link.
    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (Unlocks.IsOpen(player, EnumSystemId.Pet)) Tell(player);
    }

    // The race follows from the resident's place in the roster, and the rank from its share of the levels.
    static PetItemData? PetOf(Player resident, ResidentFigures figures)
    {
        if (figures.PetLevels < 1) return null;

        var races = resident.Tables.All<GMPetRaceInfo>();
        // Counts from the end of the table and wraps round: with 8 races, Index 10 leaves 2 and
        // picks races[5].
        var race = races[^(1 + figures.Index % races.Count)];
        // PetLevels of 45 make 4 for each pet by whole division; if two ranks unlock at 4 or
        // below, mRank is 1, since ranks count from 0.
        var ranks = race.RankId.Count(id => resident.Tables.Row<GMPetInfo>(id).UnlockLevel <= figures.PetLevels / PetsOfResident);
        return new() { mID = race.Id, mRank = Math.Max(0, ranks - 1) };
    }

    static PetItemData Demand(Player player, int race) => Of(player).ByRace.GetValueOrDefault(race) ?? throw new Refusal(NotOwned);

    static GMPetInfo? RowOf(Player player, PetItemData pet, int rank) =>
        player.Tables.Find<GMPetInfo>(player.Tables.Row<GMPetRaceInfo>(pet.mID).RankId.ElementAtOrDefault(rank));

    static int HighestLevel(Player player) => player.Params.GetIntValue(HighestLevelParam);

    static Stable Of(Player player) => player.State<Stable>();

    [Saved("pets")]
    sealed class Stable
    {
        /// <summary>
        /// Keyed by the same id as mID. Owned hands out the live values, so a caller who needs them
        /// as they were before Give must copy them first, as Eggs.Hatch does.
        /// </summary>
        public Dictionary<int, PetItemData> ByRace = [];

        /// <summary>The race in battle; 0 until the first pet comes.</summary>
        public int Fighter;
    }
}
