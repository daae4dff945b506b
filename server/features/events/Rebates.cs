/*
 * Sells three rebates and pays their tiers back as the role's lifetime task counts reach the
 * targets. Offer puts a pack up for sale while its window is open, Grant records the sale, and
 * Claim pays one tier at a time until the last one finishes the activity. Purchase and claims of a
 * rebate share one tally, from which the pages, the red dots and the checks read their state.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The rebates: each is bought once in a role's life, pays back tier by tier, and ends with its last claim.</summary>
static class Rebates
{
    /// <summary>
    /// The order id does double duty: it finds the row in PurchaseRebateInfo and, put into the
    /// tally, marks the rebate as bought. No tier of the same rebate may therefore have that number
    /// as its id.
    /// </summary>
    static readonly Rebate Diamonds = new(RebateKind.Diamonds, WelfareNodeInfo.Diamonds, OrderId: 40803001, EnumSystemId.WelfareForm3);
    static readonly Rebate Stones = new(RebateKind.Stones, WelfareNodeInfo.Stones, OrderId: 40804001, EnumSystemId.WelfareForm4);

    static readonly Rebate Strengthening =
        new(RebateKind.Strengthening, WelfareNodeInfo.Strengthening, OrderId: 40807001, EnumSystemId.WelfareForm7);

    static readonly Rebate[] All = [Diamonds, Stones, Strengthening];

    /// <summary>A row of the table PurchaseRebateInfo as goods that can be bought once.</summary>
    public static PrizesData Pack(Player player, int orderId, bool isOwned)
    {
        // An owned pack keeps its price and contents, but its limit of 0 leaves nothing to buy.
        // The reward pass describes its advanced track through this method too.
        var row = player.Tables.Row<GMPurchaseRebateInfo>(orderId);
        return new()
        {
            mId = orderId,
            mName = row.Desc,
            mDesc = row.Desc,
            mPrizes = Tool.GetRewards(row.Reward),
            mCostType = PrizesData.RealMoney,
            mPrice = (int)row.Price,
            mLimit = isOwned ? 0 : 1,
        };
    }

    /// <summary>Writes the stone rebate into the hall's record.</summary>
    public static void DescribeStones(Player player, WelfareData record)
    {
        record.mStoneRebate = Stones.IsBought(player);
        record.mStoneBuyId = Stones.OrderId;
        record.mStoneRebateItemDatas = Stones.Describe<WelfareStoneItemData>(player);
    }

    [Command(Command_WelfareGetDiamondsData, ReadOnly = true)]
    static WelfareDiamondsData ShowDiamonds(Player player) => new()
    {
        mId = Diamonds.Activity,
        mIsOpen = Diamonds.Window(player) != null,
        mPrice = Diamonds.Pack(player).mPrice,
        mBuyId = Diamonds.OrderId,
        mIsBuy = Diamonds.IsBought(player),
        mFinishTime = Calendar.EndToTell(Diamonds.Window(player)),
        mWelfareDiamondItemDataList = Diamonds.Describe<WelfareDiamondItemData>(player),
    };

    // These tiers show as reached before the purchase too: their button then tells the player to buy.
    [Command(Command_WelfareGetStrengthenData, ReadOnly = true)]
    static WelfareStrengthenRebateData ShowStrengthening(Player player) => new()
    {
        mIsOpen = Strengthening.Window(player) != null,
        mPrice = Strengthening.Pack(player).mPrice,
        mBuyId = Strengthening.OrderId,
        mIsBuy = Strengthening.IsBought(player),
        mFinishTimer = Calendar.EndToTell(Strengthening.Window(player)),
        mWelfareStrengthenRebateInfoList = Strengthening.Tiers(player).ConvertAll(row => new WelfareStrengthenRebateInfo
        {
            mId = row.Id,
            mIsReward = ClaimState.Of(Strengthening.Tally(player).Has(row.Id), IsReached(player, row)),
            mTargetNum = row.TargetNum,
            mCurrNum = int.CreateSaturating(TaskEvents.Lifetime(player, row.EventId)),
            mReward = row.Reward,
        }),
    };

    [Command(Command_WelfareDiamondReward)]
    static GetWelfareReward ClaimDiamonds(Player player, NetIntValue tier) => Claim(player, Diamonds, tier.Value);

    [Command(Command_WelfareStoneReward)]
    static GetWelfareReward ClaimStones(Player player, NetIntValue tier) => Claim(player, Stones, tier.Value);

    [Command(Command_WelfareStrengthenReward)]
    static GetWelfareReward ClaimStrengthening(Player player, NetIntValue tier) => Claim(player, Strengthening, tier.Value);

    [On]
    static void Offer(Player player, GoodsAsked asked)
    {
        // An id of no rebate, or of one whose window is closed, leaves Goods as it was, so that
        // another handler of the event can fill it.
        if (Array.Find(All, rebate => rebate.OrderId == asked.Id) is { } rebate && rebate.Window(player) != null)
            asked.Goods = rebate.Pack(player);
    }

    [On]
    static void Grant(Player player, Sold sold)
    {
        if (Array.Find(All, rebate => rebate.OrderId == sold.Goods.mId) is not { } rebate) return;

        // From here on IsBought holds. The window is not asked for, so a sale that completes after
        // it has closed is still recorded.
        rebate.Tally(player).Add(rebate.OrderId);
        player.Push(Command_WelfareBuyRebateResult, new RewardData { mValue = (int)rebate.Kind });

        // The client asks for the other two by itself.
        if (rebate == Stones) player.Push(Command_WelfareRefreshData, Welfare.Section(player));
        RedDots.Refresh(player);
    }

    [On]
    static void Count(Player player, CountingDots dots)
    {
        foreach (var rebate in All)
        {
            var isPaying = rebate.IsBought(player) && rebate.Window(player) != null;
            // If three tiers with targets 10, 20 and 30 share an event that stands at 25, and the
            // first is claimed, one is waiting. Before the purchase the number is 0, whatever has
            // been reached.
            var waiting = isPaying ? rebate.Tiers(player).Count(row => IsReached(player, row) && !rebate.Tally(player).Has(row.Id)) : 0;
            dots.Add(rebate.Tab, waiting, sum: EnumSystemId.WelfareForm);
        }
    }

    static GetWelfareReward Claim(Player player, Rebate rebate, int id)
    {
        Calendar.Demand(player, rebate.Activity);
        var (tiers, tally) = (rebate.Tiers(player), rebate.Tally(player));
        // Only this rebate's own tiers are searched, so the id of another rebate's tier is
        // refused.
        var row = tiers.Find(row => row.Id == id) ?? throw new Refusal(ErrorCode.NoSuchRow);
        tally.Claim(id, rebate.IsBought(player) && IsReached(player, row));
        Rewards.Give(player, row.Reward);

        // Comes after the tally's claim, so that the tier just paid counts too. The order's id in
        // the tally does not matter here, as only tier ids are looked up.
        if (tiers.TrueForAll(tier => tally.Has(tier.Id))) Calendar.Finish(player, rebate.Activity);
        RedDots.Refresh(player);
        return new() { mValue = WelfareDao.Granted, mId = id };
    }

    /// <summary>
    /// Looks at the task count alone and not at the purchase; callers that need both must add
    /// IsBought.
    /// </summary>
    static bool IsReached(Player player, GMActivityWelfareRebateInfo tier) => TaskEvents.Lifetime(player, tier.EventId) >= tier.TargetNum;

    sealed record Rebate(RebateKind Kind, int Activity, int OrderId, EnumSystemId Tab)
    {
        public Period? Window(Player player) => Calendar.Window(player, Activity);

        /// <summary>Holds the tiers that are claimed, and the order's id once it is bought.</summary>
        public ActivityTally Tally(Player player) => ActivityTally.Ever(player, Activity);

        public bool IsBought(Player player) => Tally(player).Has(OrderId);

        public PrizesData Pack(Player player) => Rebates.Pack(player, OrderId, IsBought(player));

        /// <summary>
        /// RebateType in the table must hold the number of the RebateKind, and RewardSort sets the
        /// order in which the client gets the tiers.
        /// </summary>
        public List<GMActivityWelfareRebateInfo> Tiers(Player player) =>
            [.. player.Tables.All<GMActivityWelfareRebateInfo>().Where(row => row.RebateType == (int)Kind).OrderBy(row => row.RewardSort)];

        /// <summary>
        /// Complete means bought and reached here, unlike on the strengthening page, which has its
        /// own list for that reason.
        /// </summary>
        public List<T> Describe<T>(Player player) where T : WelfareTier, new() => Tiers(player).ConvertAll(row => new T
        {
            mId = row.Id,
            mTarget = row.TargetNum,
            mReward = row.Reward,
            mIsReward = Tally(player).Has(row.Id),
            mIsComplete = IsBought(player) && IsReached(player, row),
        });
    }
}
