namespace Tavoro.Hotfix;

/// <summary>How the task lists are told of what the player has done.</summary>
public static class TaskNotification
{
    /// <summary>Queues a <see cref="TaskEvent"/>: how much was done, or where a level stands.</summary>
    public static void Push(object sender, int taskEvent, EventPushData amount) =>
        GMNotification.Push(sender, Constant.Notification.EventId_TaskEvent, $"{taskEvent}", amount);
}
