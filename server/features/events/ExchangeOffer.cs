namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Goods that an exchange gives for others.</summary>
/// <param name="Id">Its number within the exchange.</param>
/// <param name="Times">How often in one window; below 0 without a limit.</param>
sealed record ExchangeOffer(int Id, List<RewardData> Cost, List<RewardData> Goods, int Times)
{
    /// <summary>What an exchange offers by the table ExchangeOfferInfo.</summary>
    public static List<ExchangeOffer> All(Player player, int exchange) =>
    [
        .. from row in player.Tables.All<GMExchangeOfferInfo>()
           where row.Exchange == exchange
           select new ExchangeOffer(row.Offer, Tool.GetRewards(row.Cost), Tool.GetRewards(row.Reward), row.Times),
    ];

    /// <summary>The offer that a payload names; any other id is refused.</summary>
    public static ExchangeOffer Demand(Player player, int exchange, int id) =>
        All(player, exchange).Find(offer => offer.Id == id) ?? throw new Refusal(ErrorCode.NoSuchRow);

    public ExchangeItemData Describe(ActivityTally taken) => new()
    {
        mId = Id,
        mCostReward = Tool.Serialize(Cost.Select(price => new { mId = Rewards.IdOf(price), price.gid, price.nums })),
        mHarvestReward = Tool.Serialize(Goods.Select(goods => new { goods.gid, goods.nums })),
        mAllTimes = Times,
        mSurplusTimes = Math.Max(0, Times - taken.Count(Id)),
    };

    /// <summary>Makes the exchange once. An offer that is used up is answered with how it stands, and not refused.</summary>
    public ExchangeGetRewardData Trade(Player player, int activityId, Period window)
    {
        var taken = ActivityTally.Of(player, activityId, window);
        if (Describe(taken).IsUsedUp) return Answer(NetValue.Refused);

        Inventory.Take(player, Cost);
        taken.Add(Id);
        Rewards.Give(player, Goods);
        RedDots.Refresh(player);
        return Answer(ExchangeGetRewardData.Done);

        ExchangeGetRewardData Answer(int outcome) =>
            new() { mValue = outcome, ActivityId = activityId, mId = Id, mExchangeItemData = Describe(taken) };
    }
}
