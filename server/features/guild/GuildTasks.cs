/*
 * Tracks a member's progress on the day's guild tasks and pays out the finished ones. The client's
 * reports of visits and time online come in through Report, the server's own events through Count,
 * and both end in Advance, which adds to the task's number in GuildDeeds. StateOf derives a task's
 * state from that number, its goal and the set of claimed tasks, so no state is stored. Claim
 * checks it before giving the reward.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A member's daily tasks, which pay contribution.</summary>
static class GuildTasks
{
    const int OnlineMinutesParam = 2307;

    /// <summary>The goals of the tasks from <see cref="FirstCounted"/> on.</summary>
    const int GoalsParam = 3421;

    const int FirstCounted = 5;

    /// <summary>Reports of being online that come closer together than this count once.</summary>
    const long LeastPulseGap = UnionTaskData.PulseSeconds * TimeSpan.MillisecondsPerSecond / 2;

    /// <summary>The tasks that the server's own events advance.</summary>
    static readonly (int TaskId, int EventId)[] Counted =
    [
        (UnionTaskData.Donate, TaskEvent.Donations), (5, TaskEvent.GuildBossFights), (6, TaskEvent.GuildPurchases),
        (7, TaskEvent.GuildChatLines), (8, TaskEvent.Donations),
    ];

    [Snapshot(nameof(AllData.mUnionTaskData))]
    [Command(Command_UnionTaskData, ReadOnly = true)]
    static UnionTaskData Section(Player player) => new()
    {
        mTaskList = [.. player.Tables.All<GMUnionTaskInfo>().Select(task => new TaskListData($"{task.Id}", StateOf(player, task.Id)))],
    };

    // Deeds are reported unasked, also just after leaving a guild: what does not count is not refused.
    [Command(Command_UnionTaskTypeData)]
    static void Report(Player player, SendTaskData report)
    {
        if (report.mTaskType == UnionTaskReport.Claim) Claim(player, report.mTaskId);
        else if (Guilds.Of(player) is null) return;
        else if (report is (UnionTaskData.VisitGuild or UnionTaskData.VisitBoss, UnionTaskReport.Done)) Advance(player, report.mTaskId, 1);
        else if (report is (UnionTaskData.StayOnline, UnionTaskReport.Pulse)) CountPulse(player);
    }

    /// <summary>
    /// A donation advances two tasks, Donate and 8, as both entries in Counted name its event.
    /// </summary>
    [On]
    static void Count(Player player, Progressed progress)
    {
        foreach (var task in Counted.Where(task => task.EventId == progress.EventId)) Advance(player, task.TaskId, progress.Amount);
    }

    [On]
    static void CountClaimable(Player player, CountingDots dots) => dots.Add(EnumSystemId.Union,
        Guilds.Of(player) != null && player.Tables.All<GMUnionTaskInfo>().Any(task => StateOf(player, task.Id) == ClaimState.Claimable));

    // The client shows a claim as done ahead of its answer, and either may have died with the link.
    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (Guilds.Of(player) != null) player.Push(Command_UnionTaskData, Section(player));
    }

    static void Claim(Player player, int taskId)
    {
        Guilds.Demand(player);
        var task = player.Tables.Demand<GMUnionTaskInfo>(taskId);
        Refusal.Unless(StateOf(player, taskId) != ClaimState.Waiting, ErrorCode.NotClaimable);
        // Add returns false for a task already in the set, which is how a second claim is caught;
        // the id goes in before the reward is given.
        Refusal.Unless(GuildDeeds.Of(player).ClaimedTasks.Add(taskId), ErrorCode.AlreadyClaimed);
        Rewards.Give(player, task.Reward);
        RedDots.Refresh(player);
    }

    static void CountPulse(Player player)
    {
        var deeds = GuildDeeds.Of(player);
        // The gap runs from the last counted report, since a dropped one leaves LastPulse alone.
        // With Abs, a clock set well back does not hold up counting until it passes LastPulse
        // again.
        if (Math.Abs(player.Now - deeds.LastPulse) < LeastPulseGap) return;

        deeds.LastPulse = player.Now;
        Advance(player, UnionTaskData.StayOnline, UnionTaskData.PulseSeconds);
    }

    static void Advance(Player player, int taskId, long amount)
    {
        // A reached goal takes no more progress, so the push below comes on the one step that
        // crosses it. That step is added whole: with a goal of 3, progress 2 and amount 5 make 7.
        if (StateOf(player, taskId) != ClaimState.Waiting) return;

        var progress = GuildDeeds.Of(player).TaskProgress;
        progress[taskId] = progress.GetValueOrDefault(taskId) + amount;
        if (StateOf(player, taskId) != ClaimState.Claimable) return;

        player.Push(Command_UnionTaskData, Section(player));
        RedDots.Refresh(player);
    }

    static ClaimState StateOf(Player player, int taskId)
    {
        var deeds = GuildDeeds.Of(player);
        var isReached = deeds.TaskProgress.GetValueOrDefault(taskId) >= Goal(player.World, taskId);
        return ClaimState.Of(deeds.ClaimedTasks.Contains(taskId), isReached);
    }

    /// <summary>
    /// Task 7 reads index 7 - 5 = 2 of the goals. A missing or zero entry becomes 1, or the task
    /// would be reached without any progress.
    /// </summary>
    static long Goal(World world, int taskId) => taskId switch
    {
        UnionTaskData.StayOnline => world.Params.GetIntValue(OnlineMinutesParam) * TimeSpan.SecondsPerMinute,
        < FirstCounted => 1,
        _ => Math.Max(world.Params.GetArrayValue<int>(GoalsParam).ElementAtOrDefault(taskId - FirstCounted), 1),
    };
}
