/*
 * Runs a season of points in which each tier has a basic reward and a second one for owners of the
 * advanced pass. Task progress feeds Earn, a purchase goes from Offer to Unlock, and Claim and
 * TopUp hand the tiers that are owed to Pay. They share one saved Season for each role, and
 * SeasonOf starts a new one when the calendar's window has another start. Limits, point values and
 * the order id come from two parameters.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The reward pass. Logins and daily tasks earn its points; points, claims and the advanced pass end with the season.</summary>
static class RewardPass
{
    const int Activity = RewardDao.Activity, SeasonParam = 2004, PointsParam = 2005;
    const int Granted = 1, NotAdvanced = 31601;

    [Command(Command_RewardData, ReadOnly = true)]
    static RewardFormData Show(Player player)
    {
        var window = Calendar.DemandToShow(player, Activity);
        var (season, rules) = (SeasonOf(player, window), Rules.Of(player.Params));
        return new()
        {
            mLock = season.IsAdvanced ? 1 : 0,
            mPrice = Rebates.Pack(player, rules.OrderId, season.IsAdvanced).mPrice,
            mBuyId = rules.OrderId,
            mStartTime = window.Start,
            mEndTime = window.End,
            mExp = season.Points,
            mMaxExp = rules.MostPoints,
            mRewardItemDataList =
            [
                .. Tiers(player).Select(tier => new RewardTaskData
                {
                    mId = tier.Id,
                    mActive = tier.Points,
                    mRewardItemInfo = Tool.GetRewards(tier.Reward).FirstOrDefault(),
                    mRewardItemInfoList = Tool.GetRewards(tier.Advanced),
                    mAllowGetReward = season.StateOf(tier),
                }),
            ],
        };
    }

    [Command(Command_RewardGetAward)]
    static RewardGetAwardData Claim(Player player, NetIntValue id)
    {
        var (season, tier) = (SeasonOf(player, Calendar.Demand(player, Activity)), player.Tables.Demand<GMRewardPassInfo>(id.Value));
        // The error is worked out even for a good claim; a tier that is Reached then falls to the
        // last arm, and its code goes unused.
        Refusal.Unless(season.Owes(tier), season.StateOf(tier) switch
        {
            PassTierState.Ahead => ErrorCode.NotClaimable,
            PassTierState.AdvancedOwed => NotAdvanced,
            _ => ErrorCode.AlreadyClaimed,
        });

        Pay(player, season, [tier]);
        return new(Granted, tier.Id);
    }

    // A point costs a diamond, and all that the season still owes is paid at once.
    [Command(Command_RewardAddedProgress)]
    static NetIntValue TopUp(Player player)
    {
        var window = Calendar.Demand(player, Activity);
        var (season, most) = (SeasonOf(player, window), Rules.Of(player.Params).MostPoints);
        Refusal.Unless(season.IsAdvanced, NotAdvanced);
        Refusal.Unless(window.End - player.Now <= RewardFormData.TopUpDays * TimeSpan.MillisecondsPerDay, ErrorCode.TooEarly);
        Refusal.Unless(season.Points < most, ErrorCode.HighestLevel);

        // With 940 points of 1000, this takes 60 diamonds. The check above keeps the price at 1 or
        // more.
        Inventory.Take(player, ArticleType.Diamond, most - season.Points);
        // Must come before the tiers are picked, as Owes reads Points: those between the old and
        // the new total would otherwise still be Ahead and go unpaid.
        season.Points = most;
        Pay(player, season, [.. Tiers(player).Where(season.Owes)]);
        return new(Granted);
    }

    [On]
    static void Earn(Player player, Progressed progress)
    {
        if (progress.EventId is not (TaskEvent.DaysPlayed or TaskEvent.DailyTasksClaimed) || Running(player) is not { } season) return;

        var rules = Rules.Of(player.Params);
        // The day's allowance starts afresh with the first event that earns points on a new date,
        // so no timer has to reset it.
        if (season.Day != player.World.Today)
        {
            season.Day = player.World.Today;
            season.PointsOfDay = 0;
        }

        var worth = progress.EventId == TaskEvent.DaysPlayed ? rules.ForLogin : rules.ForTask;
        // At 20 a task, an amount of 3 is worth 60, but with 50 allowed a day and 10 already
        // earned only 40 are added. The product is a double, so a huge amount is cut by the clamp
        // and does not overflow. The inner Max keeps the upper bound from falling below 0, at
        // which Clamp would throw.
        var earned = (int)Math.Clamp((double)worth * progress.Amount, 0, Math.Max(0, rules.MostADay - season.PointsOfDay));
        season.PointsOfDay += earned;
        season.Points = Math.Min(rules.MostPoints, season.Points + earned);
        RedDots.Refresh(player);
    }

    [On]
    static void Offer(Player player, GoodsAsked asked)
    {
        if (asked.Id == Rules.Of(player.Params).OrderId && Running(player) is { } season)
            asked.Goods = Rebates.Pack(player, asked.Id, season.IsAdvanced);
    }

    [On]
    static void Unlock(Player player, Sold sold)
    {
        if (sold.Goods.mId != Rules.Of(player.Params).OrderId || Running(player) is not { } season) return;

        // Tiers claimed so far stand at AdvancedOwed. Owes now turns true for them, so their
        // second reward can be claimed without any change to Claims.
        season.IsAdvanced = true;
        player.Push(Command_RewardUnLock, new NetIntValue(Granted));
        RedDots.Refresh(player);
    }

    [On]
    static void Tell(Player player, EventsStale _)
    {
        if (Running(player) != null) player.Push(Command_RewardData, Show(player));
    }

    [On]
    static void Count(Player player, CountingDots dots)
    {
        if (Running(player) is { Points: > 0 } season)
            dots.Add(EnumSystemId.ActivityRewardPass, Tiers(player).Count(season.Owes), EnumSystemId.WonderfulActivity);
    }

    static IReadOnlyList<GMRewardPassInfo> Tiers(Player player) => player.Tables.All<GMRewardPassInfo>();

    /// <summary>
    /// Expects only tiers that the season owes, for a Claimed one would pay its advanced goods
    /// again. A Reached tier pays the basic reward, and with the pass the advanced one too; an
    /// AdvancedOwed tier pays the advanced one alone. The pass decides whether the tier ends as
    /// Claimed or AdvancedOwed.
    /// </summary>
    static void Pay(Player player, Season season, List<GMRewardPassInfo> tiers)
    {
        List<RewardData> owed = [];
        foreach (var tier in tiers)
        {
            if (season.StateOf(tier) == PassTierState.Reached) owed.AddRange(Tool.GetRewards(tier.Reward));
            if (season.IsAdvanced) owed.AddRange(Tool.GetRewards(tier.Advanced));
            season.Claims[tier.Id] = season.IsAdvanced ? PassTierState.Claimed : PassTierState.AdvancedOwed;
        }

        Rewards.Give(player, Rewards.Summed(owed));
        RedDots.Refresh(player);
    }

    static Season? Running(Player player) => Calendar.Window(player, Activity) is { } window ? SeasonOf(player, window) : null;

    /// <summary>
    /// The window's start identifies the season. If the saved one differs, a blank Season takes
    /// over, without points, claims or pass.
    /// </summary>
    static Season SeasonOf(Player player, Period window) => player.State<Season>() is var season && season.Start == window.Start
        ? season
        : player.World.Add(player.RoleId, new Season { Start = window.Start });

    sealed record Rules(int OrderId, int MostPoints, int ForLogin, int ForTask, int MostADay)
    {
        /// <summary>
        /// The numbers are read by position: [9, 77, 5, 1000] would give order id 77 and at most
        /// 1000 points, and the first and third are skipped.
        /// </summary>
        public static Rules Of(ParamDao rules) => (rules.GetArrayValue<int>(SeasonParam), rules.GetArrayValue<int>(PointsParam)) switch
        {
            ([_, var orderId, _, var most], [var login, var task, var aDay]) => new(orderId, most, login, task, aDay),
            _ => throw new InvalidDataException($"Parameter {SeasonParam} must hold four numbers, and {PointsParam} three."),
        };
    }

    [Saved("reward-pass")]
    sealed class Season
    {
        public long Start;
        public bool IsAdvanced;
        public int Points;
        public DateOnly Day;
        public int PointsOfDay;

        /// <summary>The tiers of which something has been claimed.</summary>
        public Dictionary<int, PassTierState> Claims = [];

        /// <summary>
        /// A stored state wins over the points. Pay stores only AdvancedOwed or Claimed, so Reached
        /// and Ahead are derived on each call and follow Points at once.
        /// </summary>
        public PassTierState StateOf(GMRewardPassInfo tier) =>
            Claims.GetValueOrDefault(tier.Id, Points >= tier.Points ? PassTierState.Reached : PassTierState.Ahead);

        /// <summary>Whether a claim of the tier would pay anything.</summary>
        public bool Owes(GMRewardPassInfo tier) => StateOf(tier) is var state && state == PassTierState.Reached
            || (state == PassTierState.AdvancedOwed && IsAdvanced);
    }
}
