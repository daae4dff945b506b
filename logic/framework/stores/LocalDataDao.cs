namespace Tavoro.Hotfix;

/// <summary>Looks after the values that live only on this device.</summary>
public sealed class LocalDataDao : BaseDao<LocalDataDao>
{
    /// <summary>Restarts the count of gifts offered after a lost battle when a new day has begun: once a run, at its first login.</summary>
    public override void InitData()
    {
        if (GMTimeUtils.IsNewDay(true)) GameEntryBase.Setting.SetInt(Constant.DataKey.BattleFailGiftTimes, 0);
    }

    /// <summary>The first statistics row of an event, or null.</summary>
    public GMStatisticsInfo? FindStatisticsInfo(int id) =>
        HotfixGameEntry.DataTable.Table<GMStatisticsInfo>().GetDataRow(row => row.EventId == id);
}
