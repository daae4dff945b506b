namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The ladders that reward recharges, by the table RechargeTierInfo. A feature names its own on <see cref="LaddersAsked"/>; progress
/// within the activity's window, claims and red dots are seen to here.
/// </summary>
static class Recharges
{
    const int Granted = 1;

    /// <summary>No window is longer than a month.</summary>
    const int DaysKept = 31;

    /// <summary>The yuan that a role has paid within a window.</summary>
    public static int YuanIn(Player player, Period window) => int.CreateSaturating(DailyYuan(player, window).Sum());

    /// <summary>The ladder of an open activity as it stands for a role.</summary>
    public static RechargeData Page(Player player, RechargeLadder ladder, Period window)
    {
        var claims = ActivityTally.Of(player, ladder.ActivityId, window);
        var tiers = player.Tables.All<GMRechargeTierInfo>().Where(tier => tier.Activity == ladder.ActivityId);
        return new()
        {
            mType = ladder.ActivityId,
            mStartTime = window.Start,
            mFinishTime = window.End,
            mRechargeItemDataList =
            [
                .. tiers.Select(tier => new RechargeItemData
                {
                    mId = tier.Id,
                    mTitle = tier.Title,
                    mTargetNumber = Target(tier),
                    mAccomplishNumber = Progress(player, tier, window),
                    mState = claims.Has(tier.Id) ? RechargeItemData.Claimed : 0,
                    mAward = Tool.GetRewards(tier.Reward),
                }),
            ],
        };
    }

    /// <summary>Brings a client's pages of some ladders up to date, as far as they are open.</summary>
    public static void Tell(Player player, IEnumerable<RechargeLadder> ladders)
    {
        foreach (var ladder in ladders)
        {
            if (Calendar.Window(player, ladder.ActivityId) is { } window) player.Push(Command_RechargeData, Page(player, ladder, window));
        }
    }

    /// <summary>Pays a tier of any open ladder, once in its window.</summary>
    [Command(Command_RechargeGetAward)]
    [Command(Command_FestivalRechargeGetAward)]
    public static RechargeGetAward Claim(Player player, NetIntValue tierId)
    {
        var tier = player.Tables.Demand<GMRechargeTierInfo>(tierId.Value);
        var (ladder, window) = DemandOpen(player, ladder => ladder.ActivityId == tier.Activity);
        Unlocks.Demand(player, ladder.Feature);

        ActivityTally.Of(player, ladder.ActivityId, window).Claim(tier.Id, Progress(player, tier, window) >= Target(tier));
        Rewards.Give(player, tier.Reward);
        RedDots.Refresh(player);
        return new() { mValue = Granted, mId = tier.Id };
    }

    [Command(Command_RechargeData, ReadOnly = true)]
    static RechargeData Show(Player player, NetIntValue page)
    {
        var (ladder, window) = DemandOpen(player, ladder => RechargeDao.PageOf(ladder.ActivityId) == page.Value, ErrorCode.Silent);
        return Page(player, ladder, window);
    }

    // Ahead of the features that tell their clients of the new progress.
    [On(Order = -1)]
    static void Book(Player player, Paid paid)
    {
        var (days, today) = (player.State<Payments>().YuanByDay, player.World.Today);
        days[today] = days.GetValueOrDefault(today) + paid.Yuan;
        foreach (var day in days.Keys.Where(day => day.AddDays(DaysKept) < today).ToList()) days.Remove(day);
        RedDots.Refresh(player);
    }

    // Most roles have paid nothing, and so have reached no tier.
    [On]
    static void Count(Player player, CountingDots dots)
    {
        if (player.State<Payments>().YuanByDay.Count == 0) return;

        foreach (var (ladder, window) in Open(player).Where(open => open.Ladder.Entrance != EnumSystemId.Unkown))
        {
            var waiting = Page(player, ladder, window).mRechargeItemDataList.Count(tier => tier.State == ClaimState.Claimable);
            dots.Add(ladder.Feature, waiting, sum: ladder.Entrance);
        }
    }

    static bool CountsDays(GMRechargeTierInfo tier) => tier.Days > 0;

    static int Target(GMRechargeTierInfo tier) => CountsDays(tier) ? tier.Days : tier.Yuan;

    static int Progress(Player player, GMRechargeTierInfo tier, Period window) =>
        CountsDays(tier) ? DailyYuan(player, window).Count(yuan => yuan >= tier.Yuan) : YuanIn(player, window);

    static IEnumerable<long> DailyYuan(Player player, Period window) =>
        player.State<Payments>().YuanByDay.Where(day => day.Key >= World.DateOf(window.Start)).Select(day => day.Value);

    static IEnumerable<(RechargeLadder Ladder, Period Window)> Open(Player player)
    {
        var asked = new LaddersAsked();
        player.Raise(asked);
        return from ladder in asked.Ladders
               let window = Calendar.Window(player, ladder.ActivityId)
               where window != null
               select (ladder, window.Value);
    }

    static (RechargeLadder, Period) DemandOpen(
        Player player, Func<RechargeLadder, bool> isWanted, int refusal = ErrorCode.ActivityClosed) =>
        Open(player).FirstOrDefault(open => isWanted(open.Ladder)) is { Ladder: not null } found
            ? found
            : throw new Refusal(refusal);

    [Saved("recharge-days")]
    sealed class Payments
    {
        public Dictionary<DateOnly, long> YuanByDay = [];
    }
}

/// <summary>Raised when a role's ladders are needed: each feature adds its own, open or not.</summary>
sealed record LaddersAsked
{
    public List<RechargeLadder> Ladders { get; } = [];
}

/// <param name="Feature">What must be unlocked for a claim; also the red dot of the ladder's tab.</param>
/// <param name="Entrance">The red dot that sums it up; without one the server counts none for this ladder.</param>
sealed record RechargeLadder(int ActivityId, EnumSystemId Feature, EnumSystemId Entrance);
