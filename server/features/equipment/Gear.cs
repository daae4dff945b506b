namespace Tavoro.Server;

using Tavoro.Hotfix;
using Piece = Hotfix.GMEquipData.EquipData;

/// <summary>The bag of gear, and what is worn. The client keeps the bag's limit, by selling; see <see cref="IsOverfull"/>.</summary>
static class Gear
{
    const int NoSuchPiece = 10301;
    const int MostConjured = 50, MostBeyondLimit = 100;

    /// <summary>The saved record. Of its pieces and parts only the fields may be used.</summary>
    [Snapshot(nameof(AllData.mGMEquipData))]
    public static GMEquipData Record(Player player) => player.State<Bag>().Record;

    /// <summary>A part, from 1 to 5; any other number is refused.</summary>
    public static GMEquipData.PartData Part(Player player, int part)
    {
        Refusal.Unless(player.Tables.Find<GMPartInfo>(part) is not null, ErrorCode.BadArgument);
        return Record(player).GetPart(part);
    }

    /// <summary>A part that wears gear; a bare one is refused.</summary>
    public static GMEquipData.PartData WornPart(Player player, int part) =>
        Part(player, part) is { mSId: > 0 } slot ? slot : throw new Refusal(ErrorCode.PrerequisiteMissing);

    /// <summary>A piece of the role's own; any other id is refused.</summary>
    public static Piece Owned(Player player, int sId) => Record(player).GetEquip(sId) ?? throw new Refusal(NoSuchPiece);

    /// <summary>
    /// Whether the bag is so far beyond its limit that nothing may be added: that is what bounds it. The client sells only when a piece
    /// arrives, so a bag that a session has left a little beyond the limit must go on receiving.
    /// </summary>
    public static bool IsOverfull(Player player) =>
        Record(player).mEquipData.Count > player.Params.EquipMaxCount + MostBeyondLimit;

    /// <summary>Puts a new piece into the bag, and gives it its id.</summary>
    public static Piece Add(Player player, Piece piece)
    {
        AddAll(player, [piece]);
        return piece;
    }

    /// <summary>The same for several, in one push: the client says something about a full bag for each push.</summary>
    public static void AddAll(Player player, IReadOnlyList<Piece> pieces)
    {
        if (pieces.Count == 0) return;

        var bag = player.State<Bag>();
        foreach (var piece in pieces)
        {
            piece.mSId = ++bag.LastId;
            bag.Record.mEquipData.Add(piece);
            Wardrobe.Collect(player, piece.mConfigId);
        }

        Tell(player, pieces);
        TaskEvents.Report(player, TaskEvent.GearGained, pieces.Count);
        RedDots.AddNews(player, EnumSystemId.Equip, pieces.Count);
    }

    /// <summary>Pushes pieces that are new or have changed.</summary>
    public static void Tell(Player player, params IEnumerable<Piece> pieces) => player.Push(Command_EquipAdd, new NetArray<Piece>(pieces));

    [Start]
    static Bag Empty(Player player) =>
        new() { Record = { mPosData = [.. player.Tables.All<GMPartInfo>().Select(part => new GMEquipData.PartData { mPos = part.Id })] } };

    // Which pieces are new is known only to the session that saw them come, so no later one could clear the dot.
    [On]
    static void ForgetNews(Player player, LoggingIn _) => RedDots.ClearNews(player, EnumSystemId.Equip);

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (Record(player).mEquipData is [_, ..] pieces) Tell(player, pieces);
    }

    [Command(Command_Equip)]
    static NetIntValue Wear(Player player, NetIntValue sId)
    {
        Unlocks.Demand(player, EnumSystemId.Equip);
        var piece = Owned(player, sId.Value);
        Part(player, player.Tables.Row<GMEquipInfo>(piece.mConfigId).Part).mSId = piece.mSId;
        return new(piece.mSId);
    }

    [Command(Command_EquipLock)]
    static void Lock(Player player, NetKeyValue<int, bool> wish)
    {
        var piece = Owned(player, wish.mKey);
        piece.mIsLock = wish.mValue;
        Tell(player, piece);
    }

    // A batch is sold as far as it can be: what is gone, worn or locked by now is passed over.
    [Command(Command_EquipSell)]
    static NetIntValue Sell(Player player, NetArray<int> sIds)
    {
        var (record, wanted) = (Record(player), sIds.Items.ToHashSet());
        var sold = record.mEquipData.FindAll(piece => wanted.Contains(piece.mSId) && record.IsSpare(piece));
        if (sold.Count == 0) return new(0);

        var diamonds = sold.Sum(piece => Tool.GetRewards(player.Tables.Row<GMQualityInfo>(piece.mQuality).SellPrice)[0].nums);
        record.mEquipData.RemoveAll(sold.Contains);
        player.Push(Command_EquipDel, new NetArray<Piece>(sold));
        Inventory.Give(player, ArticleType.Diamond, diamonds);
        TaskEvents.Report(player, TaskEvent.GearSold, sold.Count);
        return new(diamonds);
    }

    [Command(Command_EquipGM, GmOnly = true)]
    static void Conjure(Player player, NetArray<int> rowIds)
    {
        Refusal.Unless(rowIds.Count <= MostConjured, ErrorCode.BadCount);
        Refusal.Unless(!IsOverfull(player), ErrorCode.BagFull);

        var rows = rowIds.Items.Select(id => player.Tables.Demand<GMEquipInfo>(id));
        var level = GearRolls.LevelAt(player.World, Battle.Record(player).mMaxMapLevel);
        AddAll(player, [.. rows.Select(row => GearRolls.Roll(player.World, row, level))]);
    }

    [Saved("gear")]
    sealed class Bag
    {
        public GMEquipData Record = new();

        /// <summary>No id is used twice, so a late request can't hit another piece.</summary>
        public int LastId;
    }
}
