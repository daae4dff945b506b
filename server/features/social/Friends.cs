/*
 * Keeps each person's friends and the stamina gifts among them in a saved Circle, and sends the
 * client what has changed. A friendship between two persons is written in both circles, one with a
 * resident only in the person's; Join and Delete both loop over PersonsOf to hold to this. Give
 * puts the giver's id among the friend's Gifts, and Take removes one there for a reward, within an
 * allowance that TurnDay renews. Join sends no friend list itself, so its callers follow it with
 * Tell.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Friendships within an area, and the stamina that friends give. A resident keeps no list, and is never full.</summary>
static partial class Friends
{
    const int AlreadyFriends = 20101, OwnListFull = 20102, OtherListFull = 20103, Oneself = 20104, AlreadyApplied = 20105;
    const int NotFriends = 20106, TakenEnough = 20107;
    const int GiftParam = 2403;

    /// <summary>The friends of a person, to read; residents are among them.</summary>
    public static List<Player> Of(Player player) => CircleOf(player).Friends.ConvertAll(roleId => new Player(player.World, roleId));

    /// <summary>Whether a role is a friend of this person.</summary>
    public static bool Has(Player player, long roleId) => CircleOf(player).Friends.Contains(roleId);

    /// <summary>A friend who is about to be changed; anybody else refuses the command.</summary>
    public static Player Demand(Player player, long roleId) =>
        Has(player, roleId) ? player.World.Reach(roleId) : throw new Refusal(NotFriends);

    /// <summary>Makes two roles friends, without asking either or counting their friends.</summary>
    public static void Join(Player one, Player other)
    {
        // Each turn writes one side. Friends is a list, so joining two who are friends already
        // would enter the id twice; callers must check first, as WhyNotFriends does.
        foreach (var (person, friend) in PersonsOf(one, other))
        {
            var circle = CircleOf(person);
            circle.Friends.Add(friend.RoleId);
            if (circle.Applicants.Remove(friend.RoleId)) person.Push(Command_FriendApplyList, Applications(person));
            circle.AskedResidents.Remove(friend.RoleId);
            // A resident sends no command to give, so its gift is laid down here at once, and
            // again by TurnDay.
            if (friend.IsResident) circle.Gifts.Add(friend.RoleId);
            if (circle.Recommended.Remove(friend.RoleId)) person.Push(Command_FriendRecommendList, Recommendations(person));
            TaskEvents.Report(person, TaskEvent.FriendsMade);
        }
    }

    /// <summary>What a list shows of any role.</summary>
    public static T Summary<T>(Player player) where T : FriendBasisData, new() => player.World.Look(() =>
    {
        var record = Profiles.Record(player);
        return new T
        {
            mRoleId = player.RoleId,
            mName = record.mRoleName,
            mHeadId = record.mIconID,
            mMedal = record.mMedal,
            mFrame = record.mFrame,
            mMaxLevel = Battle.Record(player).mMaxMapLevel,
        };
    });

    [Snapshot(nameof(AllData.mFriendData))]
    static GMFriendData Section(Player player)
    {
        var section = List(player);
        section.mApplyDatas = Applications(player).mApplyDatas;
        section.mRecommendDatas = Recommendations(player).mRecommendDatas;
        return section;
    }

    [Command(Command_FriendList, ReadOnly = true)]
    static GMFriendData List(Player player) =>
        new() { mFriendDatas = Of(player).ConvertAll(friend => Entry(player, friend)), mGetPowerCount = CircleOf(player).TakenToday };

    [Command(Command_FriendDelFriend)]
    static void Delete(Player player, NetArray<long> roleIds)
    {
        // Of builds a new list, so the loop may remove from Friends. Ids that belong to no friend
        // match nothing.
        foreach (var friend in Of(player).Where(friend => roleIds.Items.Contains(friend.RoleId)))
        {
            PrivateChat.End(player, friend);
            foreach (var (person, former) in PersonsOf(player, friend))
            {
                CircleOf(person).Friends.Remove(former.RoleId);
                // A waiting gift goes with the friendship, on both sides. GivenToday stays, so
                // befriending the same person again today allows no second gift to them.
                CircleOf(person).Gifts.Remove(former.RoleId);
            }

            Tell(friend);
        }

        Tell(player);
    }

    [Command(Command_FriendGetPower)]
    static NetIntValue Take(Player player, NetArray<long> roleIds)
    {
        var circle = CircleOf(player);
        Refusal.Unless(TakesLeft(player) > 0, TakenEnough);
        // Takes exactly one id. Remove tests for the gift and uses it up in one step, so a second
        // request for it is refused; the allowance is checked before that, while the gift still
        // waits.
        Refusal.Unless(roleIds.Items is [var roleId] && circle.Gifts.Remove(roleId), ErrorCode.NotClaimable);

        circle.TakenToday++;
        Rewards.Give(player, player.Params.GetStringValue(GiftParam));
        RedDots.Refresh(player);
        return new(circle.TakenToday);
    }

    [Command(Command_FriendGivePower)]
    static NetIntValue Give(Player player, NetArray<long> roleIds)
    {
        var given = CircleOf(player).GivenToday;
        var friends = Of(player).FindAll(friend => roleIds.Items.Contains(friend.RoleId));
        Refusal.Unless(friends.Count > 0, NotFriends);
        // Add returns false for a friend who was given to earlier today, so this marks the new
        // ones and drops the rest. If A had a gift today and B had none, naming both leaves B, and
        // the answer is 1.
        friends.RemoveAll(friend => !given.Add(friend.RoleId));
        Refusal.Unless(friends.Count > 0, ErrorCode.DailyLimit);

        // Residents are marked as given to, but nothing is stored for them. A gift that still
        // waits from an earlier day is not doubled, as Gifts is a set.
        foreach (var friend in friends.Where(friend => !friend.IsResident))
        {
            CircleOf(player.World.Reach(friend.RoleId)).Gifts.Add(player.RoleId);
            Tell(friend);
        }

        TaskEvents.Report(player, TaskEvent.StaminaGiven);
        return new(friends.Count);
    }

    [On]
    static void TurnDay(Player player, NewDay _)
    {
        var circle = CircleOf(player);
        circle.TakenToday = 0;
        circle.GivenToday = [];
        // Gifts is not emptied with the day, so what was not taken waits on, and a resident's old
        // gift and new one count as one.
        circle.Gifts.UnionWith(Of(player).Where(friend => friend.IsResident).Select(friend => friend.RoleId));
        if (player.IsOnline && IsOpen(player)) player.Push(Command_FriendList, List(player));
    }

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (!IsOpen(player)) return;

        player.Push(Command_FriendList, List(player));
        player.Push(Command_FriendApplyList, Applications(player));
        player.Push(Command_FriendRecommendList, Recommendations(player));
    }

    [On]
    static void Count(Player player, CountingDots dots)
    {
        var circle = CircleOf(player);
        // Only gifts that can still be taken count: 5 waiting with 2 takes left add 2.
        dots.Add(EnumSystemId.FriendList, Math.Min(circle.Gifts.Count, TakesLeft(player)), sum: EnumSystemId.Friend);
        dots.Add(EnumSystemId.FriendApply, circle.Applicants.Count, sum: EnumSystemId.Friend);
    }

    static FriendData Entry(Player player, Player friend)
    {
        var (entry, circle) = (Summary<FriendData>(friend), CircleOf(player));
        entry.mGetPower = circle.Gifts.Contains(friend.RoleId);
        entry.mGivePower = !circle.GivenToday.Contains(friend.RoleId);
        entry.mOutlineTime = friend.IsOnline || friend.IsResident ? 0 : Profiles.LastSeen(friend);
        return entry;
    }

    /// <summary>Sends a role that is online its friends and their red dots anew.</summary>
    static void Tell(Player player)
    {
        if (!player.IsOnline) return;

        player.Push(Command_FriendList, List(player));
        RedDots.Refresh(player);
    }

    /// <summary>
    /// Two persons make two pairs, a person and a resident one, two residents none.
    /// </summary>
    static IEnumerable<(Player Person, Player Other)> PersonsOf(Player one, Player other) =>
        new[] { (one, other), (other, one) }.Where(pair => !pair.Item1.IsResident);

    static bool IsOpen(Player player) => Unlocks.IsOpen(player, EnumSystemId.Friend);

    /// <summary>
    /// Held at 0, so the count of red dots cannot turn negative if the allowance is below what was
    /// taken.
    /// </summary>
    static int TakesLeft(Player player) => Math.Max(player.Params.FriendGetPowerCount - CircleOf(player).TakenToday, 0);

    /// <summary>
    /// Callers change the returned object in place, with no call to write it back.
    /// </summary>
    static Circle CircleOf(Player player) => player.State<Circle>();

    /// <summary>All by role id.</summary>
    [Saved("friends")]
    sealed class Circle
    {
        public List<long> Friends = [];

        /// <summary>Oldest first.</summary>
        public List<long> Applicants = [];

        /// <summary>They accept at the next heartbeat.</summary>
        public List<long> AskedResidents = [];

        /// <summary>
        /// The last draw, which Recommend replaces; Join strikes out whoever becomes a friend.
        /// </summary>
        public List<long> Recommended = [];

        /// <summary>The friends whose gift waits; one of each at most.</summary>
        public HashSet<long> Gifts = [];

        public HashSet<long> GivenToday = [];
        public int TakenToday;

        /// <summary>The day on which it last got new recommendations and a resident's application.</summary>
        public DateOnly Introduced;
    }
}
