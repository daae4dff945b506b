/*
 * Moves a box through its life in the saved Rack. Drop, run on cleared stages, lets TryDrop fill
 * an empty slot; Begin starts the clock, SpeedUp shortens it, and Claim or OpenAtOnce ends in
 * Unpack, which frees the slot and pays. Slot works out a status anew from the Rack and the
 * present time, so a slot item is a snapshot and has to be built again after a change. The advert
 * box uses no slot and answers the events of Adverts.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.BattleBoxSlotItemData;

/// <summary>The locked boxes that bosses leave behind, the slots in which they wait, and the box that an advert opens.</summary>
static class BattleBoxes
{
    const int RegionsParam = 1801, SlotPricesParam = 1802, DropsParam = 1803;
    const int AnotherIsOpening = 10902, NoBox = 10903, AlreadySpedUp = 10904;

    /// <summary>The kind of a box is its region times this, plus its quality.</summary>
    const int KindsPerRegion = 10;

    /// <summary>The chances of the advert box are percents with up to two decimals.</summary>
    const int LotsPerPercent = 100;

    /// <summary>
    /// Throws if the table has no such kind, so each region and quality that can drop needs its
    /// row.
    /// </summary>
    public static GMBattleBoxInfo RowOf(Player player, int kind) => player.Tables.All<GMBattleBoxInfo>().First(row => row.BoxType == kind);

    [Snapshot(nameof(AllData.mBattleBoxData))]
    public static BattleBoxData Section(Player player) =>
        new() { mBoxNum = player.State<Rack>().DroppedToday, mBoxSlotItemDataDatas = Slots(player) };

    /// <summary>Puts a box of the role's region into its first empty slot, and says whether there was one.</summary>
    public static bool TryDrop(Player player, int quality)
    {
        if (Slots(player).Find(slot => slot.mSlotStatus == Empty) is not { } slot) return false;

        // Counts the regions whose first level has been reached. With firsts of 1, 50 and 100 and
        // a highest level of 60 the region is 2, and quality 3 gives kind 23.
        var region = player.Params.GetArrayValue<int>(RegionsParam).Count(first => first <= Battle.Record(player).mMaxMapLevel);
        player.State<Rack>().Boxes[slot.mId] = new() { Kind = region * KindsPerRegion + quality };
        player.Push(Command_BattleBoxGet, Slot(player, slot.mId));
        return true;
    }

    [On]
    static void Drop(Player player, StagesCleared _)
    {
        if (!Unlocks.IsOpen(player, EnumSystemId.BattleBox)) return;
        // The list holds the pause in seconds, the most drops a day, then the weights; with fewer
        // than two entries nothing drops.
        if (player.Params.GetArrayValue<int>(DropsParam) is not [var pause, var mostADay, .. var weightsFromWorst]) return;

        var rack = player.State<Rack>();
        if (rack.DroppedToday >= mostADay || player.Now < rack.LastDrop + pause * TimeSpan.MillisecondsPerSecond) return;
        // With three weights, index 0 gives quality 3 and index 2 gives quality 1. If no slot is
        // empty the method ends here, so neither the pause nor the day's count is used up.
        if (!TryDrop(player, quality: weightsFromWorst.Length - player.World.Random.Weighted(weightsFromWorst))) return;

        rack.LastDrop = player.Now;
        player.Push(Command_BattleBoxDropNum, new NetIntValue(++rack.DroppedToday));
    }

    [Command(Command_BattleBoxOpen)]
    static BattleBoxSlotItemData Begin(Player player, NetIntValue slotId)
    {
        var (box, slot) = Demand(player, slotId.Value);
        // A box that is Ready no longer counts as Opening, so it may lie unclaimed while the next
        // one begins.
        Refusal.Unless(slot.mBoxStatus == Waiting && !Slots(player).Exists(other => other.mBoxStatus == Opening), AnotherIsOpening);

        box.Start = player.Now;
        box.End = player.Now + slot.MillisecondsLeft(RowOf(player, box.Kind), player.Now);
        return Slot(player, slot.mId);
    }

    [Command(Command_BattleBoxAdSpeedUp)]
    static BattleBoxSlotItemData SpeedUp(Player player, NetIntValue slotId)
    {
        var (box, slot) = Demand(player, slotId.Value);
        Refusal.Unless(!box.IsSpedUp, AlreadySpedUp);

        box.IsSpedUp = true;
        // A waiting box has no End to shorten, and a changed End would make it look started. Only
        // the flag is kept, and the slot carries it when Begin asks for the time left.
        if (slot.mBoxStatus != Waiting) box.End -= AdvertMilliseconds;
        return Slot(player, slot.mId);
    }

    [Command(Command_BattleBoxReward)]
    static BattleBoxSlotItemData Claim(Player player, NetIntValue slotId)
    {
        var (_, slot) = Demand(player, slotId.Value);
        Refusal.Unless(slot.mBoxStatus == Ready, ErrorCode.TooEarly);
        return Unpack(player, slot);
    }

    [Command(Command_BattleBoxDiamondOpen)]
    static BattleBoxSlotItemData OpenAtOnce(Player player, NetIntValue slotId)
    {
        var (box, slot) = Demand(player, slotId.Value);
        // No status is demanded: a waiting box can be bought open as well as one under way, at the
        // price of that moment.
        Inventory.Take(player, ArticleType.Diamond, slot.OpenPrice(RowOf(player, box.Kind), player.Now));
        return Unpack(player, slot);
    }

    [Command(Command_BattleBoxUnlockSlot)]
    static BattleBoxSlotItemData Unlock(Player player, NetIntValue slotId)
    {
        var slot = Slots(player).Find(slot => slot.mId == slotId.Value) ?? throw new Refusal(ErrorCode.NoSuchRow);
        Refusal.Unless(slot.mSlotStatus == Locked, ErrorCode.AlreadyOwned);

        Inventory.Take(player, ArticleType.Diamond, slot.mPrice);
        player.State<Rack>().BoughtSlots.Add(slot.mId);
        return Slot(player, slot.mId);
    }

    // The advert box pays with the end of its counted advert, so there is never one left to claim.
    [Command(Command_BattleBoxAdOpen, ReadOnly = true)]
    static NetIntValue ClaimAdvertBox(Player _) => new(BattleBoxDao.NoAdvertBox);

    [On]
    static void DemandAdvertBox(Player player, AdvertAsked asked)
    {
        if (asked.Place == BattleBoxDao.AdvertBoxPlace) Unlocks.Demand(player, EnumSystemId.BattleBoxAdForm);
    }

    [On]
    static void OpenAdvertBox(Player player, AdvertWatched advert)
    {
        if (advert.Place != BattleBoxDao.AdvertBoxPlace) return;

        var prizes = player.Tables.All<GMBattleBoxAdInfo>();
        // The weights are whole numbers: 2.55 percent becomes 255. Rounding matters because a
        // float product can fall just short of the whole number, and the cast alone would cut it
        // down.
        var drawn = player.World.Random.Pick(prizes, prize => (int)MathF.Round(prize.Probability * LotsPerPercent));
        Rewards.Give(player, drawn.Prizes);
        player.PushAfterReply(Command_BattleBoxAdOpen, new NetIntValue(0));
    }

    [On]
    static void Renew(Player player, NewDay _) => player.State<Rack>().DroppedToday = 0;

    [On]
    static void CatchUp(Player player, EventsStale _)
    {
        // Those with a box first: an open form closes when it hears of an empty slot and knows of no box.
        foreach (var slot in Slots(player).OrderByDescending(slot => slot.HoldsBox)) player.Push(Command_BattleBoxGet, slot);
        player.Push(Command_BattleBoxDropNum, new NetIntValue(player.State<Rack>().DroppedToday));
    }

    static BattleBoxSlotItemData Unpack(Player player, BattleBoxSlotItemData slot)
    {
        // The slot passed in was built before the removal and still knows its mBoxType; the one
        // returned is built after it and holds no box.
        player.State<Rack>().Boxes.Remove(slot.mId);
        Rewards.Give(player, RowOf(player, slot.mBoxType).RewardData);
        return Slot(player, slot.mId);
    }

    static (Box Box, BattleBoxSlotItemData Slot) Demand(Player player, int slotId) =>
        player.State<Rack>().Boxes.TryGetValue(slotId, out var box) ? (box, Slot(player, slotId)) : throw new Refusal(NoBox);

    static List<BattleBoxSlotItemData> Slots(Player player) =>
        [.. Enumerable.Range(1, player.Params.GetArrayValue<int>(SlotPricesParam).Length).Select(id => Slot(player, id))];

    static BattleBoxSlotItemData Slot(Player player, int id)
    {
        // Slot ids start at 1 and prices at index 0. A price of 0 means that the slot is open from
        // the start, without an entry in BoughtSlots.
        var (rack, price) = (player.State<Rack>(), player.Params.GetArrayValue<int>(SlotPricesParam).ElementAtOrDefault(id - 1));
        if (!rack.Boxes.TryGetValue(id, out var box))
            return new() { mId = id, mPrice = price, mSlotStatus = price == 0 || rack.BoughtSlots.Contains(id) ? Empty : Locked };

        // End is 0 until Begin and has to be tested first, or a waiting box would pass for Ready.
        // Ready comes with time alone, once less than LastMilliseconds remain; nothing is saved
        // for it.
        return new()
        {
            mId = id,
            mPrice = price,
            mSlotStatus = Filled,
            mBoxType = box.Kind,
            mStartTimestamp = box.Start,
            mEndTimestamp = box.End,
            mWatchAd = box.IsSpedUp,
            mBoxStatus = box.End == 0 ? Waiting : box.End - player.Now < LastMilliseconds ? Ready : Opening,
        };
    }

    [Saved("battle-boxes")]
    sealed class Rack
    {
        /// <summary>By the slot.</summary>
        public Dictionary<int, Box> Boxes = [];

        public HashSet<int> BoughtSlots = [];
        public int DroppedToday;
        /// <summary>
        /// Not cleared by Renew, so the pause runs on across the change of day.
        /// </summary>
        public long LastDrop;
    }

    sealed class Box
    {
        public int Kind;

        /// <summary>Both 0 while it waits.</summary>
        public long Start, End;

        public bool IsSpedUp;
    }
}
