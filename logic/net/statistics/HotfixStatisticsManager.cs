namespace Tavoro.Hotfix;

/// <summary>Hands the analytics events that features push on the bus (the name as key, a property map as data) to the back-ends.</summary>
public sealed class HotfixStatisticsManager : ServiceInstance<HotfixStatisticsManager>
{
    readonly OrderedDictionary<StatisticsPlatform, StatisticsBase> mStatisticsDic = [];

    ThinkingDataStatistics? Tracker => GetStatistics(StatisticsPlatform.SP_ThinkingData) as ThinkingDataStatistics;

    /// <summary>Starts listening and makes the back-ends.</summary>
    public void Init()
    {
        GMNotification.AddNotification(Constant.Notification.EventId_StatisticsTrack, OnNotificationHandle);
        GMNotification.AddNotification(Constant.Notification.EventId_PlumetaEvent, OnNotificationHandle);
        CreateStatistics(StatisticsPlatform.SP_Self);
        CreateStatistics(StatisticsPlatform.SP_ThinkingData);
        CreateStatistics(StatisticsPlatform.SP_Plumeta);
    }

    /// <summary>Makes the back-end of a platform, in place of any earlier one.</summary>
    public void CreateStatistics(StatisticsPlatform plat)
    {
        var statistics = mStatisticsDic[plat] = plat switch
        {
            StatisticsPlatform.SP_Self => new SelfStatistics(),
            StatisticsPlatform.SP_ThinkingData => new ThinkingDataStatistics(),
            StatisticsPlatform.SP_Plumeta => new PlumetaStatistics(),
            _ => new StatisticsBase(),
        };
        statistics.OnInit();
    }

    public StatisticsBase? GetStatistics(StatisticsPlatform plat) => mStatisticsDic.GetValueOrDefault(plat);

    /// <summary>Records an event with every back-end.</summary>
    public void Track(string eventName, StatisticsProperties? properties)
    {
        foreach (var statistics in mStatisticsDic.Values) statistics.Track(eventName, properties);
    }

    /// <inheritdoc cref="ThinkingDataStatistics.OnLogin"/>
    public void OnLogin(long roleId) => Tracker?.OnLogin(roleId);

    /// <inheritdoc cref="ThinkingDataStatistics.SetSuperProperties"/>
    public void SetSuperProperties(StatisticsProperties properties) => Tracker?.SetSuperProperties(properties);

    /// <inheritdoc cref="ThinkingDataStatistics.SetDynamicSuperProperties"/>
    public void SetDynamicSuperProperties(StatisticsProperties properties) => Tracker?.SetDynamicSuperProperties(properties);

    void OnNotificationHandle(object? sender, HotfixGameEventArgs e)
    {
        if (e is not GMEventArgs { EventType: { Length: > 0 } eventName }) return;

        var properties = e.UserData as StatisticsProperties;
        if (e.Id == Constant.Notification.EventId_StatisticsTrack) Track(eventName, properties);
        else (GetStatistics(StatisticsPlatform.SP_Plumeta) as PlumetaStatistics)?.PlumetaEvent(eventName, properties);
    }
}
