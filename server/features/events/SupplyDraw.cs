/*
 * Sells one draw or ten from a weighted pool while the activity runs. Show works out the running
 * phase and whether the window has seen a draw yet; Draw calls it too, so the price and the odds
 * follow what the client is shown. Draw then charges, marks the window as drawn in and picks the
 * rows one by one.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The supply draw. All rows of its table are always in the pool; those of the running phase weigh more.</summary>
static class SupplyDraw
{
    const int Activity = PropsDeliveryDao.Activity, RulesParam = 2201;

    /// <summary>The id under which the tally of a phase counts its draws.</summary>
    const int Draws = 0;

    [Command(Command_PropsDeliveryData, ReadOnly = true)]
    static PropsDeliveryData Show(Player player)
    {
        // The phase below follows from the window's round and wraps at the highest Type: round 5
        // with types up to 3 gives 5 % 3 + 1 = 3.
        var window = Calendar.DemandToShow(player, Activity);
        return new()
        {
            mActivityTime = window.Round % player.Tables.All<GMPropsDeliveryRewardInfo>().Max(row => row.Type) + 1,
            mFefreshTimer = window.End,
            mFirstLuckDraw = !ActivityTally.Of(player, Activity, window).Has(Draws),
        };
    }

    [Command(Command_PropsDeliveryLotttery)]
    static PropsDeliveryRewardData Draw(Player player, NetIntValue count)
    {
        Unlocks.Demand(player, EnumSystemId.PropsDelivery);
        Refusal.Unless(count.Value is 1 or Lotteries.TenDraws, ErrorCode.BadCount);

        // The state is read before the tally is raised, or the first draw would never count as
        // first.
        var (tally, state) = (ActivityTally.Of(player, Activity, Calendar.Demand(player, Activity)), Show(player));
        Charge(player, isSingle: count.Value == 1, state.mFirstLuckDraw);
        tally.Add(Draws);
        List<MallRspData> won = [.. Enumerable.Range(0, count.Value).SelectMany(_ => DrawOne(player, state.mActivityTime))];
        return new() { mValue = PropsDeliveryRewardData.Done, mNumber = count.Value, mReward = won, mReceipt = OwedGold.Note(player, won) };
    }

    static void Charge(Player player, bool isSingle, bool isFirst)
    {
        // Tickets pay only if they cover the whole price; otherwise all of it is taken in
        // currency. Half price is for a single draw that is the first of its window.
        var price = player.Tables.Row<GMButtonConfigureInfo>(isSingle ? PropsDeliveryDao.OneButton : PropsDeliveryDao.TenButton);
        if (Inventory.Count(player, price.LotteryId) >= price.LotterysNumber) Inventory.Take(player, price.LotteryId, price.LotterysNumber);
        else Inventory.Take(player, price.CurrencyId, PropsDeliveryDao.PriceOf(price, isHalved: isSingle && isFirst));
    }

    static List<MallRspData> DrawOne(Player player, int phase)
    {
        var featuredFactor = player.Params.GetArrayValue<int>(RulesParam)[1];
        var pool = player.Tables.All<GMPropsDeliveryRewardInfo>();
        // Rows are not removed once won, so ten draws may repeat one. With a factor of 3, a
        // featured row of weight 10 counts as 30.
        var row = player.World.Random.Pick(pool, row => row.Type == phase ? row.Weight * featuredFactor : row.Weight);

        var prizes = Rewards.GiveUnseen(player, Tool.GetRewards(row.Reward));
        foreach (var prize in prizes)
        {
            prize.mQuality = player.Tables.Row<GMGoodsInfo>(prize.mGoodsId).Quality;
            // Rare means that the row belongs to the running phase, whatever the quality of the
            // goods.
            prize.mRare = row.Type == phase;
        }

        return prizes;
    }
}
