namespace Tavoro.Hotfix;

/// <summary>The publisher's statistics, reached through the platform.</summary>
public sealed class PlumetaStatistics : StatisticsBase
{
    /// <summary>Hands an event to the platform, with its properties as JSON or, without any, the empty text.</summary>
    public void PlumetaEvent(string eventName, StatisticsProperties? properties)
    {
        var values = properties is { Count: > 0 } ? Tool.Serialize(properties) : "";
        GMDebug.Log($"PlumetaEvent {eventName}");
        GMDebug.Log(Secrets.Mask(values));
        GameEntryBase.Platform.SentPlumetaEvent(eventName, values);
    }
}
