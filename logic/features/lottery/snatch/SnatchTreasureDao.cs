using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The treasure snatch. Boards and draws are announced at once, so that a draw is always shown on its own board.</summary>
public sealed class SnatchTreasureDao : BaseDao<SnatchTreasureDao>
{
    public const int Activity = 2;

    /// <summary>The values of the first parameter of <see cref="SnatchTreasureSend"/>.</summary>
    public const int AskPage = 1, Draw = 2, Reshuffle = 3, ReportBestPrize = 4;

    /// <summary>In place of a number of draws: the one that an advert has paid.</summary>
    public const int AdvertDraw = 0;

    const int FallbackPos = 1;

    public SnatchTreasureData? SnatchTreasureData { get; private set; }

    /// <summary>The last accepted draw.</summary>
    public SnatchTreasureAwardData? SnatchTreasureAwardData { get; private set; }

    /// <summary>Whether a page is there to show a draw; otherwise the store shows its prizes.</summary>
    public bool IsWatched { get; set; }

    List<int> Won => SnatchTreasureAwardData?.mAwardList ?? [];

    public override void InitData()
    {
        On<SnatchTreasureData>(Command_SnatchTreasureData, RecPage);
        On<SnatchTreasureAwardData>(Command_SnatchTreasureLottery, RecLottery);
        On<SnatchTreasureRefreshData>(Command_SnatchTreasureRefreshData, RecReshuffle);
    }

    public override void Init() => SnatchTreasureSend(AskPage);

    public override void RstData()
    {
        SnatchTreasureData = null;
        SnatchTreasureAwardData = null;
    }

    /// <summary>Sends a request; <paramref name="time"/> is the number of draws, or the goods of the best prize.</summary>
    public void SnatchTreasureSend(int x, int time = 0)
    {
        if (x == AskPage) Query(Command_SnatchTreasureData);
        else if (x == Draw) SendDraw(time);
        else if (x == Reshuffle) Send(Command_SnatchTreasureRefreshData);
        else if (x == ReportBestPrize) Send(Command_SnatchTreasureGetBestAward, new NetIntValue(time));
    }

    /// <summary>The slot of the last draw that is next while <paramref name="x"/> stops are left; with 0, its first slot.</summary>
    public int AwardPos(int x) => x < 0 || x >= Won.Count ? FallbackPos : x == 0 ? Won[0] : Won[^x];

    /// <summary>Whether the board is due to be dealt anew.</summary>
    public bool StartRefresh() => GMTimeUtils.CurrentTimeMillis() >= SnatchTreasureData?.mFinishTime;

    /// <summary>The date on which it is.</summary>
    public string GetTime()
    {
        var date = GMTimeUtils.GetDateTimeM(SnatchTreasureData?.mFinishTime ?? 0);
        return $"{date.Year}-{date.Month}-{date.Day}";
    }

    /// <summary>The prize of a slot, or null.</summary>
    public RewardData? GetRewardData(int id) =>
        SnatchTreasureData?.mSnatchTreasureRefreshData.mSnatchTreasureItemDataList.Find(slot => slot.mId == id);

    /// <summary>The goods of a slot that holds a best prize; 0 for any other.</summary>
    public int IsBestProp(int id) => GetRewardData(id) is { mValue: SnatchTreasureRefreshData.Best } slot ? slot.gid : 0;

    /// <summary>The prizes of the last draw. Showing them tells the server of the best ones among them.</summary>
    public DrawPrizes Prizes()
    {
        var best = Won.Select(pos => (Pos: pos, Goods: IsBestProp(pos))).Where(slot => slot.Goods != 0).ToList();
        return new(SnatchTreasureAwardData?.mReward ?? []) { Shown = () => best.ForEach(slot => Report(slot.Pos, slot.Goods)) };
    }

    // Another would count on tickets that the first is taking. A watched advert has been paid with time.
    void SendDraw(int count)
    {
        if (count == AdvertDraw || !IsUnanswered(Command_SnatchTreasureLottery))
            Send(Command_SnatchTreasureLottery, new NetIntValue(count));
    }

    void Report(int pos, int goodsId)
    {
        GMDebug.Log($"抽到极品道具：{pos}");
        SnatchTreasureSend(ReportBestPrize, goodsId);
    }

    void RecPage(SnatchTreasureData page)
    {
        GMDebug.Log($"收到钻石夺宝页面所有数据:{page.mFinishTime}");
        SnatchTreasureData = page;
        PushNow(EventId_SnatchTreasureData, userData: Activity);
    }

    void RecReshuffle(SnatchTreasureRefreshData board)
    {
        GMDebug.Log($"收到刷新回复:{board.mSnatchTreasureItemDataList.Count}");
        if (SnatchTreasureData is not { } page || board.mSnatchTreasureItemDataList.Count == 0) return;

        page.mSnatchTreasureRefreshData = board;
        page.mNotSelectPos = [];
        PushNow(EventId_SnatchTreasureData, userData: Activity);
    }

    void RecLottery(SnatchTreasureAwardData data)
    {
        GMDebug.Log($"收到抽奖回复:{(data.mValue < 0 ? "当前不允许抽奖" : "当前允许抽奖")}");
        if (data.mValue < 0 || SnatchTreasureData is not { } page) return;

        SnatchTreasureAwardData = data;
        page.mFreeNumber = data.mFreeNumber;
        page.mPropNumber = data.mPropNumber;
        page.mAdvertTimes = data.mAdvertTimes;
        page.mNotSelectPos = [.. page.mNotSelectPos.Union(Won.Where(pos => IsBestProp(pos) != 0))];
        PushNow(Won.Count == 0 ? EventId_SnatchTreasureLotteryError : EventId_SnatchTreasureLottery);
        if (!IsWatched || Won.Count == 0) Prizes().Show();
    }
}
