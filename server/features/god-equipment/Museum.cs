/*
 * Fills sets of exhibits for jade, and lets a complete set be raised in level or copied into gear.
 * Build draws a missing exhibit at random, while Receive catches exhibits that arrive as reward
 * goods; both hand a new one to Place, which stores it and tells the client. Raise and Copy demand
 * that nothing of the set is missing. Exhibits and levels live in Hall, from which Missing, Entry
 * and the red dot are worked out afresh on each call.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The exhibits of a role and the levels of their sets. An exhibit has one id as gear and as goods.</summary>
static class Museum
{
    const int NotCollected = 20501;

    /// <summary>The exhibits that stand, in all sets together.</summary>
    public static int ExhibitCount(Player player) => player.State<Hall>().Exhibits.Count;

    /// <summary>The exhibits that a set still lacks, for features that hand one out as goods.</summary>
    public static List<int> Missing(Player player, int setId) =>
        [.. player.Tables.Row<GMMuseumInfo>(setId).GearIds.Except(player.State<Hall>().Exhibits)];

    [Snapshot(nameof(AllData.mMuseumData))]
    [Command(Command_MuseumData, ReadOnly = true)]
    public static MuseumData Record(Player player) =>
        new() { mMuseumItemData = [.. player.Tables.All<GMMuseumInfo>().Select(set => Entry(player, set))] };

    [Command(Command_BulidMuseumEquip)]
    static NetIntValue Build(Player player, EquipSendData wish)
    {
        var set = SetOf(player, row => row.Id == wish.mId);
        var missing = Missing(player, set.Id);
        Refusal.Unless(set.IsBuildable && missing.Count > 0, ErrorCode.Silent);
        // The price follows from how many exhibits of the set stand already, counted back from
        // PieceCount: with two missing it is BuildPrice(PieceCount - 2). CanBuild repeats this sum
        // and must change with it.
        Inventory.Take(player, ArticleType.Gouyu, set.BuildPrice(MuseumRules.PieceCount - missing.Count));

        // Drawn from the missing ones, so a paid build yields no duplicate; the check above keeps
        // the list from being empty.
        var exhibit = player.World.Random.Pick(missing);
        Place(player, set, exhibit);
        TaskEvents.Report(player, TaskEvent.RelicsRestored);
        return new(exhibit);
    }

    [Command(Command_UpgradeMuseumSet)]
    static NetIntValue Raise(Player player, EquipSendData wish)
    {
        var (set, levels) = (SetOf(player, row => row.Id == wish.mId), player.State<Hall>().Levels);
        Refusal.Unless(Missing(player, set.Id).Count == 0, ErrorCode.Silent);
        Refusal.Unless(levels.GetValueOrDefault(set.Id) < MuseumRules.MaxSetLevel, ErrorCode.HighestLevel);
        // A set without an entry is at level 0, so its first raise costs UpgradePrice(0). The
        // price has to be read before the level goes up.
        Inventory.Take(player, ArticleType.Gouyu, set.UpgradePrice(levels.GetValueOrDefault(set.Id)));

        levels.AddExt(set.Id, 1);
        Tell(player, set);
        return new(levels[set.Id]);
    }

    [Command(Command_GetMuseumSet)]
    static void Copy(Player player, MusEquipSendData wish)
    {
        var set = SetOf(player, row => row.IsBuildable && row.GearIds.Contains(wish.mEquipId));
        Refusal.Unless(Missing(player, set.Id).Count == 0, NotCollected);
        Refusal.Unless(!Gear.IsOverfull(player), ErrorCode.BagFull);
        Inventory.Take(player, ArticleType.Gouyu, set.Cost);

        var level = MuseumRules.GearLevel(Battle.Record(player).mMaxMapLevel, Counters.IsTestGroup(player));
        (int Id, double Value)[] affixes = [(set.Affixs1, set.AffixsPara1), (set.Affixs2, set.AffixsPara2), (set.Affixs3, set.AffixsPara3)];
        // Affix slots with an id of 0 or less are dropped: ids 7, 0 and 9 give two affixes.
        Gear.Add(player, GearRolls.Make(player.World, wish.mEquipId, set.Quality, level, affixes.Where(affix => affix.Id > 0)));
    }

    // An exhibit that stands already pays its set's price in jade.
    [On]
    static void Receive(Player player, Delivery delivery)
    {
        var exhibit = delivery.Goods.Id;
        if (player.Tables.Find<GMEquipInfo>(exhibit) is null) return;
        // Returning here leaves the delivery untaken, so that Rewards can go on to the inventory.
        // SetOf would not do, as it demands that the museum is unlocked.
        if (player.Tables.All<GMMuseumInfo>().FirstOrDefault(row => row.GearIds.Contains(exhibit)) is not { } set) return;

        // Has to be read before Place, after which the exhibit is no longer missing.
        var isNew = Missing(player, set.Id).Contains(exhibit);
        if (isNew) Place(player, set, exhibit);
        // One of the count becomes the exhibit if it was missing. At a cost of 100, three copies
        // pay 200 jade when it is new and 300 when it stands already.
        Inventory.Give(player, ArticleType.Gouyu, (long)set.Cost * (delivery.Count - (isNew ? 1 : 0)));
        delivery.IsTaken = true;
    }

    [On]
    static void Count(Player player, CountingDots dots) => dots.Add(EnumSystemId.Museum,
        Unlocks.IsOpen(player, EnumSystemId.Museum) && player.Tables.All<GMMuseumInfo>().Any(set => CanBuild(player, set)));

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (ExhibitCount(player) > 0) player.Push(Command_MuseumData, Record(player));
    }

    static bool CanBuild(Player player, GMMuseumInfo set) =>
        set.IsBuildable && Missing(player, set.Id).Count is > 0 and var missing
        && Inventory.Count(player, ArticleType.Gouyu) >= set.BuildPrice(MuseumRules.PieceCount - missing);

    static GMMuseumInfo SetOf(Player player, Func<GMMuseumInfo, bool> isMeant)
    {
        Unlocks.Demand(player, EnumSystemId.Museum);
        return player.Tables.All<GMMuseumInfo>().FirstOrDefault(isMeant) ?? throw new Refusal(ErrorCode.NoSuchRow);
    }

    static void Place(Player player, GMMuseumInfo set, int exhibit)
    {
        // Stored first, because Tell and the red dots read the exhibits.
        player.State<Hall>().Exhibits.Add(exhibit);
        Wardrobe.Collect(player, exhibit);
        Tell(player, set);
        RedDots.Refresh(player);
    }

    static void Tell(Player player, GMMuseumInfo set) =>
        player.Push(Command_MuseumData, new MuseumData { mMuseumItemData = [Entry(player, set)] });

    static MuseumItemData Entry(Player player, GMMuseumInfo set)
    {
        var hall = player.State<Hall>();
        List<EquipsData> pieces = [.. set.GearIds.Select(id => new EquipsData { mId = id, mLevel = hall.Exhibits.Contains(id) ? 1 : 0 })];
        var isBegun = pieces.Exists(piece => piece.mLevel > 0);
        // A set with no exhibit standing goes out with null instead of a list of zeros.
        return new() { mId = set.Id, mLevel = hall.Levels.GetValueOrDefault(set.Id), mEquipsDatas = isBegun ? pieces : null };
    }

    [Saved("museum")]
    sealed class Hall
    {
        public HashSet<int> Exhibits = [];

        /// <summary>By the id of the set.</summary>
        public Dictionary<int, int> Levels = [];
    }
}
