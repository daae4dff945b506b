namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What a role has done and claimed in one list of tasks. The list itself is made from the table each time.</summary>
sealed class TaskBook
{
    /// <summary>The refusal of a task that is not, or not yet, in its list.</summary>
    public const int NoSuchTask = 31001;

    /// <summary>The result of a claim that was paid.</summary>
    public const int Granted = 1;

    /// <summary>By the id of the task, and never beyond its goal.</summary>
    public Dictionary<int, long> Counts = [];

    /// <summary>The ids of tasks and boxes.</summary>
    public HashSet<int> Claimed = [];

    /// <summary>Once it is set, even the tasks that count since ever stay as they were last counted.</summary>
    public bool IsOver;

    /// <summary>
    /// Gives the client the record of a task. Where the client counts too, call it only for a task that is complete: on top of any
    /// other record it would count the same deed again.
    /// </summary>
    public static void Tell(Player player, int list, ItemTaskEventInfo record) =>
        player.PushAfterReply(Command_RefreshTaskEventData, new RefreshTaskEventData(list, record));

    public long Progress(Player player, GMBattleTaskInfo task)
    {
        if (Claimed.Contains(task.Id)) return task.EventNum;

        var sinceEver = task.CountsSinceEver && !IsOver ? TaskEvents.Lifetime(player, task.EventId) : 0;
        return Math.Min(Math.Max(sinceEver, Counts.GetValueOrDefault(task.Id)), task.EventNum);
    }

    public bool IsComplete(Player player, GMBattleTaskInfo task) => Progress(player, task) == task.EventNum;

    /// <summary>Counts a report of the event that a task waits for, and says whether that has changed anything.</summary>
    public bool Count(Player player, GMBattleTaskInfo task, Progressed report)
    {
        var before = Counts.GetValueOrDefault(task.Id);
        Counts[task.Id] = task.CountsSinceEver ? Progress(player, task) : Math.Min(report.Advance(before), task.EventNum);
        return Counts[task.Id] != before;
    }

    /// <summary>The same, but says whether it has completed the task.</summary>
    public bool Completes(Player player, GMBattleTaskInfo task, Progressed report) =>
        Count(player, task, report) && IsComplete(player, task);

    /// <summary>The points of those among some tasks that are claimed.</summary>
    public int Points(IEnumerable<GMBattleTaskInfo> tasks) => tasks.Where(task => Claimed.Contains(task.Id)).Sum(task => task.Points);

    /// <summary>Pays a task or a box once. The answer is made for either outcome: a refusal too tells how things stand.</summary>
    public TAnswer Claim<TAnswer>(Player player, int id, string reward, bool isReached, Func<int, TAnswer> answer) where TAnswer : class
    {
        if (Claimed.Contains(id)) throw new Refusal(ErrorCode.AlreadyClaimed, answer(NetValue.Refused));
        if (!isReached) throw new Refusal(ErrorCode.NotClaimable, answer(NetValue.Refused));

        Claimed.Add(id);
        Rewards.Give(player, reward);
        return answer(Granted);
    }

    /// <summary>A task as the client holds it.</summary>
    public ItemTaskEventInfo Record(Player player, GMBattleTaskInfo task, int viewId = 0)
    {
        var done = Progress(player, task);
        var isComplete = done == task.EventNum;
        return new()
        {
            mId = task.Id,
            mAward = task.Reward,
            mViewId = viewId,
            mCorrespondingView = task.Form,
            mCorrespondingSubpage = task.Page,
            mEventList =
                [new() { mEventId = task.EventId, mContent = task.Desc, mNum = done, mTarget = task.EventNum, mIsComplete = isComplete }],
            mIsReward = Claimed.Contains(task.Id),
            mTaskLevel = task.Stars,
            mIsComplete = isComplete,
        };
    }
}
