/*
 * Builds the recharge ladders from activity ids and parameter ids, and keeps no state of its own:
 * windows come from Calendar, pages and claims go through Recharges. Offer hands all the ladders
 * to whoever raises LaddersAsked, while PushPages sends the client its pages after a payment or
 * when its events are stale. The daily ladder runs through the same Recharges code as the others,
 * but AsTask recasts its tiers as tasks for the client.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The standing recharge ladders: those of the activity hub, and the daily one, which has a form of its own.</summary>
static class RechargeRewards
{
    const int Daily = 32000, DailyParam = 1810;

    /// <summary>The activity that counts days with a payment of any size.</summary>
    const int Continuous = 6;

    /// <summary>
    /// Activities 4 and 28 share a tab, so a ladder is told apart by its activity id and not by its
    /// tab.
    /// </summary>
    static readonly (int Activity, int Param, EnumSystemId Tab)[] HubPages =
    [
        (Activity: 4, Param: 1811, EnumSystemId.ActivityTotalRecharge),
        (Activity: 5, Param: 1812, EnumSystemId.ActivityDailyRecharge),
        (Activity: Continuous, Param: 1813, EnumSystemId.ActivityContinuousRecharge),
        (Activity: 7, Param: 1814, EnumSystemId.ActivityStrengthenStone),
        (Activity: 8, Param: 1815, EnumSystemId.ActivityAdvanceStone),
        (Activity: 28, Param: 1816, EnumSystemId.ActivityTotalRecharge),
        (Activity: 100200, Param: 1817, EnumSystemId.EveryMonthRecharge),
    ];

    [On]
    static void Offer(Player player, LaddersAsked asked) => asked.Ladders.AddRange([.. HubLadders(player), DailyLadder(player)]);

    // Every login asks, also while the operator has closed it: then it has no tiers.
    [Command(Command_EveryDayRechargeData, ReadOnly = true)]
    static EveryDayRechargeData DailyPage(Player player) => Calendar.Window(player, Daily) is { } window
        ? new(window.End, Recharges.Page(player, DailyLadder(player), window).mRechargeItemDataList.ConvertAll(AsTask))
        : new(Period.DayOf(player.World.Today).End, []);

    [Command(Command_EveryDayRechargeGet)]
    static EveryDayRechargeGetData ClaimDaily(Player player, NetIntValue tier)
    {
        // Claimed before the page is built, so that the returned task shows the state after it.
        // Find gives null if no task has that id, as when the window is closed and the list is
        // empty.
        var reply = Recharges.Claim(player, tier);
        return new(reply.mValue, reply.mId, DailyPage(player).mEveryDayRechargeItemList.Find(task => task.mId == reply.mId));
    }

    [On]
    static void ShowProgress(Player player, Paid _) => PushPages(player);

    [On]
    static void CatchUp(Player player, EventsStale _) => PushPages(player);

    static void PushPages(Player player)
    {
        // The daily page goes out even when its window is closed, as an empty list; a hub page is
        // sent only inside its window.
        player.Push(Command_EveryDayRechargeData, DailyPage(player));
        foreach (var ladder in HubLadders(player))
        {
            if (Calendar.Window(player, ladder.ActivityId) is { } window)
                player.Push(Command_RechargeData, Recharges.Page(player, ladder, window));
        }
    }

    static IEnumerable<RechargeLadder> HubLadders(Player player) => HubPages.Select(page =>
        new RechargeLadder(page.Activity, page.Tab, EnumSystemId.WonderfulActivity,
            Tiers(player, page.Param, page.Activity == Continuous)));

    static RechargeLadder DailyLadder(Player player) =>
        new(Daily, EnumSystemId.EveryDayRechargeForm, EnumSystemId.Unkown, Tiers(player, DailyParam, countsDays: false));

    /// <summary>
    /// Runs only as it is enumerated, so the parameter is read then and not when the ladder is
    /// made.
    /// </summary>
    static IEnumerable<RechargeTier> Tiers(Player player, int param, bool countsDays)
    {
        foreach (var tier in player.Params.GetJsonValue<List<Tier>>(param))
            yield return new(tier.id, tier.title, tier.target, tier.reward, YuanADay: countsDays ? 1 : 0);
    }

    /// <summary>
    /// With 30 reached of a target of 30 the task is complete; at 29 it is not. Any state but 0
    /// counts as rewarded.
    /// </summary>
    static ItemTaskEventInfo AsTask(RechargeItemData tier)
    {
        var isReached = tier.mAccomplishNumber >= tier.mTargetNumber;
        EventInfo paid = new()
        {
            mEventId = TaskEvent.YuanPaid,
            mContent = tier.mTitle,
            mNum = tier.mAccomplishNumber,
            mTarget = tier.mTargetNumber,
            mIsComplete = isReached,
        };
        var award = Tool.Serialize(tier.mAward);
        return new() { mId = tier.mId, mAward = award, mIsComplete = isReached, mIsReward = tier.mState != 0, mEventList = [paid] };
    }

    sealed record Tier(int id, int target, string title, List<RewardData> reward);
}
