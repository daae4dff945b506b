namespace Tavoro.Hotfix;

/// <summary>A task, by its row of the task table, with the events that it counts.</summary>
public sealed class ItemTaskEventInfo
{
    public int mId;
    public List<EventInfo> mEventList = [];
}

/// <summary>How far one event of a task has come.</summary>
public sealed class EventInfo
{
    public long mNum;
    public long mTarget;
    public bool mIsComplete;
}
