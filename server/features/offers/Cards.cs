/*
 * Keeps the terms of privilege cards in the saved Wallet, with one Holding for each card id. A
 * card starts through Begin, reached by TakeFree for cards without a cost and by Offer and then
 * HandOver for paid orders. Whether a card counts is decided by Holds, which compares its finish
 * with the current time; EndRunOut follows on a pulse to refresh what depended on it. Run-out
 * entries stay in the wallet, which is how a used trial is recognised.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The privilege cards. The client applies their bonuses; daily awards, automatic play and spared adverts are ours.</summary>
static class Cards
{
    const int StillHeld = 40101, TrialUsed = 40102, NotHeld = 40103;
    const int Accepted = 1;
    const long Never = 0, TrialMilliseconds = 15 * TimeSpan.MillisecondsPerMinute;

    static readonly int[] Groups = [VIPCardContentData.AttributeGroup, VIPCardContentData.AdvertGroup];

    /// <summary>Whether a role holds a card that has not run out.</summary>
    public static bool Holds(Player player, VIPCardType card) =>
        player.State<Wallet>().ByCard.GetValueOrDefault((int)card) is { } held && (held.Finish == Never || player.Now < held.Finish);

    [Command(Command_RefreshVIPCardData, ReadOnly = true)]
    static VIPCardData List(Player player, NetIntValue group) =>
        new(group.Value, [.. Rows(player).Where(row => row.Type == group.Value).Select(row => Record(player, row))]);

    [Command(Command_BuyVip)]
    static BuyVIPCard TakeFree(Player player, NetIntValue card)
    {
        var row = player.Tables.Find<GMPrivilegeCardInfo>(card.Value);
        Refusal.Unless(row is { Cost: 0 }, Catalogue.NotOnSale);
        // Asked before the next check so that a running card is refused as still held; once it has
        // run out, its wallet entry remains and refuses it for good.
        Refusal.Unless(!Holds(player, row), StillHeld);
        Refusal.Unless(!player.State<Wallet>().ByCard.ContainsKey(row.Id), TrialUsed);

        Rewards.Give(player, row.Diamond);
        var held = Begin(player, row);
        RedDots.Refresh(player);
        return new(Accepted, row.Id, held.Start, held.Finish, held.StartLevel);
    }

    [Command(Command_GetVipEveryDayAward)]
    static GetAward ClaimAward(Player player, NetIntValue card)
    {
        var row = player.Tables.Find<GMPrivilegeCardInfo>(card.Value);
        // Holds also proves that the wallet has an entry, which the indexer below relies on.
        Refusal.Unless(row is { EveryDiamond.Length: > 0 } && Holds(player, row), NotHeld);
        Refusal.Unless(AwardWaits(player, row), ErrorCode.AlreadyClaimed);

        player.State<Wallet>().ByCard[row.Id].AwardTakenOn = player.World.Today;
        Rewards.Give(player, row.EveryDiamond);
        RedDots.Refresh(player);
        return new(Accepted, row.Id);
    }

    [On]
    static void Offer(Player player, GoodsAsked asked)
    {
        if (CardOfOrder(player, asked.Id) is not { } row) return;

        // The limit is 0 while the card is held, since Begin would replace a running term, not
        // extend it.
        asked.Goods = new()
        {
            mId = row.OrderId,
            mName = row.Name,
            mPrizes = Tool.GetRewards(row.Diamond),
            mCostType = PrizesData.RealMoney,
            mPrice = row.Cost,
            mLimit = Holds(player, row) ? 0 : 1,
        };
    }

    [On]
    static void HandOver(Player player, Sold sold)
    {
        // Only the term is begun here; the diamonds of the row were listed as prizes of the goods.
        if (CardOfOrder(player, sold.Goods.mId) is not { } row) return;

        Begin(player, row);
        player.Push(Command_RefreshVIPCardOneData, Record(player, row));
        TaskEvents.Report(player, TaskEvent.CardsBought);
    }

    /// <summary>
    /// Or-ing keeps a yes that is already in the question.
    /// </summary>
    [On]
    static void SpareAdverts(Player player, AdvertCardAsked asked) =>
        asked.IsHeld |= Rows(player).Any(row => row.Type == VIPCardContentData.AdvertGroup && Holds(player, row));

    [On]
    static void Name(Player player, CardsAsked asked) =>
        asked.Held.UnionWith(Enum.GetValues<VIPCardType>().Where(card => Holds(player, card)));

    [On]
    static void Grant(Player player, AutomaticPlayAsked rights)
    {
        rights.Skills |= Holds(player, VIPCardType.RechargeSuperMonth) || Holds(player, VIPCardType.RechargeLife);
        rights.WeakPoints |= Holds(player, VIPCardType.RechargeLife);
    }

    // The client ends the other cards by its own clock: told first, it would not say what the trial has brought.
    [On]
    static void EndRunOut(Player player, Pulse _)
    {
        var cards = player.State<Wallet>().ByCard;
        // IsEnded makes each term end once. The loop changes the holding and not the dictionary,
        // so the lazy filter can go on enumerating.
        foreach (var (id, held) in cards.Where(card => !card.Value.IsEnded && !Holds(player, (VIPCardType)card.Key)))
        {
            held.IsEnded = true;
            AutomaticPlay.Refresh(player);
            RedDots.Refresh(player);
            if (player.Tables.Find<GMPrivilegeCardInfo>(id) is { Type: VIPCardContentData.AdvertGroup } row)
                player.Push(Command_RefreshVIPCardOneData, Record(player, row));
        }
    }

    [On]
    static void Count(Player player, CountingDots dots)
    {
        // Any entry counts, even one that has run out, so this dot is gone for good once the trial
        // is taken.
        var isTrialLeft = !player.State<Wallet>().ByCard.ContainsKey((int)VIPCardType.FreeCard);
        if (isTrialLeft && Unlocks.IsOpen(player, EnumSystemId.VipCardForm)) dots.Add(VIPCardContentData.EntranceRedDot, 1);

        foreach (var row in Rows(player))
        {
            if (VIPCardContentData.RedDotOf(row.Id) is > 0 and var dot)
                dots.Add(dot, AwardWaits(player, row) ? 1 : 0, sum: VIPCardContentData.EntranceRedDot);
        }
    }

    [On]
    static void CatchUp(Player player, EventsStale _)
    {
        foreach (var group in Groups) player.Push(Command_RefreshVIPCardData, List(player, new(group)));
    }

    // The day of the purchase has its own award, in place of the daily one.
    static Holding Begin(Player player, GMPrivilegeCardInfo row)
    {
        // The trial has its fixed 15 minutes, 900,000 milliseconds; other cards count in days, and
        // 0 days means without end. 30 days make 2,592,000,000, more than an int holds, but the
        // constant is a long.
        var term = row.Id == (int)VIPCardType.FreeCard ? TrialMilliseconds : row.Day * TimeSpan.MillisecondsPerDay;
        // Overwrites the former term: nothing of it is carried over, and IsEnded is false again.
        var held = player.State<Wallet>().ByCard[row.Id] = new()
        {
            Start = player.Now,
            Finish = term == 0 ? Never : player.Now + term,
            StartLevel = Battle.Record(player).mMapLevel,
            AwardTakenOn = player.World.Today,
        };
        // Grant reads the wallet, so the new term has to be stored before the refresh.
        AutomaticPlay.Refresh(player);
        return held;
    }

    static VIPCardContentData Record(Player player, GMPrivilegeCardInfo row)
    {
        // Null for a card never had, which gives NotOwned and zeros; a run-out term keeps its
        // times and reads Expired.
        var held = player.State<Wallet>().ByCard.GetValueOrDefault(row.Id);
        return new()
        {
            mId = row.Id,
            mType = row.Type,
            mPriceType = row.Cost > 0 ? PrizesData.RealMoney : PrizesData.Free,
            mPrice = row.Cost,
            mOldPrice = row.Cost,
            mBuyId = row.OrderId,
            mPossess = held is null ? VIPCardContentData.NotOwned
                : Holds(player, row) ? VIPCardContentData.Owned
                : VIPCardContentData.Expired,
            mBuyStartTime = held?.Start ?? 0,
            mBuyFinishTime = held?.Finish ?? 0,
            mStartLevel = held?.StartLevel ?? 0,
            mAllowGetAward = held?.AwardTakenOn == player.World.Today ? VIPCardContentData.AwardTaken : 0,
            mCurrDayAward = row.Diamond,
            mEveryDayAward = row.EveryDiamond,
            mAttributeGain = Bonuses(row.Other),
        };
    }

    static List<AttributeGainInfo> Bonuses(string cell) => cell.Length == 0
        ? []
        : [.. Tavoro.StringUtils.GetKeyValArray<int, int>(cell).Select(pair => new AttributeGainInfo(pair.Key, pair.Value))];

    /// <summary>
    /// Holds must precede the indexer, as it is false for a card without an entry. On the day a
    /// term begins nothing waits, because Begin sets AwardTakenOn to that day.
    /// </summary>
    static bool AwardWaits(Player player, GMPrivilegeCardInfo row) =>
        row.EveryDiamond.Length > 0 && Holds(player, row) && player.State<Wallet>().ByCard[row.Id].AwardTakenOn != player.World.Today;

    static bool Holds(Player player, GMPrivilegeCardInfo row) => Holds(player, (VIPCardType)row.Id);

    /// <summary>
    /// The cost test keeps free cards out, so an order id cannot start one.
    /// </summary>
    static GMPrivilegeCardInfo? CardOfOrder(Player player, int goodsId) =>
        Rows(player).FirstOrDefault(row => row.Cost > 0 && row.OrderId == goodsId);

    static IReadOnlyList<GMPrivilegeCardInfo> Rows(Player player) => player.Tables.All<GMPrivilegeCardInfo>();

    [Saved("privilege-cards")]
    sealed class Wallet
    {
        /// <summary>The latest term of every card that the role has ever had.</summary>
        public Dictionary<int, Holding> ByCard = [];
    }

    sealed class Holding
    {
        /// <summary>
        /// In milliseconds on the clock of player.Now; a finish of 0 has no end, otherwise the card
        /// is no longer held at the finish itself.
        /// </summary>
        public long Start, Finish;
        public int StartLevel;
        public DateOnly AwardTakenOn;

        /// <summary>It has run out, and what it granted has been taken back.</summary>
        public bool IsEnded;
    }
}
