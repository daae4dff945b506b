namespace Tavoro;

/// <summary>Knows the visitor whom the game's statistics are about. It sends nothing.</summary>
public sealed class StatisticsManager : ServiceInstance<StatisticsManager>
{
    /// <summary>The visitor's id, which the login request carries: this installation's.</summary>
    public string DistinctId => GameEntryBase.GmConfig.DeviceUniqueIdentifier;
}
