namespace Tavoro.Hotfix;

/// <summary>The daily or the weekly list.</summary>
public sealed class ActiveTaskData
{
    /// <summary><see cref="ActiveTaskDao.Day"/>; any other means the week.</summary>
    public int mId;

    /// <summary>In milliseconds since 1970, like <see cref="mFinishTime"/>, at which the list is renewed.</summary>
    public long mStartTime;

    public long mFinishTime;

    /// <summary>The points of the tasks that are claimed.</summary>
    public int mCurrActive;

    public int mTargetActive;
    public List<ItemTaskEventInfo> mTaskList = [];

    /// <summary>From left to right; the last one ends the bar.</summary>
    public List<ActiveTaskBoxData> mBoxList = [];
}

/// <summary>A box that a list's points open.</summary>
public sealed class ActiveTaskBoxData : ClaimableData
{
    /// <summary>The points that open it.</summary>
    public int mActive;

    public string? mReward;
}

/// <summary>The answer to the claim of a daily or weekly task.</summary>
public sealed class ActiveTaskAward
{
    public int mValue = NetValue.Refused;
    public int mId;

    /// <summary>The points of the list that the task's <see cref="ItemTaskEventInfo.mViewId"/> names.</summary>
    public int mActive;

    public ItemTaskEventInfo? mTaskData;
}

/// <summary>The answer to the claim of a daily or weekly box.</summary>
public sealed class ActiveBoxAward
{
    public int mValue = NetValue.Refused;
    public int mId;
    public ActiveTaskBoxData? mBoxData;
}

/// <summary>A tab of the <see cref="ActiveTaskForm"/>, with the index of its page.</summary>
public sealed record ActiveTaskAnNiuData(int Id, EnumSystemId SystemId);
