/*
 * Ranks an area by highest stage, shows the board with the prize of each place, and mails those
 * prizes when the weekly period ends. Show and Settle build the board from the same StageOf and
 * pick prizes through the same PrizeOf, so what is shown is what is paid. Homage is apart from
 * this: each role stores the day it last paid it, and Worship refuses a second time on that day.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The area's board of the highest stages. It pays its places each week, and a little each day for homage to its first.</summary>
static class StageBoard
{
    const int WorshipParam = 2404, MailParam = 2511, FramesParam = 3401, RefreshParam = 3404;

    /// <summary>A count-down in whole seconds asks a little before its end, which may be the first moment of a day or week.</summary>
    const long Margin = 2000;

    /// <summary>When to ask again for standings that are counted anew every so many seconds, by a row of the parameters.</summary>
    public static long NextRefresh(World world, int secondsParam)
    {
        // Standings change at multiples of the interval, which must be above 0. At 125000 with 60
        // seconds, the next multiple is 180000 and the answer 182000.
        var interval = world.Params.GetIntValue(secondsParam) * TimeSpan.MillisecondsPerSecond;
        return (world.Now / interval + 1) * interval + Margin;
    }

    [Command(Command_Rank, ReadOnly = true)]
    static RankData Show(Player player, RankRequestData request)
    {
        Demand(player, request);
        var (world, prizes) = (player.World, Prizes(player.World));
        var board = Board.Of(world, player.Role.AreaId, StageOf, resident => resident.Stage);
        return new()
        {
            mType = request.mType,
            mEndTime = Calendar.Demand(player, Calendar.WeeklyBoard).End,
            mRefreshTime = NextRefresh(world, RefreshParam),
            mIsWorship = HasWorshipped(player) ? 1 : 0,
            mPlayerList = [.. board.Top.Select(place => Entry(world, place, prizes))],
            mMyRrankData = Entry(world, board.PlaceOf(player.RoleId) ?? new(player.RoleId, 0), prizes),
        };
    }

    [Command(Command_RankWorship)]
    static void Worship(Player player, RankRequestData request)
    {
        Demand(player, request);
        Refusal.Unless(!HasWorshipped(player), ErrorCode.DailyLimit);
        // The day is stored before the reward and the dot, because the dot is counted through
        // HasWorshipped.
        player.State<Homage>().Day = player.World.Today;
        Rewards.Give(player, player.Params.GetStringValue(WorshipParam));
        RedDots.Refresh(player);
    }

    [On]
    static void Count(Player player, CountingDots dots) => dots.Add(EnumSystemId.Rank, !HasWorshipped(player));

    /// <summary>
    /// Without the stored day HasWorshipped is false again, so homage can be paid once more even if
    /// the date has not changed.
    /// </summary>
    [On]
    static void Renew(Player player, CountsRenewed _) => player.World.Remove<Homage>(player.RoleId);

    [On]
    static void Settle(World world, PeriodEnded ended)
    {
        if (ended.ActivityId != Calendar.WeeklyBoard) return;

        var prizes = Prizes(world);
        Board.Of(world, ended, StageOf, resident => resident.Stage).Settle(world, ended, (player, place) =>
        {
            // The pattern matches only a list with at least one reward, so a place without a prize
            // gets no empty mail.
            if (PrizeOf(prizes, place) is [_, ..] prize) Mail.Send(player, MailParam, prize, place.Rank);
            Avatars.GrantFrameOfRank(player, FramesParam, place.Rank);
        });
    }

    static RankPlayerData Entry(World world, Place place, List<GMBoardPrizeInfo> prizes)
    {
        var who = Friends.Summary<FriendBasisData>(new(world, place.Id));
        return new()
        {
            mRoleId = who.mRoleId, mName = who.mName, mHeadId = who.mHeadId, mMedal = who.mMedal, mFrame = who.mFrame,
            mRank = place.Rank, mNum = (int)place.Score, mRewardList = PrizeOf(prizes, place),
        };
    }

    static void Demand(Player player, RankRequestData request)
    {
        Unlocks.Demand(player, EnumSystemId.Rank);
        // Stages are the only kind of board here; a request for another is refused.
        Refusal.Unless(request.mType == RankData.Stages, ErrorCode.BadArgument);
    }

    /// <summary>
    /// A role that has not unlocked the board scores 0, whatever stage it has reached.
    /// </summary>
    static long StageOf(Player person) => Unlocks.IsOpen(person, EnumSystemId.Rank) ? Battle.Record(person).mMaxMapLevel : 0;

    /// <summary>
    /// Compares dates, so yesterday's homage lapses by itself when the day changes.
    /// </summary>
    static bool HasWorshipped(Player player) => player.State<Homage>().Day == player.World.Today;

    /// <summary>
    /// Keeps the order of the table, on which PrizeOf depends.
    /// </summary>
    static List<GMBoardPrizeInfo> Prizes(World world) =>
        [.. world.Tables.All<GMBoardPrizeInfo>().Where(prize => prize.Board == Calendar.WeeklyBoard)];

    /// <summary>
    /// Takes the first row that reaches the rank, so rows must ascend: with 1, 5 and 20, rank 4
    /// gets the row of 5. The test for at least 1 is needed, since a rank of 0 would otherwise
    /// match the first row and show the top prize.
    /// </summary>
    static List<RewardData> PrizeOf(List<GMBoardPrizeInfo> prizes, Place place) =>
        place.Rank >= 1 && prizes.Find(prize => place.Rank <= prize.Rank) is { } prize ? Tool.GetRewards(prize.Reward) : [];

    [Saved("board-homage")]
    sealed class Homage
    {
        public DateOnly Day;
    }
}
