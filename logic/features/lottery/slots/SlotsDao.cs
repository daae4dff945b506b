using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The slot machine, and the purchase of tickets and festival currencies.</summary>
public sealed class SlotsDao : BaseDao<SlotsDao>
{
    public const int Activity = 1;

    /// <summary>The values of the first parameter of <see cref="SlotsSend"/>.</summary>
    public const int AskPage = 1, AskRecord = 2, Draw = 3, BuyPack = 4, ReportFirstPrize = 5;

    /// <summary>The options of a draw.</summary>
    public const int OneDraw = 1, TenDraws = 2;

    public SlotsData? SlotsData { get; private set; }

    public LotteryRecordData? LotteryRecordData { get; private set; }

    /// <summary>The outcomes of the last accepted draw.</summary>
    public List<LotteryData> mGrade { get; } = [];

    /// <summary>The first of them for which the reels have yet to run.</summary>
    public int mLotteryPos { get; set; }

    /// <summary>Whether a page is there to show a draw; otherwise the store shows its prizes.</summary>
    public bool IsWatched { get; set; }

    /// <summary>Whether a draw that was asked for has yet to be answered.</summary>
    public bool AwaitsDraw => IsUnanswered(Command_SlotsLottery);

    public override void InitData()
    {
        On<SlotsData>(Command_SlotsData, RecPage);
        On<LotteryRecordData>(Command_SlotsRecordData, RecRecord);
        On<SlotRecLotData>(Command_SlotsLottery, RecLottery);
        On<SlotRecLotData>(Command_SlotsAddLotteryTime, RecAddLotteryTime);
    }

    public override void Init()
    {
        mGrade.Clear();
        mLotteryPos = 0;
        if (!ActivityDao.Instance.IsOpen(Activity)) return;

        SlotsSend(AskPage);
        SlotsSend(AskRecord);
    }

    public override void RstData()
    {
        SlotsData = null;
        LotteryRecordData = null;
    }

    /// <summary>Sends a request; <paramref name="time"/> is the option of a draw or the id of a pack.</summary>
    public void SlotsSend(int id, int time = 0)
    {
        if (id == AskPage) GMDebug.Log("获取拉霸页面数据");

        if (id == AskPage) Query(Command_SlotsData);
        else if (id == AskRecord) Query(Command_SlotsRecordData);
        else if (id == Draw && !IsUnanswered(Command_SlotsLottery)) Send(Command_SlotsLottery, new NetIntValue(time));
        else if (id == BuyPack) Send(Command_SlotsAddLotteryTime, new NetIntValue(time));
        else if (id == ReportFirstPrize) Send(Command_SlotsGetBestAward);
    }

    /// <summary>The time that is left, as text.</summary>
    public string GetCountDown() => CountdownFormat.Default.Until(SlotsData?.mFinishTime ?? 0);

    /// <summary>Whether the activity that the page tells of has ended.</summary>
    public bool StartRefresh() => GMTimeUtils.CurrentTimeMillis() >= SlotsData?.mFinishTime;

    /// <summary>The days that are left, rounded up.</summary>
    public double GetResidueTime() =>
        Math.Ceiling(Math.Max(0, (SlotsData?.mFinishTime ?? 0) - GMTimeUtils.CurrentTimeMillis()) / (double)TimeSpan.MillisecondsPerDay);

    /// <summary>The prizes of the last draw.</summary>
    /// <param name="reportsFirstPrize">Showing them tells the server that a first prize among them has been seen.</param>
    public DrawPrizes Prizes(bool reportsFirstPrize)
    {
        var reports = reportsFirstPrize && mGrade.Exists(outcome => outcome.mGrade == LotteryData.First);
        return new(mGrade.SelectMany(outcome => outcome.mReward.Take(1))) { Shown = reports ? () => SlotsSend(ReportFirstPrize) : null };
    }

    void RecPage(SlotsData page)
    {
        GMDebug.Log("收到拉霸数据");
        SlotsData = page;
        Push(EventId_SlotsData, userData: Activity);
    }

    void RecRecord(LotteryRecordData record)
    {
        GMDebug.Log($"收到拉霸抽奖记录:{record.mLotteryRecordDataList.Count}");
        LotteryRecordData = record;
        Push(EventId_SlotsRecordData);
    }

    void RecLottery(SlotRecLotData value)
    {
        GMDebug.Log($"收到了开始抽奖的回复:{value.mValue}");
        if (value.mValue < 0)
        {
            GMDebug.Log("不允许抽奖");
            Push(EventId_RefreshDiamond);
            return;
        }

        GMDebug.Log("允许抽奖,广播开始");
        mGrade.Clear();
        mGrade.AddRange(value.mLotDatas);
        SlotsData?.mLotteryTime = value.mTime;
        mLotteryPos = 0;

        // At once, so that no page can close and no other draw arrive in between.
        PushNow(EventId_SlotsLottery);
        if (!IsWatched) Prizes(reportsFirstPrize: true).Show();
    }

    void RecAddLotteryTime(SlotRecLotData value)
    {
        GMDebug.Log($"收到了添加抽奖次数的回复:{value.mValue}");
        if (value.mValue < 0)
        {
            GMDebug.Log("购买道具失败");
            UiManager.Instance.ShowTips("购买道具失败\n您的钻石数量可能不足，请检查");
            return;
        }

        GMDebug.Log("购买道具成功");
        SlotsData?.mLotteryTime = value.mTime;
        Push(EventId_SlotsAddLotteryTime);
    }
}
