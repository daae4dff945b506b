namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>A wheel of eight prizes with its exchange and its record. Ring and limits begin anew with each window.</summary>
/// <param name="RecordCommand">Brings new lines of the record to the area.</param>
sealed record PrizeWheel(BoardRules Rules, string RecordCommand)
{
    public const int Cells = 8;

    const int WinnerLine = 1004;

    /// <summary>Under this id it keeps its state, and its exchange has its offers.</summary>
    int Id => Rules.Game;

    /// <summary>The number of draws that a request asks for; it refuses any but one and ten.</summary>
    public static int DrawsOf(NetIntValue wish) =>
        wish.Value is 1 or Lotteries.TenDraws ? wish.Value : throw new Refusal(ErrorCode.BadArgument);

    public FestivalTurntableData Page(Player player, Period window) =>
        new() { mId = Id, mFinishTime = window.End, mTurntableRewardList = Describe(player, RingOf(player, window)) };

    /// <summary>Whether the role has ever seen a ring of this wheel.</summary>
    public bool IsKnown(Player player) => player.State<Rings>().ByWheel.ContainsKey(Id);

    /// <summary>Makes draws that have been paid for.</summary>
    public TurntableLottery Draw(Player player, Period window, int draws)
    {
        var ring = RingOf(player, window);
        List<TurntableRewardData> won = [.. Enumerable.Range(0, draws).Select(_ => Turn(player, ring))];
        Note(player, won);
        return new() { mValue = TurntableLottery.Drawn, mLotteryTime = draws, mRewardList = won };
    }

    /// <summary>Deals a new ring that has been paid for.</summary>
    public TurntableRefreshData Refresh(Player player, Period window)
    {
        var ring = player.State<Rings>().ByWheel[Id] = PrizeBoard.Deal(player, Rules, window);
        return new() { mValue = TurntableRefreshData.Done, mTurntableRewardList = Describe(player, ring) };
    }

    public TurntableShopData Shop(Player player, Period window)
    {
        var taken = ActivityTally.Of(player, Id, window);
        return new() { mExchangeItemDataList = ExchangeOffer.All(player, Id).ConvertAll(offer => offer.Describe(taken)) };
    }

    public ExchangeGetRewardData Exchange(Player player, Period window, int offerId) =>
        ExchangeOffer.Demand(player, Id, offerId).Trade(player, Id, window);

    public TurntableLotteryRecordData Record(Player player) =>
        new() { mTurntableLotteryRecordList = LogsOf(player).GetValueOrDefault(Id) ?? [] };

    static Dictionary<int, List<TurntableLotteryRecord>> LogsOf(Player player) => player.World.Shared<DrawLogs>(player.Role.AreaId).ByWheel;

    TurntableRewardData Turn(Player player, PrizeBoard ring)
    {
        var pos = ring.Draw(player, Rules);
        var isBest = Rules.Best.Contains(pos);
        Lotteries.Pay(player, ring.Cells[pos], isBest);
        if (isBest)
        {
            ring.Take(pos);
            Lotteries.Announce(player, WinnerLine, ring.Cells[pos]);
        }
        return Describe(player, ring.Cells[pos], pos);
    }

    // No two lines have the same time: by it a client knows those that it has already.
    void Note(Player player, List<TurntableRewardData> won)
    {
        var (before, name) = (Record(player).mTurntableLotteryRecordList, Profiles.Record(player).mRoleName ?? "");
        var time = before is [.., var last] ? Math.Max(player.Now, last.mLotteryTimer + 1) : player.Now;
        var lines = won.ConvertAll(prize =>
            new TurntableLotteryRecord { mName = name, mMallRspData = prize.mMallRspData, mLotteryTimer = time++ });
        LogsOf(player)[Id] = [.. before.Concat(lines).TakeLast(TurntableLotteryRecordData.MostLines)];

        var news = new TurntableLotteryRecordData { mTurntableLotteryRecordList = lines };
        foreach (var reader in player.World.OnlinePlayers.Where(reader => reader.Role.AreaId == player.Role.AreaId))
            reader.PushAfterReply(RecordCommand, news);
    }

    PrizeBoard RingOf(Player player, Period window)
    {
        var rings = player.State<Rings>().ByWheel;
        return rings[Id] = PrizeBoard.Current(rings.GetValueOrDefault(Id), player, Rules, window);
    }

    List<TurntableRewardData> Describe(Player player, PrizeBoard ring) =>
        [.. ring.Cells.Select((cell, pos) => Describe(player, cell, pos))];

    TurntableRewardData Describe(Player player, Prize cell, int pos)
    {
        var (isBest, type) = (Rules.Best.Contains(pos), player.Tables.Row<GMGoodsInfo>(cell.gid).GoodsType);
        return new()
        {
            mPos = pos,
            mMallRspData = new() { mId = cell.gid, mGoodsId = cell.gid, mType = type, mCount = cell.nums, mRare = isBest },
            mSurplusLottery = isBest ? cell.left : 0,
        };
    }

    [Saved("wheel-rings")]
    sealed class Rings
    {
        public Dictionary<int, PrizeBoard> ByWheel = [];
    }

    [Saved("wheel-logs")]
    sealed class DrawLogs
    {
        /// <summary>The latest draws of an area, the oldest first.</summary>
        public Dictionary<int, List<TurntableLotteryRecord>> ByWheel = [];
    }
}
