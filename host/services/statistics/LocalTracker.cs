namespace Tavoro;

/// <summary>The one tracker of host and game logic. Its events go to the local log and nowhere else.</summary>
public sealed class LocalTracker : ServiceInstance<LocalTracker>
{
    readonly Dictionary<string, object> superProperties = [];

    /// <summary>The visitor whom the events are about; empty until one is named.</summary>
    public string DistinctId { get; set; } = "";

    /// <summary>The role that has logged in; 0 before.</summary>
    public long RoleId { get; set; }

    /// <summary>Asked at every event for further properties.</summary>
    public DynamicProp? DynamicSuperProperties { get; set; }

    /// <summary>Adds properties to every later event.</summary>
    public void SetSuperProperties(StatisticsProperties properties) => Overlay(superProperties, properties);

    /// <summary>Records an event, of now or of another time.</summary>
    public void Track(string eventName, StatisticsProperties? properties, DateTime? time = null)
    {
        var all = new Dictionary<string, object>(superProperties);
        Overlay(all, DynamicSuperProperties?.GetDynamicSuperProperties());
        Overlay(all, properties);
        Record(time is null ? $"Track {eventName}" : $"Track {eventName} at {time:s}", all);
    }

    /// <summary>Records something about the player that is no event.</summary>
    public void Record(string what, StatisticsProperties properties) =>
        Log.Debug($"{what} of role {RoleId} {Secrets.Mask(FieldJson.Write(properties))}");

    static void Overlay(Dictionary<string, object> target, StatisticsProperties? properties)
    {
        if (properties is null) return;

        foreach (var (key, value) in properties) target[key] = value;
    }
}

/// <summary>A map that joins every tracked event as it stands at that time.</summary>
public sealed class DynamicProp(StatisticsProperties superProperties)
{
    public StatisticsProperties GetDynamicSuperProperties() => superProperties;
}
