/*
 * Keeps, for each role, the stage it reached in a season under that season's start, and builds the
 * live ranking and the final prizes from these entries. Join writes an entry and FollowStage
 * updates it while the season runs; a missing entry or a stage of 0 means not joined. BoardOf puts
 * the persons of all areas together with one area's residents, and Ranking, FillProfile and Settle
 * read their places from it. Season reports the window, the round's bonus and the role's status,
 * and is pushed again after joining, rescheduling, a new day or a reconnect.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The league. A relive joins a season, which ranks the persons of all areas and the own area's residents by stage.</summary>
static class League
{
    const int NoSeason = 10701;
    const int DaysParam = 2490, BonusesParam = 2491, MailParam = 2515, FramesParam = 3402;
    const int OpeningLine = 1011, ClosingLine = 1012;
    /// <summary>
    /// So many places are shown on either side of a role that ranks below the whole top.
    /// </summary>
    const int Neighbours = 2;

    /// <summary>Another area may settle a season long after this role has joined the next.</summary>
    const int KeptSeasons = 4;

    /// <summary>Enters a role in the present season.</summary>
    public static void Join(Player player)
    {
        // Both refusals come before the first write, so a role that may not join leaves no entry
        // behind.
        Unlocks.Demand(player, EnumSystemId.CrossServerLeague);
        var season = SeasonOf(player) ?? throw new Refusal(NoSeason);
        var stages = player.State<Entries>().StageBySeason;
        stages[season.Start] = Battle.Record(player).mMaxMapLevel;
        // A join adds at most one entry, so dropping the smallest start, the oldest season, is
        // enough: a fifth entry leaves the four latest.
        if (stages.Count > KeptSeasons) stages.Remove(stages.Keys.Min());
        player.PushAfterReply(Command_CrossServerLeagueInfo, Season(player));
    }

    /// <summary>The milliseconds from the start of a season to that of its race.</summary>
    public static long SignUpTime(Player player) =>
        player.Params.GetArrayValue<int>(DaysParam)[0] * TimeSpan.MillisecondsPerDay;

    /// <summary>Moves an area's season to another window with all who have joined it; without one, it is called off.</summary>
    public static void Reschedule(World world, int areaId, Period season, Period? window)
    {
        // The calendar changes first, because Season reads the new window from it for the push
        // below.
        Calendar.Override(world, areaId, Calendar.League, window, (window ?? season).End);
        foreach (var person in world.Persons(areaId))
        {
            var stages = person.State<Entries>().StageBySeason;
            // The old entry goes in either case and returns under the new start only if there is a
            // window. StageOf looks up by start alone, so an entry left under the old one would no
            // longer count.
            if (stages.Remove(season.Start, out var stage) && window is { } moved) stages[moved.Start] = stage;
            person.Push(Command_CrossServerLeagueInfo, Season(person));
        }
    }

    [Command(Command_CrossServerLeagueInfo, ReadOnly = true)]
    static CrossServerLeagueData Season(Player player)
    {
        if (SeasonOf(player) is not { } season) return new() { mStatus = EnumCrossServerLeagueStatus.NoStart };

        var bonuses = player.Params.GetKeyValArrayValue<int, float>(BonusesParam);
        // The rounds take the bonuses in turn: with 3 bonuses, round 7 gets index 1. Without Abs a
        // negative round would give a negative remainder, which is no index.
        var (property, value) = bonuses[Math.Abs(season.Round) % bonuses.Length];
        return new()
        {
            mStatus = StageOf(player, season) > 0 ? EnumCrossServerLeagueStatus.Join : EnumCrossServerLeagueStatus.NoJoin,
            mReadyTimestamp = season.Start,
            mStartTimestamp = season.Start + SignUpTime(player),
            mEndTimestamp = season.End,
            mProKey = property,
            mProValue = value,
        };
    }

    [Command(Command_CrossServerLeagueRank, ReadOnly = true)]
    static NetArray<CrossServerLeagueRankData> Ranking(Player player)
    {
        if (SeasonOf(player) is not { } season) return new([]);

        var board = BoardOf(player.World, player.Role.AreaId, season);
        var rank = board.PlaceOf(player.RoleId)?.Rank ?? 0;
        // A role without a place has rank 0 and gets the whole top, as do those within it. Further
        // down, rank 500 would see the short top and the places 498 to 502.
        var shown = rank <= CrossServerLeagueDao.WholeTop
            ? board.Places.Take(CrossServerLeagueDao.WholeTop)
            : board.Places.Where(place => place.Rank <= CrossServerLeagueDao.ShortTop || Math.Abs(place.Rank - rank) <= Neighbours);
        return new(shown.Select(place => Entry(new(player.World, place.Id), place)));
    }

    [On]
    static void CountRelive(Player player, Relived relive)
    {
        // Joining comes first, so that the relive which enters the season already counts for the
        // task.
        if (relive.EntersLeague) Join(player);
        if (HasJoined(player)) TaskEvents.Report(player, TaskEvent.LeagueRelives);
    }

    [On]
    static void FollowStage(Player player, Progressed progress)
    {
        // Writes only under the present season's start, so entries of earlier seasons keep their
        // last stage for a late settlement. HasJoined has already shown that there is a season,
        // hence the forced value.
        if (progress.EventId == TaskEvent.HighestStage && HasJoined(player))
            player.State<Entries>().StageBySeason[SeasonOf(player)!.Value.Start] = Battle.Record(player).mMaxMapLevel;
    }

    [On]
    static void FillProfile(Player player, ProfileAsked asked)
    {
        if (SeasonOf(player) is not { } season || !(player.IsResident || HasJoined(player))) return;

        // The place that the asker's own ranking shows: each area has its residents in it.
        var board = BoardOf(player.World, asked.Asker.Role.AreaId, season);
        // The level is shown one higher than the index that picks the rows of rewards, so index 0
        // appears as 1.
        asked.Profile.mContest = LevelOf(player.World, board) + 1;
        asked.Profile.mContestRanking = board.PlaceOf(player.RoleId)?.Rank ?? 0;
    }

    [On]
    static void AnnounceSeason(Player player, NewDay _)
    {
        if (player.IsOnline) player.Push(Command_CrossServerLeagueInfo, Season(player));
    }

    [On]
    static void CatchUp(Player player, Reconnected _) => player.Push(Command_CrossServerLeagueInfo, Season(player));

    [On]
    static void Settle(World world, PeriodEnded ended)
    {
        if (ended.ActivityId != Calendar.League) return;

        var board = BoardOf(world, ended.AreaId, ended.Period);
        var brackets = world.Tables.All<GMCrossServerLeagueInfo>().Where(row => row.Level == LevelOf(world, board)).ToList();
        board.Settle(world, ended, (player, place) =>
        {
            // Find takes the first row that reaches the place, so the rows must stand in ascending
            // rank: with 1, 3 and 10, place 2 gets the row of 3. A place beyond the last row gets
            // no mail, but the frame is still looked up.
            if (brackets.Find(row => place.Rank <= row.Rank) is { } prize)
                Mail.Send(player, MailParam, Tool.GetRewards(prize.Reward), place.Rank);
            Avatars.GrantFrameOfRank(player, FramesParam, place.Rank);
        });

        var winner = new Player(world, board.Places[0].Id);
        // The board holds persons of all areas, so its leader may live elsewhere; the closing line
        // is posted only when the area being settled is the leader's own.
        if (winner.Role.AreaId == ended.AreaId) Chat.Post(winner, ChatType.System, ClosingLine);
        Chat.Announce(world, ended.AreaId, OpeningLine);
    }

    static Board BoardOf(World world, int areaId, Period season)
    {
        // The residents' age stops at the season's end, so a settlement that runs late ranks them
        // by the stage they had then.
        var age = Residents.Age(world, areaId, Math.Min(world.Now, season.End));
        var residents = Residents.Of(world, areaId)
            .Select((resident, index) => new Place(resident.RoleId, Residents.Figures(index, age).Stage, IsResident: true));
        // Persons are matched by the season's start, whatever their area. One who has not joined a
        // season with this very start scores 0.
        var persons = world.Players.Where(player => !player.IsResident).Select(person => new Place(person.RoleId, StageOf(person, season)));
        return world.Look(() => new Board(persons.Concat(residents)));
    }

    static CrossServerLeagueRankData Entry(Player player, Place place)
    {
        var entry = Friends.Summary<CrossServerLeagueRankData>(player);
        entry.mIndex = place.Rank;
        entry.mLevel = (int)place.Score;
        entry.mSreverName = Areas.NameOf(player);
        return entry;
    }

    /// <summary>The level of the table of rewards, which goes by the leader's stage.</summary>
    static int LevelOf(World world, Board board) => world.Params.CrossServerLeagueLevelIndex((int)board.Places[0].Score);

    static Period? SeasonOf(Player player) => Calendar.Window(player.World, player.Role.AreaId, Calendar.League);

    static bool HasJoined(Player player) => SeasonOf(player) is { } season && StageOf(player, season) > 0;

    /// <summary>
    /// A missing entry gives 0, which Season and HasJoined both take as not joined.
    /// </summary>
    static int StageOf(Player player, Period season) => player.State<Entries>().StageBySeason.GetValueOrDefault(season.Start);

    [Saved("league-entries")]
    sealed class Entries
    {
        /// <summary>The highest stage reached by the end of each season that was joined, by that season's start.</summary>
        public Dictionary<long, int> StageBySeason = [];
    }
}
