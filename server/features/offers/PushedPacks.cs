/*
 * Decides when a role is offered a gift pack and keeps each offer as a Term in the saved Offers.
 * On a pulse, Review goes through the packs due by trigger and offers the first that suits;
 * running low on an article is handled apart, by Restock, when something is spent. EndLosingStreak
 * and NoteAbsence store figures that Due reads later, and PutOnSale and Count tie the offers to
 * purchases. Terms stay after they end, because MayComeAgain and the daily quota look back at
 * them.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The gift packs that are offered for a while when something has happened to a role: few at once, and few a day.</summary>
static class PushedPacks
{
    const int QuotaParam = 1912, RestDaysParam = 3363;
    const int DaysWithoutEnd = 3650;

    /// <summary>When several packs are due, the one that is the soonest gone comes first.</summary>
    static readonly Trigger[] Precedence =
        [Trigger.DaysAway, Trigger.LostBosses, Trigger.Season, Trigger.Stage, Trigger.Relives, Trigger.MissingPiece];

    /// <summary>The column TiggerType.</summary>
    enum Trigger { Stage = 1, LostBosses, Relives, ArticleLow, Season, MissingPiece, DaysAway }

    /// <summary>Offers the most pressing of the packs that are due, if the quota has room for one.</summary>
    public static void Review(Player player)
    {
        // SelectMany is lazy, so later triggers are worked out only when no earlier pack fits.
        // ArticleLow is not in Precedence; Restock handles it.
        if (HasRoom(player)) OfferFirst(player, Precedence.SelectMany(trigger => Due(player, trigger)));
    }

    /// <summary>Offers a pack now, whatever its trigger and the quota say.</summary>
    public static void Offer(Player player, GMPurchasePushGiftbagInfo row)
    {
        var (offers, today) = (player.State<Offers>(), player.World.Today);
        // A hold time in seconds goes first, 7200 giving 7,200,000 milliseconds; without one, a
        // season pack lasts to the end of its last day and the others for 3650 days.
        var end = row.HoldTime > 0 ? player.Now + row.HoldTime * TimeSpan.MillisecondsPerSecond
            : TriggerOf(row) == Trigger.Season ? Period.DayOf(DayOfYear(player, row.SecParam)).End
            : Period.OfDays(today, DaysWithoutEnd).End;
        // Replaces an earlier term of the same pack, which sets Bought back to 0 and restarts its
        // rest days.
        offers.ByPack[row.Id] = new() { Start = player.Now, End = end };
        player.Push(Command_PushGiftbagAdd, Describe(row, end));
    }

    [Command(Command_PullAllGiftbagData, ReadOnly = true)]
    static PushGiftbagData List(Player player) =>
        new() { mGiftbagInfos = [.. Held(player, player.Now).Select(held => Describe(held.Row, held.Term.End))] };

    [On]
    static void Review(Player player, Pulse _) => Review(player);

    /// <summary>
    /// Param is the article, and SecParam the amount at or below which the pack is due. HasRoom
    /// stands last, so it runs only for rows that match.
    /// </summary>
    [On]
    static void Restock(Player player, Spent spent) => OfferFirst(player, Rows(player, Trigger.ArticleLow)
        .Where(row => int.Parse(row.Param) == spent.ArticleId && spent.Left <= int.Parse(row.SecParam) && HasRoom(player)));

    /// <summary>
    /// Due subtracts this mark: 12 lost bosses now and 9 when stages were last cleared make a
    /// streak of 3.
    /// </summary>
    [On]
    static void EndLosingStreak(Player player, StagesCleared _) =>
        player.State<Offers>().LossesAtLastWin = player.State<BattleStanding>().LostBosses;

    [On]
    static void NoteAbsence(Player player, DayPlayed _)
    {
        var (offers, today) = (player.State<Offers>(), player.World.Today);
        // Has to come before LastPlayed is overwritten. Playing on the 3rd and next on the 7th
        // gives 4; the first day ever gives 0.
        offers.DaysAway = today.DayNumber - (offers.LastPlayed ?? today).DayNumber;
        offers.LastPlayed = today;
    }

    [On]
    static void PutOnSale(Player player, GoodsAsked asked)
    {
        // The moment asked about decides, not the present one. If no pack is found, the default
        // tuple holds nulls and fails the pattern, which leaves Goods untouched.
        if (Held(player, asked.At).FirstOrDefault(held => held.Row.Id == asked.Id) is not ({ } row, { } term)) return;

        asked.Goods = new()
        {
            mId = row.Id,
            mName = row.BtnName,
            mPrizes = Tool.GetRewards(row.RewardGoods),
            mCostType = row.CurrencyType == GiftbagInfo.RealMoney ? PrizesData.RealMoney : PrizesData.Diamonds,
            mPrice = row.Price,
            mLimit = row.LimitBuy - term.Bought,
        };
    }

    [On]
    static void Count(Player player, Sold sold)
    {
        if (!player.State<Offers>().ByPack.TryGetValue(sold.Goods.mId, out var term)) return;

        // A sold-out term is not removed, only left out by Held, so it still counts for the daily
        // quota and for MayComeAgain.
        term.Bought += sold.Count;
        if (term.Bought >= player.Tables.Row<GMPurchasePushGiftbagInfo>(sold.Goods.mId).LimitBuy)
            player.Push(Command_PushGiftbagDel, new DelRecData { mId = sold.Goods.mId });
    }

    [On]
    static void CatchUp(Player player, EventsStale _) => player.Push(Command_PullAllGiftbagData, List(player));

    /// <summary>
    /// For triggers with marks, the row is picked before Suits and MayComeAgain are asked: with
    /// marks 10, 20 and 30 and 25 reached, only 20 is returned, and if it is refused, 10 does not
    /// step in. Seasons include both end days. The last case takes pieces that are absent from the
    /// record or still undiscovered.
    /// </summary>
    static IEnumerable<GMPurchasePushGiftbagInfo> Due(Player player, Trigger trigger)
    {
        var (rows, offers, today) = (Rows(player, trigger), player.State<Offers>(), player.World.Today);
        return trigger switch
        {
            Trigger.Stage => Latest(Battle.Record(player).mMaxMapLevel),
            Trigger.LostBosses => Latest(player.State<BattleStanding>().LostBosses - offers.LossesAtLastWin),
            Trigger.Relives => Latest(TaskEvents.Lifetime(player, TaskEvent.Relives)),
            Trigger.DaysAway => Latest(offers.DaysAway),
            Trigger.Season => rows.Where(row => DayOfYear(player, row.Param) <= today && today <= DayOfYear(player, row.SecParam)),
            _ => rows.Where(row => !DivinePieces.Record(player).mGodEquipItemDataList
                .Exists(piece => piece.mID == int.Parse(row.Param) && piece.mCurType != GodEquipState.Undiscovered)),
        };

        // The pack of a mark that the role has left behind is never offered late.
        IEnumerable<GMPurchasePushGiftbagInfo> Latest(long reached) =>
            rows.Where(row => int.Parse(row.Param) <= reached).OrderBy(row => int.Parse(row.Param)).TakeLast(1);
    }

    static void OfferFirst(Player player, IEnumerable<GMPurchasePushGiftbagInfo> due)
    {
        if (due.FirstOrDefault(row => Suits(player, row) && MayComeAgain(player, row)) is { } first) Offer(player, first);
    }

    static bool Suits(Player player, GMPurchasePushGiftbagInfo row) =>
        Within(Battle.Record(player).mMapLevel, [.. row.MapLevel.Split('|').Select(int.Parse)])
        && Within(TaskEvents.Lifetime(player, TaskEvent.YuanPaid), row.RechargeNum);

    /// <summary>
    /// Both ends belong to the range, so 10 to 50 admits 10 and 50; fewer than two numbers would
    /// throw.
    /// </summary>
    static bool Within(long figure, int[] range) => range[0] <= figure && figure <= range[1];

    /// <summary>
    /// A pack never offered before may come. Season packs return in a later year, the three
    /// triggers named together once the rest days have passed since the last start, and the others
    /// not at all.
    /// </summary>
    static bool MayComeAgain(Player player, GMPurchasePushGiftbagInfo row) =>
        !player.State<Offers>().ByPack.TryGetValue(row.Id, out var last) || TriggerOf(row) switch
        {
            Trigger.Season => World.DateOf(last.Start).Year < player.World.Today.Year,
            Trigger.LostBosses or Trigger.ArticleLow or Trigger.DaysAway =>
                player.Now >= last.Start + player.Params.GetIntValue(RestDaysParam) * TimeSpan.MillisecondsPerDay,
            _ => false,
        };

    /// <summary>
    /// The first count includes today's offers that are over or sold out, the second only those
    /// still open. Both must stay below their quota: with 3 a day and 2 held, two open offers block
    /// the next.
    /// </summary>
    static bool HasRoom(Player player)
    {
        var (mostADay, mostHeld) = player.Params.GetKeyValue<int, int>(QuotaParam);
        return player.State<Offers>().ByPack.Values.Count(term => World.DateOf(term.Start) == player.World.Today) < mostADay
            && Held(player, player.Now).Count() < mostHeld;
    }

    /// <summary>The packs whose offer had not run out at a moment, and that are not sold out.</summary>
    static IEnumerable<(GMPurchasePushGiftbagInfo Row, Term Term)> Held(Player player, long at) =>
        from offer in player.State<Offers>().ByPack
        let row = player.Tables.Find<GMPurchasePushGiftbagInfo>(offer.Key)
        where row is { Del: 0 } && at < offer.Value.End && offer.Value.Bought < row.LimitBuy
        orderby offer.Value.Start
        select (row, offer.Value);

    static GiftbagInfo Describe(GMPurchasePushGiftbagInfo row, long end) => new()
    {
        mId = row.Id,
        mCurrencyType = row.CurrencyType,
        mReward = row.RewardGoods,
        mOriginalPrice = row.OriginalPrice,
        mPrice = row.Price,
        mLimitBuy = row.LimitBuy,
        mEndTimestamp = end,
    };

    static IEnumerable<GMPurchasePushGiftbagInfo> Rows(Player player, Trigger trigger) =>
        player.Tables.All<GMPurchasePushGiftbagInfo>().Where(row => row.Del == 0 && TriggerOf(row) == trigger);

    static Trigger TriggerOf(GMPurchasePushGiftbagInfo row) => (Trigger)row.TiggerType;

    /// <summary>
    /// The format O reads yyyy-MM-dd, so month and day need two digits each: 03-01 parses, 3-1
    /// throws.
    /// </summary>
    static DateOnly DayOfYear(Player player, string monthAndDay) => DateOnly.ParseExact($"{player.World.Today.Year}-{monthAndDay}", "O");

    [Saved("pushed-packs")]
    sealed class Offers
    {
        /// <summary>The latest offer of every pack that was ever offered.</summary>
        public Dictionary<int, Term> ByPack = [];

        public int LossesAtLastWin;
        public DateOnly? LastPlayed;

        /// <summary>The days between the last two that were played.</summary>
        public int DaysAway;
    }

    sealed class Term
    {
        public long Start, End;
        public int Bought;
    }
}
