namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The thanks for a role's first payment: a gift at once, and from then on a reward for each of some stages.</summary>
static class FirstRecharge
{
    const int Activity = 21, GiftRow = 1;

    [Command(Command_FirstRechargeData, ReadOnly = true)]
    static FirstRechargeData Record(Player player) => new()
    {
        mOpen = Calendar.Window(player, Activity) != null,
        mWhetherToPay = player.State<Ladder>().IsPaid,
        mRechargeReward = player.Tables.Row<GMFirstRechargeInfo>(GiftRow).Prizes,
        mTaskList = Steps(player),
    };

    [Command(Command_FirstRechargeGetReward)]
    static void Claim(Player player)
    {
        Calendar.Demand(player, Activity);
        var due = Steps(player).FindAll(step => step is { mIsComplete: true, mIsReward: false });
        Refusal.Unless(due.Count > 0, ErrorCode.NotClaimable);

        player.State<Ladder>().Claimed.UnionWith(due.Select(step => step.mId));
        Rewards.Give(player, due.SelectMany(step => Tool.GetRewards(step.mAward)));
        if (Steps(player).TrueForAll(step => step.mIsReward)) Calendar.Finish(player, Activity);
    }

    // The gift has no days any more, so there is no choice to keep.
    [Command(Command_ChangeFirstGiftData, ReadOnly = true)]
    static void ChooseDay(Player _)
    {
    }

    [On]
    static void Thank(Player player, Paid _)
    {
        var ladder = player.State<Ladder>();
        if (ladder.IsPaid) return;

        ladder.IsPaid = true;
        ladder.AnnouncedStage = Battle.Record(player).mMaxMapLevel;
        Rewards.Give(player, player.Tables.Row<GMFirstRechargeInfo>(GiftRow).Prizes);
        player.Push(Command_FirstRechargeData, Record(player));
    }

    [On]
    static void Announce(Player player, Progressed progressed)
    {
        if (progressed.EventId != TaskEvent.HighestStage || player.State<Ladder>() is not { IsPaid: true } ladder) return;

        foreach (var step in Steps(player).Where(step => step.mIsComplete && step.mId > ladder.AnnouncedStage))
        {
            ladder.AnnouncedStage = step.mId;
            player.Push(Command_RefreshTaskEventData, new RefreshTaskEventData(TaskEventDao.FirstRecharge, step));
        }
    }

    [On]
    static void CatchUp(Player player, EventsStale _) => player.Push(Command_FirstRechargeData, Record(player));

    // The id of a step is the stage that it asks for.
    static List<ItemTaskEventInfo> Steps(Player player)
    {
        var (ladder, stage) = (player.State<Ladder>(), Battle.Record(player).mMaxMapLevel);
        return
        [
            .. from row in player.Tables.All<GMFirstRechargeInfo>()
               where row.Id != GiftRow
               let isReached = ladder.IsPaid && stage >= row.Id
               select new ItemTaskEventInfo
               {
                   mId = row.Id,
                   mTaskContent = row.Describe,
                   mAward = row.Prizes,
                   mIsComplete = isReached,
                   mIsReward = ladder.Claimed.Contains(row.Id),
                   mEventList = [new() { mEventId = TaskEvent.HighestStage, mNum = stage, mTarget = row.Id, mIsComplete = isReached }],
               },
        ];
    }

    [Saved("first-recharge")]
    sealed class Ladder
    {
        public bool IsPaid;
        public HashSet<int> Claimed = [];

        /// <summary>The client has been told of every step up to this stage.</summary>
        public int AnnouncedStage;
    }
}
