/*
 * Sells draws from a board that each role keeps for one window of the activity. Draw fetches the
 * board, charges, announces older wins, lets Snatch choose a cell for each draw, and only then
 * pays the goods. Snatch also moves the progress, which once full makes the next draw hit a best
 * cell, and queues best prizes until the client reports them seen or the role draws again.
 * Handlers reach the board through BoardOf, since it replaces one from another window.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The treasure snatch: sixteen prizes with a best one in each corner, and progress towards a sure best prize.</summary>
static class TreasureSnatch
{
    public const int Ticket = 12902;

    const int PricesParam = 2460, ProgressParam = 2462, AdvertDrawsParam = 2463;
    const int WinnerLine = 1003;

    /// <summary>
    /// Dealing takes four entries from the best pool and twelve from the ordinary one, and throws
    /// if either holds fewer.
    /// </summary>
    static readonly BoardRules Rules = new(SnatchTreasureDao.Activity, Size: 16, Best: [0, 4, 8, 12], OddsParam: 2461);

    [Command(Command_SnatchTreasureData, ReadOnly = true)]
    static SnatchTreasureData Page(Player player)
    {
        var window = Calendar.DemandToShow(player, SnatchTreasureDao.Activity);
        var board = BoardOf(player, window);
        return new()
        {
            mStartTime = window.Start,
            mFinishTime = window.End,
            mSnatchTreasureRefreshData = Describe(board),
            mFreeNumber = player.State<Snatching>().Progress,
            mPayDamiondsList = [.. player.Params.GetArrayValue<int>(PricesParam)],
            mPropNumber = Lotteries.Tickets(player, Ticket),
            mAdvertTimes = AdvertDrawsLeft(player),
            mNotSelectPos = [.. Rules.Best.Where(pos => board.Cells[pos].left == 0)],
        };
    }

    [Command(Command_SnatchTreasureLottery)]
    static SnatchTreasureAwardData Draw(Player player, NetIntValue wish)
    {
        var (board, state) = (BoardOf(player, Lotteries.Demand(player, SnatchTreasureDao.Activity)), player.State<Snatching>());
        var draws = Charge(player, wish.Value);
        // AnnounceWins removes from the queue while it loops, so it gets a copy.
        AnnounceWins(player, [.. state.Unannounced]);

        // Each draw sees what the one before did to the progress and the best cells. Winning
        // lowers only a cell's left, so goods and count can still be read from the board
        // afterwards.
        List<int> won = [.. Enumerable.Range(0, draws).Select(_ => Snatch(player, board))];
        var goods = won.ConvertAll(pos => Lotteries.Pay(player, board.Cells[pos], isRare: Rules.Best.Contains(pos)));
        return new()
        {
            mValue = 1,
            mAwardList = won,
            mReward = goods,
            mFreeNumber = state.Progress,
            mPropNumber = Lotteries.Tickets(player, Ticket),
            mAdvertTimes = AdvertDrawsLeft(player),
        };
    }

    [Command(Command_SnatchTreasureRefreshData)]
    static SnatchTreasureRefreshData Reshuffle(Player player)
    {
        var window = Lotteries.Demand(player, SnatchTreasureDao.Activity);
        Inventory.Take(player, ArticleType.Diamond, Price(player, SnatchTreasureData.ReshufflePrice));
        // A new deal replaces the cells and what is left of them, while progress and queued wins
        // stay as they were.
        return Describe(player.State<Snatching>().Board = PrizeBoard.Deal(player, Rules, window));
    }

    // The area hears of a best prize once the winner has seen it, or else with the winner's next draw.
    [Command(Command_SnatchTreasureGetBestAward)]
    static void Seen(Player player, NetIntValue goodsId) =>
        AnnounceWins(player, player.State<Snatching>().Unannounced.FindAll(prize => prize.gid == goodsId.Value));

    [On]
    static void Renew(Player player, NewDay _) => player.State<Snatching>().AdvertDraws = 0;

    [On]
    static void Tell(Player player, EventsStale _)
    {
        if (Calendar.Window(player, SnatchTreasureDao.Activity) != null) player.Push(Command_SnatchTreasureData, Page(player));
    }

    [On]
    static void Count(Player player, CountingDots dots) => Lotteries.CountTickets(
        player, dots, SnatchTreasureDao.Activity, Ticket, EnumSystemId.ActivitySnatchTreasure, EnumSystemId.WonderfulActivity);

    /// <summary>Takes what a kind of draw costs, and gives the number of its draws.</summary>
    static int Charge(Player player, int kind)
    {
        if (kind == SnatchTreasureDao.AdvertDraw)
        {
            Refusal.Unless(AdvertDrawsLeft(player) > 0, ErrorCode.DailyLimit);
            player.State<Snatching>().AdvertDraws++;
            return 1;
        }

        Refusal.Unless(kind is 1 or Lotteries.TenDraws, ErrorCode.BadArgument);
        // Nine tickets do not go towards ten draws: the whole price is then taken in diamonds and
        // the tickets stay.
        Lotteries.Charge(player, Ticket, kind, Price(player, SnatchTreasureData.PriceOfDraws(kind)));
        return kind;
    }

    static int Snatch(Player player, PrizeBoard board)
    {
        const int Full = SnatchTreasureData.FullProgress;
        var state = player.State<Snatching>();
        // This is read before the progress moves: the draw that fills it is still a matter of
        // luck, and the next one is sure.
        var isSure = state.Progress >= Full;
        var pos = isSure ? SureCell(player, board) : board.Draw(player, Rules);
        // Whatever exceeds Full is lost: if Full were 100 and the step 30, 90 would become 100. A
        // best prize won by luck does not reset the progress.
        state.Progress = isSure ? 0 : Math.Min(Full, state.Progress + player.Params.GetArrayValue<int>(ProgressParam)[0]);
        if (!Rules.Best.Contains(pos)) return pos;

        board.Take(pos);
        state.Unannounced.Add(board.Cells[pos]);
        return pos;
    }

    // The promise holds on a board whose best prizes are all gone, too.
    static int SureCell(Player player, PrizeBoard board) =>
        player.World.Random.Pick(Array.FindAll(Rules.Best, pos => board.Cells[pos].left > 0) is [_, ..] left ? left : Rules.Best);

    /// <summary>
    /// The list must not be the queue itself, since removing from that would break the loop. Prizes
    /// compare by value, so Remove takes one equal entry and leaves a second for its own turn.
    /// </summary>
    static void AnnounceWins(Player player, List<Prize> prizes)
    {
        foreach (var prize in prizes)
        {
            player.State<Snatching>().Unannounced.Remove(prize);
            Lotteries.Announce(player, WinnerLine, prize);
        }
    }

    static int Price(Player player, int place) => player.Params.GetArrayValue<int>(PricesParam)[place];

    static int AdvertDrawsLeft(Player player) =>
        player.Params.GetArrayValue<int>(AdvertDrawsParam)[0] - player.State<Snatching>().AdvertDraws;

    /// <summary>
    /// With no board yet, or one of another window, a new one is dealt and stored at once, so that
    /// later calls find the same cells.
    /// </summary>
    static PrizeBoard BoardOf(Player player, Period window) =>
        player.State<Snatching>().Board = PrizeBoard.Current(player.State<Snatching>().Board, player, Rules, window);

    static SnatchTreasureRefreshData Describe(PrizeBoard board) => new()
    {
        mSnatchTreasureItemDataList =
        [
            .. board.Cells.Select((cell, pos) =>
                new RewardData(pos, cell.gid, cell.nums) { mValue = Rules.Best.Contains(pos) ? SnatchTreasureRefreshData.Best : 0 }),
        ],
    };

    [Saved("treasure-snatch")]
    sealed class Snatching
    {
        public PrizeBoard? Board;

        /// <summary>It outlasts every board.</summary>
        public int Progress;

        /// <summary>Today's.</summary>
        public int AdvertDraws;

        public List<Prize> Unannounced = [];
    }
}
