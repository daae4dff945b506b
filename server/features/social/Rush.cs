/*
 * Runs a window whose round decides which of the events in Measures is on, and beside it the
 * merge's race, which borrows the measure and prizes of the stage event. Count adds up scores only
 * for events that begin at zero; ScoreOf reads the others from the role's record or lifetime
 * figures. Record builds what a client sees of one event, for Pull and for AnnounceTurn. Settle
 * ranks the ended period once more through the same ScoreOf and mails the prizes.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The ranking events: seven in turn, and the race for stages among the merge's activities. They count what features report
/// as task events, so a feature has nothing to do for them.
/// </summary>
static class Rush
{
    const int Activity = (int)EnumSystemId.RushRankingForm, MergeRace = 80104;
    /// <summary>
    /// Stages is the id of the event whose measure and prize rows the merge's race also uses.
    /// </summary>
    const int Stages = 1, FirstPull = 1;
    const int TurnsParam = 2492, RefreshParam = 2494, TextsFromParam = 2500, MailParam = 2516, FramesParam = 3403;

    /// <summary>By the id of the event.</summary>
    static readonly Dictionary<int, Measure> Measures = new()
    {
        [Stages] = new(TaskEvent.HighestStage, (resident, _) => resident.Stage),
        [2] = new(TaskEvent.PetLevels, (resident, _) => resident.PetLevels),
        [3] = new(TaskEvent.StrengthenLevels, (resident, _) => resident.StrengthenLevels),
        [4] = new(TaskEvent.FieldBossesBeaten, (resident, share) => resident.RushKills(share), BeginsAtZero: true),
        [5] = new(TaskEvent.GemLevels, (resident, _) => resident.GemLevels),
        [6] = new(TaskEvent.TowerFloor, (resident, _) => resident.TowerFloor),
        [7] = new(TaskEvent.DiamondsSpent, (resident, share) => resident.RushDiamonds(share), BeginsAtZero: true),
    };

    // The event that was asked for comes first. The others come too, so that a client that has missed a turn catches up.
    [Command(Command_RushRankingData, ReadOnly = true)]
    static RushRankingData Pull(Player player, PushRushRankingItemData request)
    {
        var isFirst = request.mNumber == FirstPull;
        // The first pull brings all events and their prizes. Later ones bring the merge's race
        // alone or the others without it. In the sort below false comes before true, so the id
        // asked for leads.
        IEnumerable<int> ids = isFirst ? [.. Measures.Keys, MergeRace] : request.mId == MergeRace ? [MergeRace] : Measures.Keys;
        return new()
        {
            mRushRankingItemDatas = [.. ids.OrderBy(id => id != request.mId).Select(id => Record(player, id))],
            mRushRankingRewardInfos = isFirst ? [.. ids.SelectMany(id => Prizes(player.World, id))] : [],
        };
    }

    [On]
    static void Count(Player player, Progressed progress)
    {
        // Leaves early for figures that need no adding up, before the calendar is asked.
        if (!Measures.Values.Any(measure => measure.BeginsAtZero && measure.TaskEvent == progress.EventId)) return;

        // Progress counts only while its own event is on, so diamonds spent during another turn
        // add nothing.
        if (Calendar.Window(player, Activity) is { } window && Measures[EventOf(player.World, window)].TaskEvent == progress.EventId)
            Scores.Add(player, Activity, window, progress.Amount);
    }

    // The new event first: a form that is open closes when none is.
    [On]
    static void AnnounceTurn(Player player, NewDay day)
    {
        // Announces only when the role's previous day lies before the window's first: for a start
        // on the 8th, a previous day of the 7th passes and the 8th does not.
        if (!player.IsOnline || Calendar.Window(player, Activity) is not { } window || day.Previous >= World.DateOf(window.Start)) return;

        foreach (var id in Measures.Keys.OrderBy(id => id != EventOf(player.World, window)))
            player.Push(Command_RushRankingAdd, Record(player, id));
    }

    [On]
    static void Settle(World world, PeriodEnded ended)
    {
        if (ended.ActivityId is not (Activity or MergeRace)) return;

        // The event comes from the period that ended, not from the present window, which may
        // already belong to the next turn.
        var id = ended.ActivityId == MergeRace ? MergeRace : EventOf(world, ended.Period);
        // The event is over, so residents are ranked with the full share of 1.
        var board = Board.Of(world, ended, person => ScoreOf(person, id, ended.Period), resident => MeasureOf(id).OfResident(resident, 1));
        board.Settle(world, ended, (player, place) =>
        {
            // The first prize that covers the rank is taken; without one there is no mail, but the
            // frame is still looked up.
            if (Prizes(world, id).FirstOrDefault(prize => prize.Covers(place.Rank)) is { } prize)
                Mail.Send(player, MailParam, Tool.GetRewards(prize.mReward), place.Rank, TextsOf(world, id).Title);
            Avatars.GrantFrameOfRank(player, FramesParam, place.Rank);
        });
    }

    // The merge's race is never called open, or it would get a tab among the seven.
    static RushRankingItemData Record(Player player, int id)
    {
        var (world, texts) = (player.World, TextsOf(player.World, id));
        var record = new RushRankingItemData { mId = id, mPos = id, mTitle = texts.Title, mContent1 = texts.About };
        // Stands in until the board is known, and stays when the role has no place on it or the
        // event is not on.
        record.mMyRankingData = Entry(world, new(player.RoleId, 0));
        if (WindowOf(player, id) is not { } window) return record;

        record.mIsOpen = id != MergeRace;
        record.mEndTimestamp = window.End;
        // The next count never lies beyond the event's end, so a client asks again when it closes.
        record.mRefreshTimestamp = Math.Min(StageBoard.NextRefresh(world, RefreshParam), window.End);
        // A role that may not take part still learns that the event is on and when it ends, but
        // gets no standings.
        if (!MayTakePart(player, id)) return record;

        var (share, ofResident) = (window.ShareAt(world.Now), MeasureOf(id).OfResident);
        var board = Board.Of(world, player.Role.AreaId, person => ScoreOf(person, id, window), resident => ofResident(resident, share));
        record.mRankingDatas = [.. board.Top.Select(place => Entry(world, place))];
        if (board.PlaceOf(player.RoleId) is { } own) record.mMyRankingData = Entry(world, own);
        return record;
    }

    static RankingData Entry(World world, Place place)
    {
        var who = Friends.Summary<FriendBasisData>(new(world, place.Id));
        // A score above the range of int is shown as 2147483647 instead of wrapping round to a
        // negative number.
        return new()
        {
            mRoleId = who.mRoleId, mName = who.mName, mIconName = who.mHeadId, mMedal = who.mMedal, mFrame = who.mFrame,
            mSequence = place.Rank, mNum = int.CreateSaturating(place.Score),
        };
    }

    static Period? WindowOf(Player player, int id)
    {
        if (id == MergeRace) return Calendar.Window(player, MergeRace);
        // The seven share one window, so an event has it only in the round whose turn it is; for
        // the other six this gives null.
        return Calendar.Window(player, Activity) is { } window && EventOf(player.World, window) == id ? window : null;
    }

    static long ScoreOf(Player person, int id, Period window)
    {
        // Whoever may not take part scores 0, whatever their record holds.
        if (!MayTakePart(person, id)) return 0;

        // The order matters: events that begin at zero use the sum for this window, and only then
        // is the stage told apart from the lifetime figures. The merge's race has the measure of
        // stages, so it ends in the second arm.
        return MeasureOf(id) switch
        {
            { BeginsAtZero: true } => Scores.Of(person, Activity, window),
            { TaskEvent: TaskEvent.HighestStage } => Battle.Record(person).mMaxMapLevel,
            var measure => TaskEvents.Lifetime(person, measure.TaskEvent),
        };
    }

    /// <summary>
    /// The merge's race asks for the stage in its own schedule row, the seven for the unlocked
    /// feature.
    /// </summary>
    static bool MayTakePart(Player person, int id) => id == MergeRace
        ? Battle.Record(person).mMaxMapLevel >= person.Tables.Row<GMActivityScheduleInfo>(MergeRace).Stage
        : Unlocks.IsOpen(person, EnumSystemId.RushRankingForm);

    static int EventOf(World world, Period window)
    {
        var turns = world.Params.GetArrayValue<int>(TurnsParam);
        // Rounds repeat the list of turns: with 7 turns, round 9 takes index 2. Each id in the
        // list must be a key of Measures, which is indexed with it directly.
        return turns[window.Round % turns.Length];
    }

    static Measure MeasureOf(int id) => Measures[id == MergeRace ? Stages : id];

    static (string Title, string About) TextsOf(World world, int id)
    {
        if (id == MergeRace) return (world.Tables.Row<GMActivityDataInfo>(id).Name, "");

        // Each event has its own parameter row, counted from the first: event 3 reads row 2503,
        // with the title first and the description second.
        var texts = world.Params.GetArrayValue<string>(TextsFromParam + id);
        return (texts[0], texts[1]);
    }

    /// <summary>
    /// The merge's race takes the rows of event 1, but they go out under its own id, 80104.
    /// </summary>
    static IEnumerable<RushRankingRewardInfo> Prizes(World world, int id) =>
        from row in world.Tables.All<GMRushRankingRewardInfo>()
        where row.Type == (id == MergeRace ? Stages : id)
        select new RushRankingRewardInfo { mType = id, mRankings = string.Join('|', row.Rankings), mReward = row.Reward };

    /// <summary>What an event ranks.</summary>
    /// <param name="OfResident">The figure of a resident when so much of the event has passed, from 0 to 1.</param>
    /// <param name="BeginsAtZero">Whether only what is done during the event counts, and not the highest figure ever.</param>
    sealed record Measure(int TaskEvent, Func<ResidentFigures, double, long> OfResident, bool BeginsAtZero = false);
}
