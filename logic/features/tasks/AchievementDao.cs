namespace Tavoro.Hotfix;

/// <summary>The player's achievements.</summary>
public sealed class AchievementDao : SectionDao<AchievementDao, AchievementData>
{
    /// <summary>The way in for task events that come many times a second.</summary>
    public void CachePushEvent(int eventId, EventPushData data) => Push(Constant.Notification.EventId_TaskEvent, $"{eventId}", data);
}

/// <summary>The section of the login snapshot that <see cref="AchievementDao"/> keeps.</summary>
public sealed class AchievementData;
