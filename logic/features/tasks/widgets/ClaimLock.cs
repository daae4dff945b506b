namespace Tavoro.Hotfix;

/// <summary>Lets a row send one claim of its task in two seconds. Once the row shows another task, that may be claimed at once.</summary>
sealed class ClaimLock
{
    const float Seconds = 2;

    int taskId;
    double opensAt;

    public bool TryPass(ItemTaskEventInfo task)
    {
        if (task.mId == taskId && Time.Now < opensAt) return false;

        (taskId, opensAt) = (task.mId, Time.Now + Seconds);
        return true;
    }
}
