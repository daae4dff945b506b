namespace Tavoro.Hotfix;

/// <summary>The race for stages of the merge celebration.</summary>
public sealed class MergeServerLevelChildForm(Node node) : ChildForm(node, EnumSystemId.MergeServerLevel, Race)
{
    const int Race = (int)EnumSystemId.MergeServerLevel;

    /// <summary>The standings are asked for so many milliseconds after they are due.</summary>
    const int RefreshLag = 5;

    readonly ItemList<RushRankingItemInfo> places = new(node.Find("LevelList"), row => new RushRankingItem(row));
    readonly RushRankingItem ownRow = new(node.Find("RankingItem"));
    readonly Text time = node.Find<Text>("Time");

    static RushRankingItemData? Standings => RushRankingDao.Instance.GetItemData(Race);

    public override void OpenForm()
    {
        base.OpenForm();
        UpdateInfo();
        Tick();
    }

    protected override void AddEvent()
    {
        Events.On(Constant.Notification.EventId_RushRankingDataRec, UpdateInfo);
        Timers.Every(Scope, 1, Tick, realTime: true);
    }

    // Asks nothing, or an answer that is out of date would bring the next at once.
    void UpdateInfo()
    {
        places.Show(RushRankingDao.Instance.RowsOf(Standings ?? new()));
        ownRow.Node.Active = Standings != null;
        if (Standings is { } standings) ownRow.SetData(RushRankingDao.Instance.OwnRowOf(standings));
        ShowTime();
    }

    void Tick()
    {
        ShowTime();
        if (Standings is null || GMTimeUtils.CurrentTimeMillis() >= Standings.mRefreshTimestamp + RefreshLag)
            RushRankingDao.Instance.PullRushRankingData(Race);
    }

    void ShowTime() => time.Value = Standings is { } standings ? TimeUtils.TimeSpansRank(standings.mRefreshTimestamp + RefreshLag) : "";
}
