/*
 * Keeps a role's badges and frames on two shelves of the same kind, each with its items and the
 * ids worn and locked. Grants and commands reach them through Owned, which first drops loans that
 * have run out, so they work on valid items. Whatever may change the worn ids ends in ShowWorn,
 * which copies them to the profile record and pushes it if they differ. Loans are also ended at
 * login and on an area's new day.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The badges and head frames of a role: one of each may be worn, and one of each locked.</summary>
static class Avatars
{
    const int PlainFrame = 1;
    const string ForGood = "-1";
    const long LoanMilliseconds = 7 * TimeSpan.MillisecondsPerDay;

    /// <summary>Gives a badge; one that lasts seven days starts them anew.</summary>
    public static void GrantBadge(Player player, int id) =>
        Owned(player).Badges.Grant(id, player.Tables.Row<GMBadgeInfo>(id).Time, player.Now);

    /// <summary>Gives a frame; one that lasts seven days starts them anew.</summary>
    public static void GrantFrame(Player player, int id) =>
        Owned(player).Frames.Grant(id, player.Tables.Row<GMFrameInfo>(id).Time, player.Now);

    /// <summary>Gives the frame of a place, if it has one. The row of the parameters lists "last rank|frame", the best first.</summary>
    public static void GrantFrameOfRank(Player player, int framesParam, int rank)
    {
        // The first step whose last rank is not below the given one wins, so the order of the row
        // matters. With "1|5" and "10|6", rank 4 gets frame 6, while rank 11 matches no step and
        // gets nothing.
        var steps = player.Params.GetKeyValArrayValue<int, int>(framesParam);
        if (Array.Find(steps, step => rank <= step.Key).Value is > 0 and var frame) GrantFrame(player, frame);
    }

    [On]
    static void Welcome(Player player, RoleCreated _) => GrantFrame(player, PlainFrame);

    [On]
    static void EndLoans(Player player, LoggingIn _) => DropExpired(player);

    // Who stays away is still seen by others.
    [On]
    static void EndLoans(World world, AreaNewDay day) =>
        world.Look(() => world.Persons(day.AreaId).Where(HasExpired).ToList()).ForEach(DropExpired);

    // The client shows a choice ahead of its answer, and either may have died with the link.
    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        // The order matters: building the list drops expired loans and corrects the worn ids in
        // the record, which is then pushed up to date.
        player.Push(Command_AvatarInfo, All(player));
        player.Push(Command_UserData, Profiles.Record(player));
    }

    /// <summary>
    /// The times sent are those of the grant, not of the end. Expired items are gone before the
    /// list is built.
    /// </summary>
    [Command(Command_AvatarInfo, ReadOnly = true)]
    static AvatarData All(Player player)
    {
        var owned = Owned(player);
        var badges = owned.Badges.Items.ConvertAll(badge => new AllBadgeData
        {
            mBadgeId = badge.Id,
            mBadgeStatus = Flag(badge.Id == owned.Badges.Worn),
            mBadgeTime = badge.GrantedAt,
            mBadgeLock = Flag(badge.Id == owned.Badges.Locked),
            mBadgeLevel = player.Tables.Row<GMBadgeInfo>(badge.Id).Level,
        });
        var frames = owned.Frames.Items.ConvertAll(frame => new AllFrameData
        {
            mFrameId = frame.Id,
            mFrameStatus = Flag(frame.Id == owned.Frames.Worn),
            mFrameTime = frame.GrantedAt,
            mFrameLock = Flag(frame.Id == owned.Frames.Locked),
            mFrameLevel = player.Tables.Row<GMFrameInfo>(frame.Id).Level,
        });
        return new() { AllAvatarData = new() { mBadgeList = badges, mFrameList = frames } };

        static int Flag(bool isSet) => isSet ? 1 : 0;
    }

    [Command(Command_ChangeAvatarBadgeInfo)]
    static void WearBadge(Player player, mListAllId ids) => Wear(player, Owned(player).Badges, ids.mBadgeId);

    [Command(Command_ChangeAvatarFrameInfo)]
    static void WearFrame(Player player, mListAllId ids) => Wear(player, Owned(player).Frames, ids.mFrameId);

    [Command(Command_ChangeAvatarLockBadgeInfo)]
    static void LockBadge(Player player, mListAllId ids) => Owned(player).Badges.ToggleLocked(ids.mBadgeId);

    [Command(Command_ChangeAvatarLockFrameInfo)]
    static void LockFrame(Player player, mListAllId ids) => Owned(player).Frames.ToggleLocked(ids.mFrameId);

    /// <summary>
    /// Locking has no such step, since the profile record takes over the worn ids but not the
    /// locked ones. An id that is not owned is refused before anything is shown.
    /// </summary>
    static void Wear(Player player, Shelf shelf, int id)
    {
        shelf.ToggleWorn(id);
        ShowWorn(player);
    }

    /// <summary>
    /// Use this rather than the bare state wherever items are read or changed on a role's behalf.
    /// DropExpired must take the bare state, or the two would call each other without end.
    /// </summary>
    static Wardrobe Owned(Player player)
    {
        DropExpired(player);
        return player.State<Wardrobe>();
    }

    /// <summary>
    /// Only looks and changes nothing, so the daily sweep can pick out the roles concerned first
    /// and drop their items afterwards.
    /// </summary>
    static bool HasExpired(Player player)
    {
        var owned = player.State<Wardrobe>();
        return owned.Badges.Items.Concat(owned.Frames.Items).Any(item => item.IsOver(player.Now));
    }

    static void DropExpired(Player player)
    {
        var owned = player.State<Wardrobe>();
        owned.Badges.DropExpired(player.Now);
        owned.Frames.DropExpired(player.Now);
        ShowWorn(player);
    }

    static void ShowWorn(Player player)
    {
        var (owned, record) = (player.State<Wardrobe>(), Profiles.Record(player));
        // Each call of Owned comes through here, so without this comparison even a mere listing
        // would push the record.
        if ((record.mMedal, record.mFrame) == (owned.Badges.Worn, owned.Frames.Worn)) return;

        record.mMedal = owned.Badges.Worn;
        record.mFrame = owned.Frames.Worn;
        player.PushAfterReply(Command_UserData, record);
    }

    sealed record Item(int Id, long GrantedAt, bool IsLoan)
    {
        /// <summary>
        /// A loan is over at exactly 604,800,000 milliseconds after its grant, not one later. Items
        /// given for good never expire, whatever their age.
        /// </summary>
        public bool IsOver(long now) => IsLoan && now - GrantedAt >= LoanMilliseconds;
    }

    [Saved("avatars")]
    sealed class Wardrobe
    {
        public Shelf Badges = new();
        public Shelf Frames = new();
    }

    /// <summary>The items of one kind, with the ids of the worn and the locked one; 0 for none.</summary>
    sealed class Shelf
    {
        public List<Item> Items = [];
        public int Worn;
        public int Locked;

        /// <summary>
        /// Replacing an item of the same id keeps ids unique and restarts its time. Worn and Locked
        /// stay as they are, so a badge that is renewed while worn remains on. Any term other than
        /// "-1" makes a loan.
        /// </summary>
        public void Grant(int id, string term, long now) =>
            Items = [.. Items.Where(item => item.Id != id).Append(new(id, now, IsLoan: term != ForGood)).OrderBy(item => item.Id)];

        public void ToggleWorn(int id) => Worn = Toggled(Worn, id);

        public void ToggleLocked(int id) => Locked = Toggled(Locked, id);

        /// <summary>
        /// The items must go first, because the two checks below look for the ids among those that
        /// remain.
        /// </summary>
        public void DropExpired(long now)
        {
            Items.RemoveAll(item => item.IsOver(now));
            if (!Has(Worn)) Worn = 0;
            if (!Has(Locked)) Locked = 0;
        }

        /// <summary>
        /// Choosing the current id again clears it: with 3 worn, asking for 3 gives 0, and asking
        /// for 5 gives 5 without taking 3 off first.
        /// </summary>
        int Toggled(int current, int id)
        {
            Refusal.Unless(Has(id), ErrorCode.NoSuchRow);
            return current == id ? 0 : id;
        }

        bool Has(int id) => Items.Exists(item => item.Id == id);
    }
}
