namespace Tavoro.Hotfix;

/// <summary>The tracker of the game's events. On the desktop they go to the local log and nowhere else.</summary>
public sealed class ThinkingDataStatistics : StatisticsBase
{
    readonly Dictionary<string, object> superProperties = [];
    StatisticsProperties? dynamicSuperProperties;
    long loggedInRole;

    public override void Track(string eventName, StatisticsProperties? properties)
    {
        var all = new Dictionary<string, object>(superProperties);
        Overlay(all, dynamicSuperProperties);
        Overlay(all, properties);
        Record($"Track {eventName}", all);
    }

    public override void Track(string eventName, StatisticsProperties? properties, DateTime date) =>
        Track($"{eventName} at {date:s}", properties);

    /// <summary>Names the role that later events are about.</summary>
    public void OnLogin(long roleId) => loggedInRole = roleId;

    /// <summary>Adds properties to every later event.</summary>
    public void SetSuperProperties(StatisticsProperties properties) => Overlay(superProperties, properties);

    /// <summary>Adds a map to every later event, as it stands at that time.</summary>
    public void SetDynamicSuperProperties(StatisticsProperties properties) => dynamicSuperProperties = properties;

    /// <summary>Records properties of the role itself.</summary>
    public void UserSet(StatisticsProperties properties) => Record(nameof(UserSet), properties);

    /// <summary>Records properties of the role of which only the first value counts.</summary>
    public void UserSetOnce(StatisticsProperties properties) => Record(nameof(UserSetOnce), properties);

    /// <summary>Records amounts by which properties of the role have grown.</summary>
    public void UserAdd(StatisticsProperties properties) => Record(nameof(UserAdd), properties);

    /// <summary>Records further items of the role's list properties.</summary>
    public void UserAppend(StatisticsProperties properties) => Record(nameof(UserAppend), properties);

    void Record(string what, StatisticsProperties properties) =>
        Log.Debug($"{what} of role {loggedInRole} {Secrets.Mask(Tool.Serialize(properties))}");

    static void Overlay(Dictionary<string, object> target, StatisticsProperties? properties)
    {
        if (properties is null) return;

        foreach (var (key, value) in properties) target[key] = value;
    }
}
