namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.AlluviumGuideInfo;

/// <summary>The road of layers. A milestone pays by itself when it is reached; its quest counts all that a role has ever done.</summary>
static class Road
{
    const int Succeeded = 1, Failed = -1;

    /// <summary>The whole road as it stands.</summary>
    public static AlluviumData Record(Player player)
    {
        List<AlluviumGuideInfo> milestones = [.. Rows(player).Select(row => Entry(player, row))];
        return new() { mIsOpen = milestones.Exists(each => each.mAllowGetEventReward != Claimed), mAlluviumGuideInfoList = milestones };
    }

    [Command(Command_GuideAlluviumInfo, ReadOnly = true)]
    static AlluviumGuideInfo Milestone(Player player, NetIntValue id) =>
        Entry(player, player.Tables.Demand<GMGuideQuestInfo>(id.Value));

    // It is paid on arrival, so none is ever left to ask for.
    [Command(Command_GuideAlluviumGetUnLockReward, ReadOnly = true)]
    static RewardData ClaimArrival(Player _, NetIntValue id) => new() { mId = id.Value, mValue = Failed };

    [Command(Command_GuideAlluviumGetEventReward)]
    static RewardData ClaimQuest(Player player, NetIntValue id)
    {
        if (player.Tables.Find<GMGuideQuestInfo>(id.Value) is not { } row || Entry(player, row).mAllowGetEventReward != Claimable)
            return new() { mId = id.Value, mValue = Failed };

        Of(player).Claimed.Add(row.Id);
        Rewards.Give(player, row.QuestReward);
        return new() { mId = row.Id, mValue = Succeeded };
    }

    // Behind whatever else a login counts.
    [On(Order = int.MaxValue)]
    static void Show(Player player, LoggingIn _) => player.PushAfterReply(Command_GuideAlluviumData, Record(player));

    [On]
    static void CatchUp(Player player, Reconnected _) => player.Push(Command_GuideAlluviumData, Record(player));

    // The highest level never falls, so each milestone is passed once.
    [On]
    static void Arrive(Player player, StagesCleared cleared)
    {
        foreach (var row in Rows(player).Where(row => row.Unlock > cleared.FormerHighest && row.Unlock <= cleared.To))
        {
            Rewards.Give(player, row.UnlockReward, RewardShow.None);
            player.Push(Command_GuideAlluviumInfo, Entry(player, row));
            player.Push(Command_GuideAlluviumGetUnLockReward, new RewardData { mId = row.Id, mValue = Succeeded });
        }
    }

    [On]
    static void Follow(Player player, Progressed progressed)
    {
        foreach (var row in Rows(player).Where(row => row.Event == progressed.EventId && !Of(player).Done.Contains(row.Id)))
        {
            var entry = Entry(player, row);
            if (entry.mEventCurrNum == row.Num) Of(player).Done.Add(row.Id);
            player.Push(Command_GuideAlluviumInfo, entry);
        }
    }

    static AlluviumGuideInfo Entry(Player player, GMGuideQuestInfo row)
    {
        var progress = (int)Math.Min(TaskEvents.Lifetime(player, row.Event), row.Num);
        var isReached = Battle.Record(player).mMaxMapLevel >= row.Unlock;
        var isDue = isReached && progress == row.Num;
        return new()
        {
            mId = row.Id,
            mUnLock = row.Unlock,
            mAllowGetUnLockReward = isReached ? Claimed : InProgress,
            mEventId = row.Event,
            mEventReward = row.QuestReward,
            mEventTargetNum = row.Num,
            mEventCurrNum = progress,
            mAllowGetEventReward = Of(player).Claimed.Contains(row.Id) ? Claimed : isDue ? Claimable : InProgress,
        };
    }

    static IEnumerable<GMGuideQuestInfo> Rows(Player player) => player.Tables.All<GMGuideQuestInfo>();

    static Quests Of(Player player) => player.State<Quests>();

    /// <summary>Both by the id of the milestone.</summary>
    [Saved("road")]
    sealed class Quests
    {
        /// <summary>Those that have reached their count, and of whose progress there is nothing more to tell.</summary>
        public HashSet<int> Done = [];

        public HashSet<int> Claimed = [];
    }
}
