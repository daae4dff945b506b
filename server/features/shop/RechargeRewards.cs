namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The standing recharge ladders: those of the activity hub, and the daily one, which has a form of its own.</summary>
static class RechargeRewards
{
    static readonly RechargeLadder[] HubLadders =
    [
        new(RechargeDao.Total, EnumSystemId.ActivityTotalRecharge, EnumSystemId.WonderfulActivity),
        new(RechargeDao.Daily, EnumSystemId.ActivityDailyRecharge, EnumSystemId.WonderfulActivity),
        new(RechargeDao.Continuous, EnumSystemId.ActivityContinuousRecharge, EnumSystemId.WonderfulActivity),
        new(RechargeDao.StrengthenStones, EnumSystemId.ActivityStrengthenStone, EnumSystemId.WonderfulActivity),
        new(RechargeDao.AdvanceStones, EnumSystemId.ActivityAdvanceStone, EnumSystemId.WonderfulActivity),
        new(RechargeDao.SecondTotal, EnumSystemId.ActivityTotalRecharge, EnumSystemId.WonderfulActivity),
        new(RechargeDao.Monthly, EnumSystemId.EveryMonthRecharge, EnumSystemId.WonderfulActivity),
    ];

    static readonly RechargeLadder Daily = new((int)EnumSystemId.EveryDayRechargeForm, EnumSystemId.EveryDayRechargeForm, EnumSystemId.Unkown);

    [On]
    static void Offer(Player _, LaddersAsked asked) => asked.Ladders.AddRange([.. HubLadders, Daily]);

    // Every login asks, also while the operator has closed it: then it has no tiers.
    [Command(Command_EveryDayRechargeData, ReadOnly = true)]
    static EveryDayRechargeData DailyPage(Player player) => Calendar.Window(player, Daily.ActivityId) is { } window
        ? new(window.End, Recharges.Page(player, Daily, window).mRechargeItemDataList.ConvertAll(AsTask))
        : new(Period.DayOf(player.World.Today).End, []);

    [Command(Command_EveryDayRechargeGet)]
    static EveryDayRechargeGetData ClaimDaily(Player player, NetIntValue tier)
    {
        var reply = Recharges.Claim(player, tier);
        return new(reply.mValue, reply.mId, DailyPage(player).mEveryDayRechargeItemList.Find(task => task.mId == reply.mId));
    }

    [On]
    static void ShowProgress(Player player, Paid _) => PushPages(player);

    [On]
    static void CatchUp(Player player, EventsStale _) => PushPages(player);

    static void PushPages(Player player)
    {
        player.Push(Command_EveryDayRechargeData, DailyPage(player));
        Recharges.Tell(player, HubLadders);
    }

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
}
