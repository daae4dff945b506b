/*
 * Pays out achievement stars one by one along each chain, and boxes by the number of stars
 * claimed. Progress is not counted here: it comes from the lifetime totals of TaskEvents, while
 * Honours keeps only what was claimed or told. A Progressed report makes Count tell the client
 * once that a chain's current star is reached. ClaimStar then records and pays that star, which
 * moves Current to the next one and raises StarCount, against which ClaimBox checks its boxes.
 * Current and Bar take the first unclaimed entry, so both depend on the order of the tables.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Chains of stars for the figures of a role's whole life, and the boxes that the stars open.</summary>
static class Achievements
{
    const int NotAchieved = 50901;
    const int BoxesOnBar = 4;

    [Snapshot(nameof(AllData.mAchievementData))]
    [Command(Command_GetAchieveData, ReadOnly = true)]
    public static AchievementData Section(Player player) => new()
    {
        mStarNum = StarCount(player),
        mAchItemDatas = [.. Rows(player).GroupBy(star => star.TaskType).Select(chain => Record(player, Current(player, chain)))],
        mAchStarRewardDatas = [.. Bar(player).Select(box => BoxOf(player, box))],
    };

    /// <summary>
    /// The goal is text in the table, and NumType decides whether it is read as a BigNum or a long;
    /// the lifetime total is fetched in the same type.
    /// </summary>
    public static bool IsReached(Player player, GMAchievementInfo star) => IsBig(star)
        ? TaskEvents.BigLifetime(player, star.EventId) >= new BigNum(star.EventNum)
        : TaskEvents.Lifetime(player, star.EventId) >= long.Parse(star.EventNum);

    [Command(Command_AchieveReward)]
    static AchTaskData ClaimStar(Player player, NetIntValue id)
    {
        Unlocks.Demand(player, EnumSystemId.ActiveTaskAchieve);
        var star = player.Tables.Find<GMAchievementInfo>(id.Value) ?? throw new Refusal(TaskBook.NoSuchTask);
        var chain = Rows(player).Where(each => each.TaskType == star.TaskType).ToList();
        // This check has to stand on its own: once a chain is finished, Current keeps returning
        // its last star, which would pass the next check and be paid again.
        Refusal.Unless(!IsClaimed(player, star), ErrorCode.AlreadyClaimed, Answer(NetValue.Refused));
        Refusal.Unless(star == Current(player, chain) && IsReached(player, star), NotAchieved, Answer(NetValue.Refused));

        // Stored before the answer is made, so that Answer counts this star and already shows the
        // next one of the chain.
        player.State<Honours>().Stars[star.TaskType] = star.TaskSort;
        Rewards.Give(player, star.Reward);
        return Answer(AchievementDao.Granted);

        AchTaskData Answer(int result) =>
            new() { mValue = result, mId = star.Id, mStarNum = StarCount(player), mTaskEventData = Record(player, Current(player, chain)) };
    }

    [Command(Command_AchieveStarReward)]
    static AchBoxData ClaimBox(Player player, NetIntValue id)
    {
        var box = player.Tables.Find<GMAchievementStarInfo>(id.Value) ?? throw new Refusal(TaskBook.NoSuchTask);
        var (claimed, bar) = (player.State<Honours>().Boxes, Bar(player));
        Refusal.Unless(!claimed.Contains(box.Id), ErrorCode.AlreadyClaimed, Answer(NetValue.Refused));
        Refusal.Unless(bar.Contains(box) && StarCount(player) >= box.TargetStar, ErrorCode.NotClaimable, Answer(NetValue.Refused));

        claimed.Add(box.Id);
        Rewards.Give(player, box.Reward);
        // The first box differs only when this claim emptied the row and Bar moved on. The answer
        // carries a single box, so the new row reaches the client with the whole section.
        if (Bar(player)[0] != bar[0]) player.PushAfterReply(Command_GetAchieveData, Section(player));
        return Answer(AchievementDao.Granted);

        AchBoxData Answer(int result) =>
            new() { mValue = result, mId = box.Id, mStarNum = StarCount(player), mBoxData = [BoxOf(player, box)] };
    }

    [On]
    static void Count(Player player, Progressed report)
    {
        // Stars are filtered by event before they are grouped, so Current sees a whole chain only
        // if its stars share one event.
        foreach (var chain in Rows(player).Where(star => star.EventId == report.EventId).GroupBy(star => star.TaskType))
        {
            var (star, told) = (Current(player, chain), player.State<Honours>().Told);
            // Told keeps later reports from announcing the same star again; a claim makes the next
            // star current, whose TaskSort differs, so that one can be announced.
            if (told.GetValueOrDefault(chain.Key) == star.TaskSort || !IsReached(player, star)) continue;

            told[chain.Key] = star.TaskSort;
            TaskBook.Tell(player, TaskEventDao.Achievements, Record(player, star));
        }
    }

    static IReadOnlyList<GMAchievementInfo> Rows(Player player) => player.Tables.All<GMAchievementInfo>();

    static bool IsBig(GMAchievementInfo star) => star.NumType != EventPushData.CountType;

    static bool IsClaimed(Player player, GMAchievementInfo star) =>
        player.State<Honours>().Stars.GetValueOrDefault(star.TaskType) >= star.TaskSort;

    /// <summary>
    /// Adds up the highest claimed TaskSort of each chain, which is a count of stars only while
    /// TaskSort runs 1, 2, 3 within a chain: chains claimed up to 3 and 2 give 5.
    /// </summary>
    static int StarCount(Player player) => player.State<Honours>().Stars.Values.Sum();

    /// <summary>The first star of a chain that is not claimed; its last stays for good.</summary>
    static GMAchievementInfo Current(Player player, IEnumerable<GMAchievementInfo> chain) =>
        chain.FirstOrDefault(star => !IsClaimed(player, star)) ?? chain.Last();

    /// <summary>The row of boxes with the first that is not claimed; the last row stays for good.</summary>
    static GMAchievementStarInfo[] Bar(Player player)
    {
        // Cuts the table into rows of four in its own order: with boxes one to three claimed the
        // first row stays, and with the fourth the second row takes over.
        var (rows, claimed) = (player.Tables.All<GMAchievementStarInfo>().Chunk(BoxesOnBar).ToList(), player.State<Honours>().Boxes);
        return rows.Find(row => !row.All(box => claimed.Contains(box.Id))) ?? rows[^1];
    }

    static AchStarRewardData BoxOf(Player player, GMAchievementStarInfo box) => new()
    {
        mId = box.Id,
        mIsReward = player.State<Honours>().Boxes.Contains(box.Id),
        mIsComplete = StarCount(player) >= box.TargetStar,
        mTargetStar = box.TargetStar,
    };

    static ItemTaskEventInfo Record(Player player, GMAchievementInfo star)
    {
        var progress = new EventInfo { mEventId = star.EventId, mNumType = star.NumType, mIsComplete = IsReached(player, star) };
        if (IsBig(star))
        {
            progress.NumBigNum = TaskEvents.BigLifetime(player, star.EventId);
            progress.TargetBigNum = new(star.EventNum);
        }
        else
        {
            progress.mNum = TaskEvents.Lifetime(player, star.EventId);
            progress.mTarget = long.Parse(star.EventNum);
        }

        if (progress.mIsComplete) progress.Fill();

        return new() { mId = star.Id, mEventList = [progress], mIsReward = IsClaimed(player, star), mIsComplete = progress.mIsComplete };
    }

    [Saved("achievements")]
    public sealed class Honours
    {
        /// <summary>The highest star that is claimed, by the chain.</summary>
        public Dictionary<int, int> Stars = [];

        /// <summary>The latest star of which the client was told that it is reached, by the chain.</summary>
        public Dictionary<int, int> Told = [];

        /// <summary>The ids of the boxes that are claimed.</summary>
        public HashSet<int> Boxes = [];
    }
}
