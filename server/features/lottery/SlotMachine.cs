/*
 * Runs a role's draws on the slot machine. Draw checks the activity, charges tickets or diamonds,
 * announces the wins still waiting, and then pulls once for each draw. A pull draws a grade by
 * weight, picks a prize from that grade's pool, writes it to the log that the area shares, and
 * pays it. First prizes also wait in the role's own Wins until AnnounceWins posts them, so Draw
 * has to call that before the pulls, not after.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The slot machine: a draw decides on a grade, and then on a prize from that grade's pool.</summary>
static class SlotMachine
{
    public const int Ticket = 12901;

    /// <summary>
    /// The prices are the diamonds for one draw and then for ten; the odds have one weight for each
    /// entry of Grades, in the same order.
    /// </summary>
    const int PricesParam = 2450, OddsParam = 2451;
    const int WinnerLine = 1002, LinesKept = 50;

    /// <summary>In the order of the odds.</summary>
    static readonly int[] Grades = [LotteryData.First, LotteryData.Second, LotteryData.Third, LotteryData.Consolation];

    [Command(Command_SlotsData, ReadOnly = true)]
    static SlotsData Page(Player player)
    {
        var window = Calendar.DemandToShow(player, SlotsDao.Activity);
        return new()
        {
            mStartTime = window.Start,
            mFinishTime = window.End,
            mSlotsLotteryDataList = Options(player),
            mLotteryTime = Lotteries.Tickets(player, Ticket),
            mLastLotteryName = LogOf(player).LastWinner,
        };
    }

    [Command(Command_SlotsRecordData, ReadOnly = true)]
    static LotteryRecordData Record(Player player) => new() { mLotteryRecordDataList = LogOf(player).Lines };

    [Command(Command_SlotsLottery)]
    static SlotRecLotData Draw(Player player, NetIntValue optionId)
    {
        Lotteries.Demand(player, SlotsDao.Activity);
        // The client names only an option; the number of draws, the tickets and the price come
        // from the server's own list.
        var option = Options(player).Find(option => option.mId == optionId.Value) ?? throw new Refusal(ErrorCode.BadArgument);
        Lotteries.Charge(player, Ticket, option.mConsumeNum, option.mPrice);
        AnnounceWins(player);

        // The list is filled at once, so the reply counts the tickets after the prizes have been
        // paid.
        List<LotteryData> outcomes = [.. Enumerable.Range(0, option.mLotteryNum).Select(_ => Pull(player))];
        return new() { mValue = 1, mTime = Lotteries.Tickets(player, Ticket), mLotDatas = outcomes };
    }

    // The area hears of a first prize once the winner has seen it, or else with the winner's next draw.
    [Command(Command_SlotsGetBestAward)]
    static void AnnounceWins(Player player)
    {
        var unannounced = player.State<Wins>().Unannounced;
        foreach (var prize in unannounced) Lotteries.Announce(player, WinnerLine, prize);
        unannounced.Clear();
    }

    [On]
    static void Tell(Player player, EventsStale _)
    {
        if (Calendar.Window(player, SlotsDao.Activity) != null) player.Push(Command_SlotsData, Page(player));
    }

    [On]
    static void Count(Player player, CountingDots dots) =>
        Lotteries.CountTickets(player, dots, SlotsDao.Activity, Ticket, EnumSystemId.ActivitySlots, EnumSystemId.WonderfulActivity);

    static List<SlotsLotteryData> Options(Player player)
    {
        var prices = player.Params.GetArrayValue<int>(PricesParam);
        return [Option(SlotsDao.OneDraw, 1, prices[0]), Option(SlotsDao.TenDraws, Lotteries.TenDraws, prices[1])];

        static SlotsLotteryData Option(int id, int draws, int price) =>
            new() { mId = id, mLotteryNum = draws, mConsumeNum = draws, mPrice = price };
    }

    static LotteryData Pull(Player player)
    {
        var dice = player.World.Random;
        // The weighted draw gives an index, so a weight beyond the four grades could lead past the
        // end of the array.
        var grade = Grades[dice.Weighted(player.Params.GetArrayValue<int>(OddsParam))];
        var prize = dice.Pick(PrizePool.Of(player, SlotsDao.Activity, grade));
        Note(player, grade, prize);
        return new() { mGrade = grade, mReward = [Lotteries.Pay(player, prize, isRare: grade == LotteryData.First)] };
    }

    static void Note(Player player, int grade, Prize prize)
    {
        var (log, name) = (LogOf(player), Profiles.Record(player).mRoleName ?? "");
        var reward = Tool.Serialize(new[] { new { prize.gid, prize.nums } });
        log.Lines = [new() { mTimer = player.Now, mName = name, mGrade = grade, mReward = reward }, .. log.Lines.Take(LinesKept - 1)];
        if (grade != LotteryData.First) return;

        log.LastWinner = name;
        player.State<Wins>().Unannounced.Add(prize);
    }

    static DrawLog LogOf(Player player) => player.World.Shared<DrawLog>(player.Role.AreaId);

    [Saved("slot-machine-log")]
    sealed class DrawLog
    {
        /// <summary>The latest draws of an area, the newest first.</summary>
        public List<RecordData> Lines = [];

        public string LastWinner = "";
    }

    [Saved("slot-machine-wins")]
    sealed class Wins
    {
        public List<Prize> Unannounced = [];
    }
}
