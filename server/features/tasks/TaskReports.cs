namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The task events that only the client sees, such as taps. They are its own word; any other that it names is ignored.</summary>
static class TaskReports
{
    [Command(Command_SynchronizationTaskEventData)]
    static void Count(Player player, List<TaskEventInfo?> report)
    {
        var entries = report.OfType<TaskEventInfo>().Where(entry => TaskEventDao.mEventArr.Contains(entry.mEventId));
        foreach (var entry in entries.DistinctBy(entry => entry.mEventId))
        {
            if (entry.mNumType == EventPushData.CountType) TaskEvents.Report(player, entry.mEventId, entry.mNum);
            else if (BigNum.TryParse(entry.mNumBigNum, out var amount)) TaskEvents.Report(player, entry.mEventId, amount);
        }
    }
}
