namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Each member's own six offers for contribution, drawn anew every full hour or for diamonds.</summary>
static class GuildShop
{
    const int TooLittleContribution = 20707, SoldOut = 20712;

    /// <summary>Weights may have fractions.</summary>
    const int WeightScale = 100;

    /// <summary>The offers of this hour.</summary>
    public static List<Shopdata> Offers(Player player)
    {
        if (player.State<Stock>().Hour != HourOf(player)) Draw(player);
        return player.State<Stock>().Offers;
    }

    [Command(Command_UnionBuyProp)]
    static void Buy(Player player, SendPosId wish)
    {
        var (member, stock) = (Guilds.Demand(player).Member(player.RoleId)!, player.State<Stock>());

        // New offers may be on their way to the player, who has seen only the former.
        var offer = stock.Offers.ElementAtOrDefault(wish.mPosId) ?? throw new Refusal(ErrorCode.BadArgument);
        Refusal.Unless(stock.Hour == HourOf(player) && offer.mShopId == wish.mShopId, ErrorCode.Outdated);
        var row = player.Tables.Demand<GMUnionShopInfo>(offer.mShopId);
        Refusal.Unless(offer.mShopType == Shopdata.OnSale, SoldOut);
        Refusal.Unless(member.Earned - member.Spent >= row.PropCost, TooLittleContribution);

        member.Spent += row.PropCost;
        offer.mShopType = Shopdata.Sold;
        Rewards.Give(player, row.PropId, RewardShow.Popup);
        TaskEvents.Report(player, TaskEvent.GuildPurchases);
        Guilds.Tell(player);
    }

    [Command(Command_UnionShopId)]
    static void Redraw(Player player)
    {
        Guilds.Demand(player);
        Inventory.Take(player, ArticleType.Diamond, UnionRules.RedrawPrice);
        Draw(player);
        Guilds.Tell(player);
    }

    static void Draw(Player player)
    {
        var (stock, rows) = (player.State<Stock>(), player.Tables.All<GMUnionShopInfo>().Where(row => row.Weights > 0));
        var drawn = player.World.Random.PickDistinct(rows, UnionRules.ShopSlots, row => (int)Math.Ceiling(row.Weights * WeightScale));
        stock.Hour = HourOf(player);
        stock.Offers = drawn.ConvertAll(row => new Shopdata { mShopId = row.Id });
    }

    static long HourOf(Player player) => player.Now / TimeSpan.MillisecondsPerHour;

    [Saved("guild-shop")]
    sealed class Stock
    {
        /// <summary>The hours since 1970 at the draw.</summary>
        public long Hour;

        public List<Shopdata> Offers = [];
    }
}
