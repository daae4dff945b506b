/*
 * Answers which guild a role is in, and keeps clients informed about it. A role's Belonging holds
 * its guild's id, the guild's Members hold the reverse, and a Register for each area lists its
 * guilds; Of, Find and InArea read these. Changes reach clients through Tell, which pushes the
 * record built by Section to those online. The event handlers add what other features need: chat
 * channels, profiles, delivered contribution and the turn of the day.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The guilds of an area: who is in which, and what their members are told of them.</summary>
static partial class Guilds
{
    /// <summary>
    /// Goods with this id become contribution in TakeContribution.
    /// </summary>
    const int ContributionGoods = 12800;

    /// <summary>The guild of a person or a resident, or null.</summary>
    public static Guild? Of(Player player)
    {
        // The call is made for its effect: a resident gets its guild when the area is settled, so
        // its Belonging may still be empty before that.
        if (player.IsResident) IdsIn(player.World, player.Role.AreaId);
        return player.State<Belonging>().GuildId is > 0 and var id ? Find(player.World, id) : null;
    }

    /// <summary>The id of a role's guild, 0 for none: what <see cref="Board.ByGroup"/> asks for.</summary>
    public static long IdOf(World world, long roleId) => world.Look(() => Of(new(world, roleId))?.Id ?? 0);

    public static Guild? Find(World world, long guildId) => world.Find<Guild>(guildId);

    /// <summary>The guilds of an area, oldest first. Those of the residents are made when first asked for.</summary>
    public static List<Guild> InArea(World world, int areaId) => IdsIn(world, areaId).ConvertAll(id => Find(world, id)!);

    /// <summary>The members of a guild, to read; residents are among them.</summary>
    public static List<Player> MembersOf(World world, Guild guild) => guild.Members.ConvertAll(member => new Player(world, member.RoleId));

    /// <summary>The sender's guild. Without one, or with a position below the one named, the command is refused.</summary>
    public static Guild Demand(Player player, UnionPosition atLeast = UnionPosition.Member) =>
        Of(player) is { } guild && guild.Member(player.RoleId)!.Position <= atLeast ? guild : throw new Refusal(ErrorCode.NoRight);

    /// <summary>Sends every member who is online its record anew.</summary>
    public static void Tell(World world, Guild guild) => MembersOf(world, guild).ForEach(Tell);

    /// <summary>Sends a role that is online its record anew.</summary>
    public static void Tell(Player player)
    {
        if (!player.IsOnline) return;

        // The level is reported before the record goes out. Roles that are offline are passed over
        // here and have theirs reported at login.
        ReportLevel(player);
        player.Push(Command_UnionData, Section(player));
    }

    /// <summary>Credits a member with contribution.</summary>
    public static void Credit(GuildMember member, int contribution) =>
        member.Earned = int.CreateSaturating((long)member.Earned + contribution);

    [Snapshot(nameof(AllData.mUnionData))]
    [Command(Command_UnionData, ReadOnly = true)]
    static UnionData Section(Player player)
    {
        if (Of(player) is { } guild) return Record(player, guild);

        // Without a guild, the record carries the ids that the role has applied to or left today;
        // Union drops duplicates. Free guilds are left out, as an application to one may remain
        // from when it was restricted.
        var applied = AppliedTo(player).Where(other => other.IsRestricted).Select(other => other.Id);
        return new() { mUnionIdList = [.. applied.Union(GuildDeeds.Of(player).Left).Select(id => $"{id}")] };
    }

    [Command(Command_UninoChat)]
    static void Say(Player player, SendChat said) => Chat.Say(player, ChatType.Union, said.mChat?.Replace("<", "").Replace(">", ""));

    [Command(Command_UninoChatList, ReadOnly = true)]
    static ListUnionChatData RecentLines(Player player) => new(Chat.GuildLines(player));

    [On]
    static void NameChannel(Player player, GuildChannelAsked asked)
    {
        // A role without a guild leaves the question unanswered, with its fields as they came.
        if (Of(player) is { } guild)
        {
            asked.GuildId = guild.Id;
            asked.Members = guild.Members.ConvertAll(member => member.RoleId);
        }
    }

    [On]
    static void NameGuild(Player player, ProfileAsked asked)
    {
        if (Of(player) is { } guild)
        {
            asked.Profile.mGuildIconId = guild.Totem;
            asked.Profile.mGuildName = guild.Name;
        }
    }

    // Without a guild it is lost.
    [On]
    static void TakeContribution(Player player, Delivery delivery)
    {
        if (delivery.Goods.Id != ContributionGoods) return;

        // Marked as taken before the guild is looked up, so contribution counts as handled even
        // when there is no guild to credit.
        delivery.IsTaken = true;
        if (Of(player) is not { } guild) return;

        Credit(guild.Member(player.RoleId)!, delivery.Count);
        // Every member's record lists what each has earned, so the whole guild is told and not
        // just the one credited.
        Tell(player.World, guild);
    }

    [On]
    static void TurnDay(World world, AreaNewDay day)
    {
        // Areas that nobody has asked for are passed over; they get their first day's work when
        // they are settled.
        foreach (var guild in ExistingIn(world, day.AreaId))
        {
            // The special boss is worked out before the assignment, so SpecialBossCalledBy still
            // sees the guild with the day that is ending. The residents' work must follow, to
            // count for the new one.
            guild.Today = new() { SpecialBossId = GuildBoss.SpecialBossCalledBy(world, guild) };
            DoResidentsWork(world, guild);
        }
    }

    [On]
    static void TurnDay(Player player, NewDay _)
    {
        // Removing the deeds clears donations, task progress, claims and the guilds left today in
        // one go. Contribution stays, as it lies with the guild's member. The record is sent
        // afterwards, so that it shows the fresh day.
        player.World.Remove<GuildDeeds>(player.RoleId);
        if (Unlocks.IsOpen(player, EnumSystemId.Union)) Tell(player);
    }

    /// <summary>
    /// The guild may have risen while the role was offline, when Tell passes it over.
    /// </summary>
    [On]
    static void NoteLevel(Player player, LoggingIn _) => ReportLevel(player);

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (!Unlocks.IsOpen(player, EnumSystemId.Union)) return;

        Tell(player);
        player.Push(Command_UnionApplicationData, Applications(player));
    }

    static void ReportLevel(Player player)
    {
        // Reports a level higher than any reported before. After 5, moving to a guild of level 3
        // reports nothing, while level 6 does; this also keeps the frequent calls from Tell from
        // repeating a report.
        if (Of(player) is { } guild && guild.Level > TaskEvents.Lifetime(player, TaskEvent.AltarLevel))
            TaskEvents.Report(player, TaskEvent.AltarLevel, guild.Level);
    }

    static UnionData Record(Player player, Guild guild)
    {
        var (own, deeds) = (guild.Member(player.RoleId)!, GuildDeeds.Of(player));
        // A smaller position value is a higher rank, as in Demand, so the president comes first;
        // within a rank, those who have earned more lead. The query runs when ToList asks for it,
        // inside Look.
        var byRank = guild.Members.OrderBy(member => member.Position).ThenByDescending(member => member.Earned);
        // Spending raises Spent and leaves Earned alone: after earning 500 and spending 120, a
        // member has 380 to spend but still shows 500 in the list. Totems count from 1, hence the
        // index less one. Asking for the shop's offers draws new ones if the hour has turned.
        return new()
        {
            mUnionId = guild.Id,
            mUnionName = guild.Name,
            mUnionDeclaration = guild.Declaration,
            mAnnouncement = guild.Announcement,
            mTotem = guild.Totem,
            mTotemEntiyId = player.Params.AltarEntiyIds.ElementAtOrDefault(guild.Totem - 1),
            mStatus = guild.JoinMode,
            mUnionAltarLevel = guild.Level,
            mAltarExc = guild.Experience,
            mUnionManNum = guild.Members.Count,
            mUnionMemberList = player.World.Look(() => byRank.Select(member => Entry(player.World, member)).ToList()),
            mUnionPos = own.Position,
            mUnionContribution = own.Earned - own.Spent,
            mUnionIdList = [],
            mGoldDonateNum = deeds.Donations.GetValueOrDefault(DonationKind.Gold),
            mGodStoneDonateNum = deeds.Donations.GetValueOrDefault(DonationKind.GodStone),
            mDiamondDonateNum = deeds.Donations.GetValueOrDefault(DonationKind.Diamond),
            mShopPropList = GuildShop.Offers(player),
            mActivity = deeds.Activity,
            mActivityMain = guild.Today.Activity,
            mBossId = UnionRules.OrdinaryBoss,
            mBossHurt = GuildBoss.TotalFor(player, guild),
            mBossNum = GuildBoss.ChallengesLeft(player, UnionRules.OrdinaryBossType),
            mSpecialBossId = guild.Today.SpecialBossId,
            mSpecialBossNum = GuildBoss.ChallengesLeft(player, UnionRules.SpecialBossType),
        };
    }

    /// <summary>
    /// Runs for each member in each record, so telling a guild with 20 members online builds 400
    /// entries.
    /// </summary>
    static UnionMembersData Entry(World world, GuildMember member)
    {
        var player = new Player(world, member.RoleId);
        var record = Profiles.Record(player);
        return new()
        {
            mMemberId = member.RoleId,
            mUnionMembersName = record.mRoleName,
            mUnionMenbersLevel = record.mRoleLevel,
            mMemberIconId = record.mIconID,
            mFrame = record.mFrame,
            mMedal = record.mMedal,
            mMemberPos = member.Position,
            mMemberContribution = member.Earned,
            mOutlineTime = OfflineSince(player),
        };
    }

    /// <summary>
    /// Residents pass for online at all times; others get the time they were last seen, in the
    /// world's time zone.
    /// </summary>
    static string OfflineSince(Player player) => player.IsOnline || player.IsResident
        ? UnionMembersData.Online
        : $"{DateTimeOffset.FromUnixTimeMilliseconds(Profiles.LastSeen(player)).ToOffset(World.Zone):yyyy-MM-dd HH:mm:ss}";

    /// <summary>
    /// Returns the register's own list, which founding and dissolving change in place. InArea makes
    /// a new list from it, so callers may loop over that while guilds come and go.
    /// </summary>
    static List<long> IdsIn(World world, int areaId) => (world.Find<Register>(areaId) ?? SettleResidents(world, areaId)).GuildIds;

    /// <summary>The guilds of an area, without making any.</summary>
    static List<Guild> ExistingIn(World world, int areaId) => world.Find<Register>(areaId) is null ? [] : InArea(world, areaId);

    /// <summary>The guilds that hold a role's application, to read.</summary>
    static List<Guild> AppliedTo(Player player) =>
        player.World.Look(() => ExistingIn(player.World, player.Role.AreaId).FindAll(guild => guild.Applicants.Contains(player.RoleId)));

    /// <summary>
    /// Stored under the area's id. New guilds are appended, which gives InArea its order by age.
    /// </summary>
    [Saved("guild-register")]
    sealed record Register(List<long> GuildIds);

    /// <summary>
    /// The role's side of its membership. Belong writes it together with the copy in the player
    /// record.
    /// </summary>
    [Saved("guild-belonging")]
    sealed class Belonging
    {
        /// <summary>0 for none.</summary>
        public long GuildId;
    }
}
