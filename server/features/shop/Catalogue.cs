namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// Everything that is sold by a goods id, for real money, for diamonds or for nothing. Features say what they offer when they hear
/// <see cref="GoodsAsked"/>; price, limit and delivery are seen to here, whatever a client claims.
/// </summary>
static class Catalogue
{
    public const int SoldOut = 40201, NotOnSale = 40202;

    /// <summary>The goods as they stand for a role; refuses unless so many of them can be had in this way.</summary>
    /// <param name="orderedAt">When they were ordered, if that was before.</param>
    public static PrizesData Require(Player player, MallSendData wish, int costType, long? orderedAt = null)
    {
        Refusal.Unless(wish.mCount >= 1, ErrorCode.BadCount);

        var asked = new GoodsAsked(wish.mId, wish.mType, orderedAt ?? player.Now);
        player.Raise(asked);
        if (asked.Goods is not { } goods || goods.mCostType != costType) throw new Refusal(NotOnSale);

        Refusal.Unless(goods.mLimit < 0 || wish.mCount <= goods.mLimit, SoldOut);
        return goods;
    }

    [Command(Command_BuyMall)]
    static MallBuyReply BuyForDiamonds(Player player, MallSendData wish)
    {
        var goods = Require(player, wish, PrizesData.Diamonds);
        Inventory.Take(player, ArticleType.Diamond, (long)goods.Price * wish.mCount);
        TaskEvents.Report(player, TaskEvent.MallPurchases, wish.mCount);
        return HandOver(player, goods, wish);
    }

    [Command(Command_RewardMall)]
    static MallBuyReply TakeFree(Player player, MallSendData wish)
    {
        Refusal.Unless(wish.mCount == 1, ErrorCode.BadCount);
        return HandOver(player, Require(player, wish, PrizesData.Free), wish);
    }

    [Command(Command_MallBuyArticle)]
    static void BuyArticle(Player player, IntKeyIntValue wish)
    {
        var (id, count) = (wish.Key, wish.Value);
        Refusal.Unless(count >= 1, ErrorCode.BadCount);
        if (player.Tables.Find<GMArticleInfo>(id) is not { DiamondCost: > 0 } article) throw new Refusal(NotOnSale);

        var asked = new ArticleAsked(id);
        player.Raise(asked);
        Refusal.Unless(!asked.IsRationed, NotOnSale);
        Inventory.Take(player, ArticleType.Diamond, (long)article.DiamondCost * count);
        Rewards.Give(player, [new(id, id, count)], RewardShow.None);
    }

    static MallBuyReply HandOver(Player player, PrizesData goods, MallSendData wish)
    {
        Refusal.Unless(goods.mPrizes.TrueForAll(prize => (long)prize.nums * wish.mCount <= int.MaxValue), ErrorCode.BadCount);
        Rewards.Give(player, goods.mPrizes.Select(prize => new RewardData(prize.mId, prize.gid, prize.nums * wish.mCount)), RewardShow.Popup);
        player.Raise(new Sold(goods, wish.mCount));
        return new(MallBuyReply.Accepted, wish.mCount, wish.mType, wish.mId);
    }
}

/// <summary>Raised when a role wants goods. The feature that owns the id says how they stand, if it offers them now.</summary>
/// <param name="Source">The <see cref="GoodsSource"/> that the client names.</param>
/// <param name="At">The moment at which they had to be on sale: that of the order, for one that is being paid.</param>
sealed record GoodsAsked(int Id, int Source, long At)
{
    /// <summary>Their <c>mPrizes</c> are delivered; whatever else they grant is for their owner to do on <see cref="Sold"/>.</summary>
    public PrizesData? Goods { get; set; }
}

/// <summary>Raised when a role wants articles at their single price. A feature that sells one under a limit of its own says so.</summary>
sealed record ArticleAsked(int Id)
{
    public bool IsRationed { get; set; }
}

/// <summary>Raised when goods of the catalogue have been delivered, at whatever price: the moment to lower their limit.</summary>
sealed record Sold(PrizesData Goods, int Count);
