/*
 * Keeps what the server has said about one wheel and tells the bus when it changes. SendData turns
 * a request number into the command of its kind; InitData ties each command to a handler that
 * stores the answer first and then announces it, so listeners can read the new state from the
 * store. A successful draw also updates the ring's precious cells, and its prizes pop up from here
 * when no page is watching. Subclasses extend the handlers for page, offers and draws.
 */
namespace Tavoro.Hotfix;

/// <summary>The store of a wheel. Rings and draws are announced at once, so that a draw is always shown on its own ring.</summary>
public abstract class TurntableStore<T>(WheelKind kind) : BaseDao<T>, ITurntableStore where T : TurntableStore<T>, new()
{
    public WheelKind Kind => kind;

    public FestivalTurntableData? TurntableData { get; private set; }

    public TurntableLottery? TurntableLottery { get; set; }

    public TurntableShopData? TurntableShopData { get; private set; }

    public List<TurntableLotteryRecord> TurntableLotteryRecordList { get; } = [];

    public bool KnowsRecord { get; private set; }

    public bool IsWatched { get; set; }

    public override void InitData()
    {
        On<FestivalTurntableData>(CommandOf(WheelRequest.Page), RecPage);
        On<TurntableLottery>(CommandOf(WheelRequest.Draw), RecLottery);
        On<TurntableRefreshData>(CommandOf(WheelRequest.Refresh), RecRefresh);
        On<TurntableShopData>(CommandOf(WheelRequest.Shop), RecShop);
        On<ExchangeGetRewardData>(CommandOf(WheelRequest.Exchange), RecExchange);
        On<TurntableLotteryRecordData>(CommandOf(WheelRequest.Record), RecRecords);
    }

    public override void RstData()
    {
        TurntableData = null;
        TurntableLottery = null;
        TurntableShopData = null;
        TurntableLotteryRecordList.Clear();
        KnowsRecord = false;
    }

    public void SendData(int x, int y = 0)
    {
        // CommandOf uses the number as an index, so anything outside 1 to 6 is ignored.
        if (x is < WheelRequest.Page or > WheelRequest.Record) return;

        // Another draw would count on the tickets that the first is taking, also after the page was left.
        if (x == WheelRequest.Draw && IsUnanswered(CommandOf(x))) return;

        // Only a draw and an exchange carry y; for the other requests it is ignored.
        if (x is WheelRequest.Draw or WheelRequest.Exchange) Send(CommandOf(x), new NetIntValue(y));
        else if (x == WheelRequest.Refresh) Send(CommandOf(x));
        else Query(CommandOf(x));
    }

    /// <summary>The cell at a position of the ring, or null.</summary>
    public TurntableRewardData? GetRewardData(int pos) => TurntableData?.mTurntableRewardList.Find(cell => cell.mPos == pos);

    /// <summary>An offer of the exchange, or null.</summary>
    public ExchangeItemData? GetTurntableShopItemData(int id) =>
        TurntableShopData?.mExchangeItemDataList.FindLast(offer => offer.mId == id);

    public DrawPrizes Prizes(bool wasSpun) =>
        kind.Prizes(TurntableLottery?.mRewardList.ConvertAll(prize => prize.mMallRspData) ?? [], wasSpun);

    protected virtual void RecPage(FestivalTurntableData wheel)
    {
        TurntableData = wheel;
        PushNow(kind.Changed.Id, kind.Changed.Key);
    }

    protected virtual void RecShop(TurntableShopData shop)
    {
        TurntableShopData = shop;
        Push(kind.Offers.Id, kind.Offers.Key);
    }

    protected virtual void RecLottery(TurntableLottery result)
    {
        // Stored whatever its value; only a success goes on to change the ring and raise the
        // event.
        TurntableLottery = result;
        if (result.mValue == NetValue.Refused) GMDebug.Log("不允许抽奖");
        if (result.mValue != TurntableLottery.Drawn) return;

        GMDebug.Log("开始抽奖");
        // The ring must be current before the event goes out. If ten draws hit one cell twice,
        // leaving 2 and then 1, the later entry overwrites the earlier and the ring keeps 1.
        foreach (var prize in result.mRewardList.Where(kind.IsPrecious)) ReplaceCell(prize);
        PushNow(kind.Drawn.Id, kind.Drawn.Key);
        if (!IsWatched) Prizes(wasSpun: false).Show();
    }

    /// <summary>
    /// Requests count from 1 and the array from 0: Page is 1 and takes Commands[0].
    /// </summary>
    string CommandOf(int request) => kind.Commands[request - 1];

    void ReplaceCell(TurntableRewardData prize)
    {
        if (TurntableData?.mTurntableRewardList is not { } ring || GetRewardData(prize.mPos) is not { } cell) return;

        ring[ring.IndexOf(cell)] = prize;
        GMDebug.Log($"得到极品道具：{prize.mPos}---{prize.mSurplusLottery}");
    }

    void RecRefresh(TurntableRefreshData reply)
    {
        // A refusal or an empty ring leaves the old ring in place.
        if (TurntableData is null || reply is not { mValue: TurntableRefreshData.Done, mTurntableRewardList: [_, ..] ring }) return;

        // Only the ring is exchanged; the finish time and the currencies of the page stay.
        TurntableData.mTurntableRewardList = ring;
        PushNow(kind.Changed.Id, kind.Changed.Key);
    }

    void RecExchange(ExchangeGetRewardData reply)
    {
        if (TurntableShopData is null) return;

        reply.ApplyTo(TurntableShopData.mExchangeItemDataList);
        GMDebug.Log(reply.mValue == ExchangeGetRewardData.Done ? "兑换成功" : "兑换失败");
        // Either wheel announces an exchange by the festival's event, which is why
        // WheelExchangeForm listens to that one besides its own kind's.
        Push(Constant.Notification.EventId_FestivaTurntableShopData);
    }

    // An answer holds all the latest lines and a push only the new ones: a line is known by its time.
    void RecRecords(TurntableLotteryRecordData reply)
    {
        var held = TurntableLotteryRecordList;
        var news = reply.mTurntableLotteryRecordList.FindAll(line => !held.Exists(known => known.mLotteryTimer == line.mLotteryTimer));
        // The first answer goes through even when empty, since it sets KnowsRecord and lets the
        // page say that there is no record.
        if (KnowsRecord && news.Count == 0) return;

        // With 15 lines held and 8 new ones, the 3 oldest of the 23 drop out. ToList has to run
        // before Clear, because the query reads the held list.
        var lines = held.Concat(news).OrderBy(line => line.mLotteryTimer).TakeLast(TurntableLotteryRecordData.MostLines).ToList();
        held.Clear();
        held.AddRange(lines);
        KnowsRecord = true;
        Push(kind.Records.Id, kind.Records.Key);
    }
}
