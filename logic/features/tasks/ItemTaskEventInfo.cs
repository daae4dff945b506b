namespace Tavoro.Hotfix;

/// <summary>One task of any list, with the events that it counts.</summary>
public sealed class ItemTaskEventInfo
{
    /// <summary>Unique within its list; the id of its row where the list has a table.</summary>
    public int mId;

    public string? mTaskContent;

    /// <summary>The reward, as <see cref="Tool.GetRewards"/> reads it.</summary>
    public string? mAward;

    /// <summary>What it means is the list's own affair, as with <see cref="mTaskLevel"/>.</summary>
    public int mViewId;

    /// <summary>The form that the go button opens; 0 for none.</summary>
    public int mCorrespondingView;

    /// <summary>The page of that form.</summary>
    public int mCorrespondingSubpage;

    /// <summary>Every list counts by the first alone.</summary>
    public List<EventInfo> mEventList = [];

    /// <summary>The reward has been claimed.</summary>
    public bool mIsReward;

    public int mTaskLevel;

    /// <summary>0 is the ordinary state.</summary>
    public int mTaskStatus;

    /// <summary>As the server said; progress that the client counts completes the event, never the task.</summary>
    public bool mIsComplete;

    /// <summary>The event that counts; an empty one for a task that has none.</summary>
    public EventInfo Progress => mEventList is [var first, ..] ? first : new();

    /// <summary>How the reward stands by that event.</summary>
    public ClaimState State => ClaimState.Of(mIsReward, Progress.mIsComplete);

    /// <summary>Whether it is this event that advances the task.</summary>
    public bool WaitsFor(int eventId) => mEventList is [var first, ..] && first.mEventId == eventId;

    /// <summary>Counts an event if the task waits for it, and says whether that has changed anything.</summary>
    public bool Advance(GMEventInfo kind, EventPushData amount) => WaitsFor(kind.Id) && mEventList[0].Advance(kind, amount);
}
