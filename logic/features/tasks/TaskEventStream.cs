namespace Tavoro.Hotfix;

/// <summary>What the player does, as the task lists hear of it: <see cref="Constant.Notification.EventId_TaskEvent"/> on the bus.</summary>
public static class TaskEventStream
{
    const int AddingType = 1;

    extension(GMEventInfo kind)
    {
        /// <summary>Whether its amounts add up; those of any other event are totals.</summary>
        public bool Adds => kind.EventType == AddingType;
    }

    /// <summary>Listens to every task event that has a row in the table EventInfo and an amount.</summary>
    public static void OnTaskEvent(this Subscriptions events, Action<GMEventInfo, EventPushData> handler) =>
        events.Add(Constant.Notification.EventId_TaskEvent, (_, e) =>
        {
            if (e is GMEventArgs { UserData: EventPushData amount } keyed && KindOf(keyed.EventType) is { } kind) handler(kind, amount);
        });

    static GMEventInfo? KindOf(string? key) => int.TryParse(key, out var id) ? HotfixGameEntry.DataTable.Find<GMEventInfo>(id) : null;
}
