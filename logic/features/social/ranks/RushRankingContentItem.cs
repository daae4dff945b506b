/*
 * Draws one open ranking event and keeps it current with a repeating timer. OpenForm keeps the
 * event's record in shown, from which Tick reads both deadlines. Once the end has passed, Tick has
 * the store close the event; once the refresh time has passed, it asks for new standings and
 * repeats that until a record with a later refresh time is shown.
 */
namespace Tavoro.Hotfix;

/// <summary>The page of a ranking event, which is its data: what it is about, when it ends, and who stands where.</summary>
sealed class RushRankingContentItem(Node node) : ActivityBase(node)
{
    const int TicksBetweenPulls = 10;

    /// <summary>What each event counts, by its id from 1.</summary>
    static readonly string[] Columns = ["层数", "宠物总等级", "强化总等级", "野外boss击杀数", "宝石总等级", "无尽之塔层数", "钻石消耗数"];

    readonly ItemList<RushRankingItemInfo> rows = new(node.Find("List/Scroll View"), row => new RushRankingItem(row));
    readonly RushRankingItem ownRow = new(node.Find("MyRank/MyRanking/RankingItem"));
    readonly Countdown timeLeft = new(node.Find<Text>("ImgFrame/Title/Timer"), new(CountdownStyle.TightWords, Ended: "", "倒计时:{0}"));
    RushRankingItemData shown = new();
    int ticksToPull;

    /// <summary>When the standings are next brought up to date.</summary>
    public static string RefreshText(int seconds) => seconds switch
    {
        > (int)TimeSpan.SecondsPerHour => $"(下次更新 {TimeSpan.FromSeconds(seconds).TotalHours:F0}小时后)",
        > (int)TimeSpan.SecondsPerMinute => $"(下次更新 {TimeSpan.FromSeconds(seconds).TotalMinutes:F0}分钟后)",
        _ => $"(下次更新 {seconds}秒后)",
    };

    public override void OpenForm(object? userData)
    {
        if (userData is not RushRankingItemData { mIsOpen: true } item)
        {
            CloseForm();
            return;
        }

        base.OpenForm(userData);
        shown = item;
        // Id 1 takes the first caption; an id outside the table leaves the heading as it was.
        if (Columns.ElementAtOrDefault(item.mId - 1) is { } column) Node.SetText("List/ListTitle/ListTitleBG/Floor", column);
        Node.SetText("ImgFrame/TimerBg/Title", item.mContent1);
        Node.SetActive("List/Null", item.mRankingDatas.Count == 0);
        rows.Show(RushRankingDao.Instance.RowsOf(item));
        ownRow.SetData(RushRankingDao.Instance.OwnRowOf(item));
        timeLeft.Until(item.mEndTimestamp);
        ShowRefresh();
    }

    protected override void AddEvent()
    {
        // Lets an overdue refresh be requested on the very next tick.
        ticksToPull = 0;
        rows.ShowFromTop([]);
        Timers.Every(Scope, 1, Tick, realTime: true);
    }

    void ShowRefresh() => Node.SetText("List/UpdateTime", RefreshText(CountdownFormat.SecondsUntil(shown.mRefreshTimestamp)));

    void Tick()
    {
        ShowRefresh();
        var rush = RushRankingDao.Instance;
        // RushRankingDel clears mIsOpen on the stored record; while that is the one shown, this
        // runs only once.
        if (shown.mIsOpen && CountdownFormat.SecondsUntil(shown.mEndTimestamp) < 1) rush.RushRankingDel(shown.mId);

        // From 0, the first overdue tick counts down to -1 and pulls; set to 10 then, the counter
        // reaches 0 ten ticks later and pulls again.
        if (CountdownFormat.SecondsUntil(shown.mRefreshTimestamp) > 0) ticksToPull = 0;
        else if (--ticksToPull <= 0)
        {
            ticksToPull = TicksBetweenPulls;
            rush.PullRushRankingData(shown.mId);
        }
    }
}
