/*
 * Lets a role dig up pieces, raise their levels, smash them for relic stone and recast the smashed
 * ones. All of it rests on one saved Hoard: a piece missing from its record is still buried, and a
 * listed one is either owned or smashed. Each command checks the piece, takes the price, changes
 * the record in place, pushes it with Tell and reports to the tasks. Prices depend on counters and
 * levels in that same record, so they must be worked out before these are changed.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The divine pieces. Every price is worked out here, and the whole record goes out ahead of each answer.</summary>
static class DivinePieces
{
    const int AllFound = 10402, NotFound = 10403, IsSmashed = 10404;

    /// <summary>The saved record; it lists only the pieces that have been found.</summary>
    [Command(Command_GodEquipData, ReadOnly = true)]
    public static GodEquipData Record(Player player) => player.State<Hoard>().Record;

    /// <summary>The pieces owned; smashed ones are not.</summary>
    public static int OwnedCount(Player player) =>
        Record(player).mGodEquipItemDataList.Count(piece => piece.mCurType == GodEquipState.Owned);

    /// <summary>The relic stone for the next dig or recast.</summary>
    public static BigNum DigPrice(Player player) =>
        Math.Floor(GodEquipPrices.Dig(player.Tables, Record(player).mDigNum, Counters.IsTestGroup(player)));

    [Command(Command_GainGodEquip)]
    static RebackSmash Dig(Player player)
    {
        Unlocks.Demand(player, EnumSystemId.GodEquip);
        Refusal.Unless(Buried(player).Any(), AllFound);
        // Paid before mDigNum rises, because the price is read from that number.
        Inventory.TakeRelicStone(player, DigPrice(player));

        var (record, row) = (Record(player), player.World.Random.Pick(Buried(player)));
        record.mDigNum++;
        record.mGodEquipItemDataList.Add(new() { mID = row.Id, Level = 1, mCurType = GodEquipState.Owned, mMathType = row.UpgradeType });
        Tell(player);
        TaskEvents.Report(player, TaskEvent.GodEquipGained);
        return new(0, row.Id);
    }

    [Command(Command_UpgradeGodEquip)]
    static RebackUpgrade Raise(Player player, GodEquipSendData wish)
    {
        var (piece, levels) = (Owned(player, wish.mId), wish.mLevel);
        var row = player.Tables.Row<GMGodEquipInfo>(piece.mID);
        // Levels arrive as a double: 0, 2.5, NaN and infinity all fail here.
        Refusal.Unless(levels >= 1 && double.IsInteger(levels), ErrorCode.BadCount);
        // A piece at 95 of 100 may rise by 5 but not by 6; a wish that goes too far is refused,
        // not trimmed.
        Refusal.Unless(piece.Level + levels <= row.MaxLevel, ErrorCode.HighestLevel);
        // The price runs from the level the piece has now, so it must be taken before the level is
        // raised.
        Inventory.TakeRelicStone(player, BindGodEquipDao.UpgradeNum(levels, row.UpgradeType, piece.Level));

        piece.Level += levels;
        Tell(player);
        TaskEvents.Report(player, TaskEvent.GodEquipUpgrades);
        TaskEvents.Report(player, TaskEvent.HighestGodEquipLevel, (long)piece.Level);
        return new(piece, piece.mLevelString);
    }

    [Command(Command_GetGodStoneNum, ReadOnly = true)]
    static BackStringValue Appraise(Player player, GodEquipSendData wish) => new(YieldOf(player, wish.mId).SaveString(), wish.mId);

    [Command(Command_SmashGodEquip)]
    static BackStringValue Smash(Player player, GodEquipSendData wish)
    {
        // The yield is fixed first: it depends on the smash count and the repaid level, and both
        // change below.
        var (piece, stone) = (Owned(player, wish.mId), YieldOf(player, wish.mId));
        Inventory.Take(player, ArticleType.Diamond, Discounts.Rounded(player, Discounts.Smashing, NextSmash(player).Cost));
        Inventory.GiveRelicStone(player, stone);

        Record(player).mSmashNum++;
        piece.mCurType = GodEquipState.Smashed;
        // Remembers how far the levels have been paid back; YieldOf starts from here next time.
        player.State<Hoard>().RepaidLevels[piece.mID] = piece.Level;
        Tell(player);
        TaskEvents.Report(player, TaskEvent.GodEquipSmashed);
        return new(stone.SaveString(), piece.mID);
    }

    [Command(Command_RebackFurnaceGodEquip)]
    static void Recast(Player player, GodEquipSendData wish)
    {
        var piece = Find(player, wish.mId) ?? throw new Refusal(NotFound);
        Refusal.Unless(piece.mCurType == GodEquipState.Smashed, ErrorCode.AlreadyOwned);
        // A recast costs as much as the next dig but leaves mDigNum alone, so it does not make
        // later digs dearer.
        Inventory.TakeRelicStone(player, DigPrice(player));

        piece.mCurType = GodEquipState.Owned;
        Tell(player);
        TaskEvents.Report(player, TaskEvent.GodEquipSmashed);
    }

    // Relic stone comes with a relive: that is when a dig may have come within reach.
    [On]
    static void Beckon(Player player, Relived _)
    {
        // Old news is cleared first, so the dot goes out if the price is still out of reach or
        // nothing is left to dig.
        RedDots.ClearNews(player, EnumSystemId.GodEquip);
        if (Buried(player).Any() && Inventory.RelicStone(player) >= DigPrice(player)) RedDots.AddNews(player, EnumSystemId.GodEquip);
    }

    /// <summary>
    /// Pushes may have been missed while the link was down, so the whole record is sent again.
    /// </summary>
    [On]
    static void CatchUp(Player player, Reconnected _) => Tell(player);

    // A recast piece keeps its level, so what an earlier smash has paid for must not be paid again.
    static BigNum YieldOf(Player player, int id)
    {
        var row = player.Tables.Demand<GMGodEquipInfo>(id);
        // A piece never smashed counts from 1, the level at which it is dug up.
        var repaid = player.State<Hoard>().RepaidLevels.GetValueOrDefault(id, 1);
        // A piece smashed at 10, recast and raised to 15 yields for 5 levels, counted from 10. On
        // its first smash at 10 it yields for 9, counted from 1.
        var spent = BindGodEquipDao.UpgradeNum((Find(player, id)?.Level ?? 1) - repaid, row.UpgradeType, repaid);
        // GetVaule is a percentage: 1000 spent at 50 gives 500. The yield is rounded down but is
        // at least 1.
        return Math.Max(1, Math.Floor(spent * NextSmash(player).GetVaule / 100));
    }

    /// <summary>
    /// The count holds smashes already done, so the first one looks up number 1.
    /// </summary>
    static GMGodSmashInfo NextSmash(Player player) => GodEquipPrices.Smash(player.Tables, Record(player).mSmashNum + 1);

    /// <summary>
    /// Smashed pieces stay in the record and so cannot be dug up again; only Recast brings them
    /// back.
    /// </summary>
    static IEnumerable<GMGodEquipInfo> Buried(Player player) =>
        player.Tables.All<GMGodEquipInfo>().Where(row => Find(player, row.Id) is null);

    static GodEquipItemData? Find(Player player, int id) => Record(player).mGodEquipItemDataList.Find(piece => piece.mID == id);

    /// <summary>
    /// Tells a piece never found from a smashed one, so that the client gets the fitting refusal.
    /// </summary>
    static GodEquipItemData Owned(Player player, int id) => Find(player, id) switch
    {
        { mCurType: GodEquipState.Owned } piece => piece,
        var other => throw new Refusal(other is null ? NotFound : IsSmashed),
    };

    static void Tell(Player player) => player.Push(Command_GodEquipData, Record(player));

    /// <summary>
    /// The repaid levels stand beside the record and not in it, so they are saved but not pushed to
    /// the client.
    /// </summary>
    [Saved("divine-pieces")]
    sealed class Hoard
    {
        public GodEquipData Record = new();

        /// <summary>For each piece, the level at which it was last smashed.</summary>
        public Dictionary<int, double> RepaidLevels = [];
    }
}
