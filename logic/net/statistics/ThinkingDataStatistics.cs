namespace Tavoro.Hotfix;

/// <summary>Hands the game's events to the tracker that the host has set up.</summary>
public sealed class ThinkingDataStatistics : StatisticsBase
{
    static LocalTracker Tracker => LocalTracker.Instance;

    public override void Track(string eventName, StatisticsProperties? properties) => Tracker.Track(eventName, properties);

    public override void Track(string eventName, StatisticsProperties? properties, DateTime date) =>
        Tracker.Track(eventName, properties, date);

    /// <summary>Names the role that later events are about.</summary>
    public void OnLogin(long roleId) => Tracker.RoleId = roleId;

    /// <inheritdoc cref="LocalTracker.SetSuperProperties"/>
    public void SetSuperProperties(StatisticsProperties properties) => Tracker.SetSuperProperties(properties);

    /// <summary>Adds a map to every later event, as it stands at that time.</summary>
    public void SetDynamicSuperProperties(StatisticsProperties properties) => Tracker.DynamicSuperProperties = new(properties);

    /// <summary>Records properties of the role itself.</summary>
    public void UserSet(StatisticsProperties properties) => Tracker.Record(nameof(UserSet), properties);

    /// <summary>Records properties of the role of which only the first value counts.</summary>
    public void UserSetOnce(StatisticsProperties properties) => Tracker.Record(nameof(UserSetOnce), properties);

    /// <summary>Records amounts by which properties of the role have grown.</summary>
    public void UserAdd(StatisticsProperties properties) => Tracker.Record(nameof(UserAdd), properties);

    /// <summary>Records further items of the role's list properties.</summary>
    public void UserAppend(StatisticsProperties properties) => Tracker.Record(nameof(UserAppend), properties);
}
