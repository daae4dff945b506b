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
        Log.Debug($"Track {eventName} of role {loggedInRole} {Secrets.Mask(Tool.Serialize(all))}");
    }

    /// <summary>Names the role that later events are about.</summary>
    public void OnLogin(long roleId) => loggedInRole = roleId;

    /// <summary>Adds properties to every later event.</summary>
    public void SetSuperProperties(StatisticsProperties properties) => Overlay(superProperties, properties);

    /// <summary>Adds a map to every later event, as it stands at that time.</summary>
    public void SetDynamicSuperProperties(StatisticsProperties properties) => dynamicSuperProperties = properties;

    static void Overlay(Dictionary<string, object> target, StatisticsProperties? properties)
    {
        if (properties is null) return;

        foreach (var (key, value) in properties) target[key] = value;
    }
}
