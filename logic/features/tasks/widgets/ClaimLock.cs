namespace Tavoro.Hotfix;

/// <summary>Lets a row send one claim of its task in two seconds. Once the row shows another task, that may be claimed at once.</summary>
sealed class ClaimLock
{
    const float Seconds = 2;

    readonly Throttle repeats = new(Seconds);
    int taskId;

    public bool TryPass(ItemTaskEventInfo task)
    {
        if (task.mId != taskId) repeats.Open();
        taskId = task.mId;
        return repeats.TryPass();
    }
}
