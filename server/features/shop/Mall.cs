namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The mall's gift packs and diamonds, and the tutorial's gift: their pages, and how often a role has had each.</summary>
static class Mall
{
    const int TutorialGift = 1003;

    /// <summary>The id of a pack is its page, two digits of its own, and last the purchases of a period, 0 for any number.</summary>
    const int IdsPerPage = 1000, LimitRadix = 10;

    /// <summary>In a page's column Reset, these stand for the weeks and months of the calendar.</summary>
    const int Weekly = 7, Monthly = 30;

    /// <summary>The page of a mall type. A feature that keeps goods or boxes on it adds them on <see cref="PageAsked"/>.</summary>
    public static GiftPrizesData Page(Player player, int type)
    {
        Refusal.Unless(player.Tables.All<GMMallInfo>().Any(row => row.Type == type), ErrorCode.NoSuchRow);

        var packs = player.Tables.All<GMPurchaseGiftbagInfo>().Where(row => row.Id / IdsPerPage == type).Select(row => Pack(player, row));
        var diamonds = player.Tables.All<GMPurchaseDiamondInfo>().Select(row => Diamonds(player, row));
        var page = new GiftPrizesData { mType = type, mValue = [.. type == GiftPrizesData.DiamondPage ? diamonds : packs] };
        page.mRefreshData.mTime = NextRenewal(player, type);
        player.Raise(new PageAsked(page));
        return page;
    }

    /// <summary>The goods of the highest quality in a pack, which stand for it.</summary>
    public static GMGoodsInfo BestOf(Player player, List<RewardData> prizes) =>
        prizes.Select(prize => player.Tables.Row<GMGoodsInfo>(Rewards.IdOf(prize))).MaxBy(goods => goods.Quality)!;

    [Command(Command_RequsetGiftPrizes, ReadOnly = true)]
    [Command(Command_ReqRefreshGiftPrizes, ReadOnly = true)]
    static GiftPrizesData ShowPage(Player player, MallSendData request) => Page(player, request.mType);

    [On]
    static void Offer(Player player, GoodsAsked asked)
    {
        if ((asked.Source == GoodsSource.Drop) != (asked.Id == TutorialGift)) return;

        if (player.Tables.Find<GMPurchaseGiftbagInfo>(asked.Id) is { } pack) asked.Goods = Pack(player, pack);
        else if (player.Tables.Find<GMPurchaseDiamondInfo>(asked.Id) is { } diamonds) asked.Goods = Diamonds(player, diamonds);
    }

    [On]
    static void Count(Player player, Sold sold)
    {
        var id = sold.Goods.mId;
        if (player.Tables.Find<GMPurchaseGiftbagInfo>(id) is null && player.Tables.Find<GMPurchaseDiamondInfo>(id) is null) return;

        var count = int.CreateSaturating((long)Bought(player, id) + sold.Count);
        player.State<Purchases>().ByGoods[id] = new(count, NextRenewal(player, id / IdsPerPage));
        RedDots.Refresh(player);
    }

    [On]
    static void CountFreePacks(Player player, CountingDots dots)
    {
        var packs = player.Tables.All<GMPurchaseGiftbagInfo>();
        foreach (var row in packs.Where(row => row is { CurrencyType: PrizesData.Free, Id: not TutorialGift }))
            dots.Add((EnumSystemId)(row.Id / IdsPerPage + GiftPrizesData.TabOffset), Left(player, row) > 0, sum: EnumSystemId.Mall);
    }

    static PrizesData Pack(Player player, GMPurchaseGiftbagInfo row)
    {
        var (texts, prizes) = (row.Desc.Split('|'), Tool.GetRewards(row.Reward));
        return new()
        {
            mId = row.Id,
            mType = row.Id / IdsPerPage,
            mPrizes = prizes,
            mName = texts[0],
            mDesc = texts.ElementAtOrDefault(1) ?? "",
            mIcon = row.Icon.Length > 0 ? row.Icon : BestOf(player, prizes).Icon,
            mCostType = row.CurrencyType,
            mPrice = (int)row.Price,
            mLimit = Left(player, row),
        };
    }

    static int Left(Player player, GMPurchaseGiftbagInfo row)
    {
        var limit = row.Id == TutorialGift ? 1 : row.Id % LimitRadix;
        return limit == 0 ? PrizesData.Unlimited : Math.Max(0, limit - Bought(player, row.Id));
    }

    static PrizesData Diamonds(Player player, GMPurchaseDiamondInfo row)
    {
        var (prizes, isFirst) = (Tool.GetRewards(row.Reward), Bought(player, row.Id) == 0);
        if (isFirst) prizes.Add(new(0, (int)ArticleType.Diamond, row.FirstReward));
        return new()
        {
            mId = row.Id,
            mType = GiftPrizesData.DiamondPage,
            mPrizes = prizes,
            mName = row.Desc,
            mDesc = row.Desc,
            mIcon = BestOf(player, prizes).Icon,
            mCostType = PrizesData.RealMoney,
            mPrice = (int)row.Price,
            mIsFirst = isFirst,
        };
    }

    static int Bought(Player player, int id) => player.State<Purchases>().ByGoods.GetValueOrDefault(id)?.At(player.Now) ?? 0;

    /// <summary>When the limits of a page start anew.</summary>
    static long NextRenewal(Player player, int type)
    {
        var today = player.World.Today;
        return player.Tables.All<GMMallInfo>().FirstOrDefault(row => row.Type == type)?.Reset switch
        {
            null or 0 => PurchaseTally.Never,
            Weekly => Period.WeekOf(today).End,
            Monthly => Period.MonthOf(today).End,
            int days => Period.OfDays(today, days - today.DayNumber % days).End,
        };
    }

    [Saved("mall-purchases")]
    sealed class Purchases
    {
        public Dictionary<int, PurchaseTally> ByGoods = [];
    }
}

/// <summary>Raised with a page of the mall before it is sent.</summary>
sealed record PageAsked(GiftPrizesData Page);
