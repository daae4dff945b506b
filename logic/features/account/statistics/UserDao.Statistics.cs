using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    const float StatisticsUploadSeconds = 60;

    /// <summary>The statistics that are read off the player's power before each upload, by id.</summary>
    static readonly (int Id, Func<BigNum> Read)[] ComputedStatistics =
    [
        (9, () => Total(EnumPropertyType.StartMapLevel)),
        (18, () => BattleDao.Instance.HeroCrit(isCriticalTime: false)),
        (19, () => ParamDao.Instance.EnemyKindWeights[1] + Total(EnumPropertyType.BoxEnemy)),
        (20, () => ParamDao.Instance.EnemyKindWeights[4] + Total(EnumPropertyType.HpEnemy)),
        (21, () => ParamDao.Instance.EnemyKindWeights[2] + Total(EnumPropertyType.JumpEnemy)),
        (22, () => Total(EnumPropertyType.BossGoldx10)),
        (23, () => Total(EnumPropertyType.SkillCD)),
        (24, () => Total(EnumPropertyType.Skill6Time)),
        (25, () => Total(EnumPropertyType.Skill3Time)),
        (26, () => Total(EnumPropertyType.EnemyHpDelRoi)),
    ];

    StatisticsLedger statistics = new();

    /// <summary>Counts a value into a life-time statistic, which adds it, keeps it or keeps the larger, as its row says.</summary>
    public void StatisticsProperty(int id, BigNum value) => statistics.Merge(id, value);

    /// <summary>Uploads the statistics that have changed, provided that the server's totals have arrived.</summary>
    public void SendPlayerProperty()
    {
        if (!statistics.IsComplete || statistics.IsEmpty) return;

        CalcPlayerProperty();
        if (statistics.TakeChanges() is [_, ..] changes)
            Send(Command_SettingStatistics, new PlayerProperData { mValueList = changes });
    }

    void CalcPlayerProperty()
    {
        foreach (var (id, read) in ComputedStatistics) statistics.Merge(id, read());
    }

    void RequestPlayerPropertyData() => Query(Command_RequestPlayerProperty, new RPPData(UserData.mRoleId));

    void ResponsePlayerPropertyData(PlayerProperData totals) => statistics.Complete(totals);

    void ListenForStatistics()
    {
        On<PlayerProperData>(Command_RequestPlayerProperty, ResponsePlayerPropertyData);
        OnError(Command_RequestPlayerProperty, () => GMDebug.Log("请求玩家属性数据失败"));
    }

    void StartStatistics()
    {
        // At a relive, what was counted since the last upload goes ahead of the request for the totals.
        SendPlayerProperty();
        if (statistics.IsComplete) statistics = new();
        SyncStatistics();
        Timers.Every(recordScope, StatisticsUploadSeconds, SyncStatistics);
    }

    void SyncStatistics()
    {
        if (statistics.IsComplete) SendPlayerProperty();
        else RequestPlayerPropertyData();
    }
}
