/*
 * Finds strangers for a role, lets it ask them, and carries the answers through to friendship. An
 * application to a person waits in the receiver's Applicants, one to a resident in the asker's
 * AskedResidents, which the next Pulse settles. Apply and Accept pass their roles through
 * ForAllThatMay, which checks for an obstacle before it acts, and Join concludes the friendship.
 * Introduce brings new suggestions once a day, on login, a new highest stage or a Pulse.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

// How friendships begin: recommendations, applications and their answers.
static partial class Friends
{
    /// <summary>
    /// Must differ from every obstacle code, since ForAllThatMay passes over a role for any other
    /// value.
    /// </summary>
    const int NoObstacle = 0;
    const int MostApplicants = 30, RecommendedAtOnce = 8;

    /// <summary>A resident applies only to a role with fewer applications than this, so that persons always find room.</summary>
    const int MostApplicantsForResidents = 5;

    /// <summary>How a person stands to a role: a value of <see cref="HeroInfo.mIsFriend"/>; 0 where they cannot be friends.</summary>
    public static int Standing(Player player, Player other) => WhyNotFriends(player, other) switch
    {
        AlreadyFriends => HeroInfo.Friend,
        Oneself or ErrorCode.NotInThisArea => 0,
        _ => HasApplied(player, other) ? HeroInfo.Applied : HeroInfo.Stranger,
    };

    /// <summary>Has so many residents ask a person for friendship.</summary>
    public static void LetResidentsApply(Player player, int count)
    {
        Unlocks.Demand(player, EnumSystemId.Friend);
        foreach (var resident in Strangers(player).Where(stranger => stranger.IsResident).Take(count)) AddApplication(resident, player);
    }

    [Command(Command_FriendApplyList, ReadOnly = true)]
    static GMFriendData Applications(Player player) =>
        new() { mApplyDatas = CircleOf(player).Applicants.ConvertAll(roleId => Summary<ApplyData>(new(player.World, roleId))) };

    [Command(Command_FriendRecommendList)]
    static GMFriendData Recommend(Player player)
    {
        Unlocks.Demand(player, EnumSystemId.Friend);
        // The ids are kept, so that Recommendations can show the same roles with a new status
        // after an application, without another draw.
        CircleOf(player).Recommended = [.. Strangers(player).Take(RecommendedAtOnce).Select(stranger => stranger.RoleId)];
        return Recommendations(player);
    }

    // The entries are texts as they were typed, or role ids as numbers.
    [Command(Command_FriendAddFriend)]
    static NetArray<int> Apply(Player player, NetArray<object> named)
    {
        Unlocks.Demand(player, EnumSystemId.Friend);
        Refusal.Unless(named.Count <= RecommendedAtOnce, ErrorCode.BadCount);

        var others = named.Items.Select(entry => RoleNames.ByIdOrName(player.World, $"{entry}")).OfType<Player>();
        // Each check runs right before its action, so a role named twice gets one application: the
        // second time it is passed over as AlreadyApplied.
        var asked = ForAllThatMay(others, other => WhyNoApplication(player, other), other => AddApplication(player, other));
        player.Push(Command_FriendRecommendList, Recommendations(player));
        return new(asked.Select(other => int.CreateSaturating(other.RoleId)));
    }

    [Command(Command_FriendAgreeFriend)]
    static void Accept(Player player, NetArray<long> roleIds)
    {
        Unlocks.Demand(player, EnumSystemId.Friend);

        // Two who accept each other at once have both got what they want.
        if (roleIds.Count > 0 && roleIds.Items.All(roleId => Has(player, roleId))) return;

        // Intersect lets through only ids that stand among the applicants, so nobody becomes a
        // friend who has not applied. ToList copies them, because the action below removes from
        // Applicants while the loop runs.
        var applicants = CircleOf(player).Applicants.Intersect(roleIds.Items).ToList().ConvertAll(player.World.Reach);
        // With room for one friend and two applicants, the first is joined; the second then meets
        // OwnListFull and stays among the applicants.
        var accepted = ForAllThatMay(applicants, applicant => WhyNotFriends(player, applicant), applicant =>
        {
            // Ahead of the rest: the page of the player who accepts goes on showing it, with its answer.
            CircleOf(player).Applicants.Remove(applicant.RoleId);
            Join(player, applicant);
        });
        if (accepted.Count < roleIds.Count) player.Push(Command_FriendApplyList, Applications(player));
        accepted.ForEach(Tell);
        Tell(player);
    }

    [Command(Command_FriendRefuseFriend)]
    static void Refuse(Player player, NetArray<long> roleIds)
    {
        CircleOf(player).Applicants.RemoveAll(roleIds.Items.Contains);
        RedDots.Refresh(player);
    }

    [On]
    static void Introduce(Player player, LoggingIn _) => Introduce(player);

    [On]
    static void IntroduceAsItOpens(Player player, Progressed progress)
    {
        if (progress.EventId == TaskEvent.HighestStage) Introduce(player);
    }

    [On]
    static void LetResidentsAnswer(Player player, Pulse _)
    {
        Introduce(player);
        var asked = CircleOf(player).AskedResidents.ConvertAll(roleId => new Player(player.World, roleId));
        if (asked.Count == 0) return;

        CircleOf(player).AskedResidents.Clear();
        // Where is lazy, so each check sees the friendships joined before it: two residents asked
        // and one place left make one new friend. The other is dropped, as the list is already
        // cleared.
        foreach (var resident in asked.Where(resident => WhyNotFriends(player, resident) == NoObstacle)) Join(player, resident);
        Tell(player);
    }

    static void Introduce(Player player)
    {
        var circle = CircleOf(player);
        // While friends are locked the day stays unmarked, so that a player who unlocks them later
        // today is still introduced today.
        if (circle.Introduced == player.World.Today || !IsOpen(player)) return;

        circle.Introduced = player.World.Today;
        var hasRoom = HasRoom(player) && circle.Applicants.Count < MostApplicantsForResidents;
        // This comes before Recommend because Strangers skips applicants: the resident who applies
        // here is then not recommended as well.
        if (hasRoom && Strangers(player).Find(stranger => stranger.IsResident) is { } resident) AddApplication(resident, player);
        player.Push(Command_FriendRecommendList, Recommend(player));
    }

    /// <summary>Does something for each role without an obstacle. If that is none, it refuses with the first one's.</summary>
    static List<Player> ForAllThatMay(IEnumerable<Player> roles, Func<Player, int> obstacleOf, Action<Player> act)
    {
        var (done, firstObstacle) = (new List<Player>(), (int?)null);
        foreach (var role in roles)
        {
            // An obstacle matters only if nothing gets done. If the first role has applied already
            // and the second is free, the second is handled without a refusal; if the second's
            // list is full, the refusal carries AlreadyApplied.
            if (obstacleOf(role) is not NoObstacle and var obstacle) firstObstacle ??= obstacle;
            else
            {
                act(role);
                done.Add(role);
            }
        }

        return done.Count > 0 ? done : throw new Refusal(firstObstacle ?? ErrorCode.NoSuchRole);
    }

    static void AddApplication(Player from, Player to)
    {
        if (to.IsResident)
        {
            // The request waits with the asker, where LetResidentsAnswer finds it.
            CircleOf(from).AskedResidents.Add(to.RoleId);
            return;
        }

        // The oldest application makes room.
        var circle = CircleOf(to);
        // With 30 waiting, the 31st is appended and the first falls out. Callers must rule out a
        // second application from the same role, as nothing here does.
        circle.Applicants = [.. circle.Applicants.Append(from.RoleId).TakeLast(MostApplicants)];
        if (to.IsOnline) to.Push(Command_FriendApplyList, Applications(to));
        RedDots.Refresh(to);
    }

    static GMFriendData Recommendations(Player player) => new()
    {
        mRecommendDatas = CircleOf(player).Recommended.ConvertAll(roleId =>
        {
            var other = new Player(player.World, roleId);
            var entry = Summary<RecommendData>(other);
            entry.mStatus = HasApplied(player, other) ? EnumFriendRecommendStatus.Enter : EnumFriendRecommendStatus.Default;
            return entry;
        }),
    };

    /// <summary>Whom a role might ask: by chance some of the persons who were seen last and can answer, then residents.</summary>
    static List<Player> Strangers(Player player)
    {
        var (world, areaId, circle) = (player.World, player.Role.AreaId, CircleOf(player));
        // Applications sent to persons are missing here, as they lie with the receivers; the
        // HasApplied filter below catches those.
        var known = circle.Friends.Concat(circle.Applicants).Concat(circle.AskedResidents).Append(player.RoleId).ToHashSet();
        var residents = Residents.Of(world, areaId).Where(resident => !known.Contains(resident.RoleId));
        // The filters after the sort run only until 16 persons have passed. Recommend takes the
        // first 8 of the result: of 16 persons chance picks half, while 3 persons leave 5 places
        // to residents.
        var persons = world.Look(() => world.Persons(areaId)
            .Where(person => !known.Contains(person.RoleId))
            .OrderByDescending(Profiles.LastSeen)
            .Where(person => IsOpen(person) && HasRoom(person) && !HasApplied(player, person))
            .Take(2 * RecommendedAtOnce)
            .ToList());
        return [.. persons.OrderBy(_ => world.Random.Next()), .. residents.OrderBy(_ => world.Random.Next())];
    }

    static int WhyNoApplication(Player player, Player other) =>
        WhyNotFriends(player, other) is var obstacle && obstacle == NoObstacle && HasApplied(player, other) ? AlreadyApplied : obstacle;

    /// <summary>
    /// The first match wins, so the order matters: friendship is tested before full lists, and
    /// Standing still shows a friend when either list is full.
    /// </summary>
    static int WhyNotFriends(Player player, Player other)
    {
        if (other.RoleId == player.RoleId) return Oneself;
        if (other.Role.AreaId != player.Role.AreaId) return ErrorCode.NotInThisArea;
        if (Has(player, other.RoleId)) return AlreadyFriends;
        if (!HasRoom(player)) return OwnListFull;
        return HasRoom(other) ? NoObstacle : OtherListFull;
    }

    /// <summary>
    /// Looks where AddApplication writes; the two must change together.
    /// </summary>
    static bool HasApplied(Player from, Player to) =>
        to.IsResident ? CircleOf(from).AskedResidents.Contains(to.RoleId) : CircleOf(to).Applicants.Contains(from.RoleId);

    static bool HasRoom(Player player) => CircleOf(player).Friends.Count < player.Params.MaxFriendCount;
}
