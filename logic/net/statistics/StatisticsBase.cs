global using StatisticsProperties = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace Tavoro.Hotfix;

/// <summary>The kinds of analytics back-end.</summary>
public enum StatisticsPlatform { SP_Self, SP_Tea, SP_Umeng, SP_ThinkingData, SP_Plumeta }

/// <summary>An analytics back-end; this one does nothing.</summary>
public class StatisticsBase
{
    public virtual void OnInit() { }

    /// <summary>Records an event of the game.</summary>
    public virtual void Track(string eventName, StatisticsProperties? properties) { }

    /// <summary>Records an event that happened at another time.</summary>
    public virtual void Track(string eventName, StatisticsProperties? properties, DateTime date) { }
}
