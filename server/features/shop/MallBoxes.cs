namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The mall's box page: three boxes that fill up by themselves, and a shelf that is drawn anew each day.</summary>
static class MallBoxes
{
    const int SpeedUpSecondsParam = 1804, ShelfParam = 1805, WorthParam = 3361;
    const int FirstOfferId = 40205000, Kinds = 3;
    const int NothingToSpeedUp = 40207;

    [On]
    static void Fill(Player player, PageAsked asked)
    {
        if (asked.Page is not { mType: GiftPrizesData.BoxPage } page) return;

        page.mValue = [.. ShelfOf(player).Rows.Select(player.Tables.Find<GMDiamondAllProps>).OfType<GMDiamondAllProps>()
            .Select(row => Goods(player, row))];
        page.mFreeBoxData = [.. Boxes(player)];
        page.mFreeBoxRefreshData = AdvertsLeft(player, GiftPrizesData.SpeedUpAdvert);
        page.mRefreshData = AdvertsLeft(player, GiftPrizesData.RestockAdvert);
    }

    // Only an advert speeds the boxes up: whoever merely asks is shown the page.
    [Command(Command_MallSpeedUpFreeBox, ReadOnly = true)]
    static GiftPrizesData Page(Player player) => Mall.Page(player, GiftPrizesData.BoxPage);

    [Command(Command_MallOpenFreeBox)]
    static FreeBoxData Open(Player player, MallSendData request)
    {
        var kind = request.mType;
        Refusal.Unless(kind is >= 1 and <= Kinds, ErrorCode.NoSuchRow);
        Refusal.Unless(Box(player, kind).mStatus == FreeBoxData.Ready, ErrorCode.TooEarly);

        var row = BattleBoxes.RowOf(player, kind);
        player.State<Locks>().ReadyAt[kind] = player.Now + row.OpenTime * TimeSpan.MillisecondsPerSecond;
        Rewards.Give(player, row.RewardData);
        RedDots.Refresh(player);
        return Box(player, kind);
    }

    [On]
    static void Offer(Player player, GoodsAsked asked)
    {
        if (player.Tables.Find<GMDiamondAllProps>(asked.Id - FirstOfferId) is { } row && ShelfOf(player).Rows.Contains(row.Id))
            asked.Goods = Goods(player, row);
    }

    [On]
    static void SellOut(Player player, Sold sold)
    {
        if (sold.Goods.mType == GiftPrizesData.BoxPage) ShelfOf(player).Bought.Add(sold.Goods.mId - FirstOfferId);
    }

    [On]
    static void SpareTheAdvert(Player player, AdvertAsked asked)
    {
        if (asked.Place == GiftPrizesData.SpeedUpAdvert) Refusal.Unless(ReadyBoxes(player) < Kinds, NothingToSpeedUp);
    }

    [On]
    static void Reward(Player player, AdvertWatched advert)
    {
        if (advert.Place == GiftPrizesData.SpeedUpAdvert)
        {
            var gain = player.Params.GetIntValue(SpeedUpSecondsParam) * TimeSpan.MillisecondsPerSecond;
            foreach (var box in Boxes(player)) player.State<Locks>().ReadyAt[box.mType] = box.mOpenTimestamp - gain;
            player.Push(Command_MallSpeedUpFreeBox, Page(player));
            RedDots.Refresh(player);
        }
        else if (advert.Place == GiftPrizesData.RestockAdvert)
        {
            Restock(player, player.State<Shelf>());
            player.Push(Command_ReqRefreshGiftPrizes, Page(player));
        }
    }

    [On]
    static void Count(Player player, CountingDots dots) => dots.Add(EnumSystemId.MallBox, ReadyBoxes(player), sum: EnumSystemId.Mall);

    static int ReadyBoxes(Player player) => Boxes(player).Count(box => box.mStatus == FreeBoxData.Ready);

    static IEnumerable<FreeBoxData> Boxes(Player player) => Enumerable.Range(1, Kinds).Select(kind => Box(player, kind));

    static FreeBoxData Box(Player player, int kind)
    {
        var seconds = BattleBoxes.RowOf(player, kind).OpenTime;
        var readyAt = player.State<Locks>().ReadyAt
            .GetValueOrDefault(kind, player.Role.CreatedAt + seconds * TimeSpan.MillisecondsPerSecond);
        var status = player.Now >= readyAt ? FreeBoxData.Ready : 0;
        return new() { mType = kind, mStatus = status, mOpenTimestamp = readyAt, mOpenTime = seconds };
    }

    // A time locks the advert's button, so there is one only when the day's views are spent.
    static RefreshData AdvertsLeft(Player player, int place)
    {
        var most = player.Tables.Row<GMAdInfo>(place).Count;
        var left = Math.Max(0, most - Adverts.Watched(player, place));
        return new() { mNum = left, mMaxNum = most, mTime = left > 0 ? 0 : Period.DayOf(player.World.Today).End };
    }

    static Shelf ShelfOf(Player player)
    {
        var shelf = player.State<Shelf>();
        if (shelf.Day != player.World.Today) Restock(player, shelf);
        return shelf;
    }

    static void Restock(Player player, Shelf shelf)
    {
        var drawn = player.World.Random.PickDistinct(player.Tables.All<GMDiamondAllProps>(), ShelfRules(player).Places, row => row.Weight);
        shelf.Day = player.World.Today;
        shelf.Rows = drawn.ConvertAll(row => row.Id);
        shelf.Bought = [];
    }

    static PrizesData Goods(Player player, GMDiamondAllProps row)
    {
        var prizes = Tool.GetRewards(row.Reward);
        var best = Mall.BestOf(player, prizes);
        return new()
        {
            mId = FirstOfferId + row.Id,
            mType = GiftPrizesData.BoxPage,
            mPrizes = prizes,
            mName = prizes.Count > 1 ? $"{best.Name}组合" : best.Name,
            mIcon = best.Icon,
            mCostType = PrizesData.Diamonds,
            mPrice = (int)prizes.Sum(prize => SinglePrice(player, Rewards.IdOf(prize)) * prize.nums),
            mDiscount = ShelfRules(player).Percent,
            mLimit = ShelfOf(player).Bought.Contains(row.Id) ? 0 : 1,
        };
    }

    static decimal SinglePrice(Player player, int goodsId) =>
        player.Params.GetKeyValArrayValue<int, decimal>(WorthParam).ToDictionary().TryGetValue(goodsId, out var worth)
            ? worth
            : player.Tables.Row<GMArticleInfo>(goodsId).DiamondCost;

    static (int Places, int Percent) ShelfRules(Player player)
    {
        var (places, percent) = player.Params.GetKeyValue<int, int>(ShelfParam);
        return (places, percent);
    }

    [Saved("mall-box-locks")]
    sealed class Locks
    {
        /// <summary>By the kind of box. One that was never opened has counted since the role's creation.</summary>
        public Dictionary<int, long> ReadyAt = [];
    }

    [Saved("mall-shelf")]
    sealed class Shelf
    {
        public DateOnly Day;
        public List<int> Rows = [];
        public HashSet<int> Bought = [];
    }
}
