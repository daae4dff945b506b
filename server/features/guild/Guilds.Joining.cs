/*
 * Moves roles into guilds and out of them, and creates and dissolves the guilds themselves.
 * Founding, joining a free guild and being accepted all end in Admit, which seats the role;
 * leaving and expulsion both go through Dismiss, which may go on to Dissolve. Membership is
 * written in two places, the guild's Members and the role's Belonging, and these must change
 * together. Admit and Seat check neither room nor an earlier guild, so their callers have to.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

// How roles come into guilds and out of them.
static partial class Guilds
{
    const int AlreadyInGuild = 20701, NoSuchGuild = 20702, GuildFull = 20703, AlreadyApplied = 20705, LeftToday = 20706;
    const int PresidentMustStay = 20708;
    const int JoinedLine = 1013, LeftLine = 1014;
    /// <summary>
    /// The name length counts UTF-16 units, as string.Length does, and binds founders' names and
    /// drawn ones alike.
    /// </summary>
    const int LongestName = 8, PageSize = 100, MostApplicants = 30, NameTries = 20;

    /// <summary>Makes a role that has no guild a member, without asking anybody or counting the members.</summary>
    public static void Admit(Player player, Guild guild, UnionPosition position = UnionPosition.Member)
    {
        // The role's applications go first, the one to this guild included, so that no other guild
        // can accept it later. AppliedTo gives guilds to read, hence the second Find before each
        // is changed. Seating comes before Tell, so that the records sent out already show the
        // newcomer.
        var world = player.World;
        foreach (var other in AppliedTo(player)) Withdraw(world, Find(world, other.Id)!, player.RoleId);
        Seat(player, guild, position);
        Tell(world, guild);
        Chat.Post(player, ChatType.Union, JoinedLine);
    }

    /// <summary>Has a role that has no guild accepted by the oldest of its area that has room.</summary>
    public static void AcceptIntoAny(Player player)
    {
        // InArea runs from oldest to newest, so Find stops at the oldest guild with room. A
        // restricted guild is taken too, without an application.
        DemandNone(player);
        var roomy = InArea(player.World, player.Role.AreaId).Find(guild => guild.HasRoom(player.Tables));
        Accept(player, roomy ?? throw new Refusal(GuildFull));
    }

    /// <summary>
    /// True sorts above false, so a level 1 guild with room stands before a full one of level 5.
    /// The sort is stable, which leaves equals in order of age.
    /// </summary>
    [Command(Command_UnionListData, ReadOnly = true)]
    static UnionListDataList List(Player player) => player.World.Look(() => new UnionListDataList
    {
        mAllUnionList = [.. InArea(player.World, player.Role.AreaId)
            .OrderByDescending(guild => (guild.HasRoom(player.Tables), guild.Level))
            .Take(PageSize)
            .Select(Summary)],
    });

    [Command(Command_UnionOtherData, ReadOnly = true)]
    static OtherUnionList Details(Player player, SendUnionId asked)
    {
        var guild = InOwnArea(player, asked.mUnionId) ?? throw new Refusal(NoSuchGuild);
        return new(guild.Declaration, Profiles.Record(new(player.World, guild.President.RoleId)).mRoleName);
    }

    [Command(Command_UnionRandomName, ReadOnly = true)]
    static BackSvalue ProposeName(Player player) => new(FreeName(player.World, player.World.Random, name => IsTaken(player, name)));

    /// <summary>
    /// A taken name or too few diamonds is answered with a status, while the other failed checks
    /// throw a refusal.
    /// </summary>
    [Command(Command_UnionDataAdd)]
    static BackIntValue Found(Player player, SendUnionData request)
    {
        var (world, price) = (player.World, player.Params.GetIntValue(UnionRules.FoundingPriceParam));
        DemandNone(player);
        if (request.mUnionData is not { mUnionName: { } name } wish) throw new Refusal(ErrorCode.BadArgument);

        Refusal.Unless(name.Length is >= 1 and <= LongestName, ErrorCode.NameLength);
        Refusal.Unless(StringUtils.IsLegalName(name) && !new WordFilter(player.Tables).Filter(name), ErrorCode.NameBlocked);
        Refusal.Unless(player.Tables.Find<GMUnionTotemIconInfo>(wish.mTotem) is not null, ErrorCode.NoSuchRow);
        if (IsTaken(player, name)) return new(BackIntValue.NameTaken);
        if (Inventory.Count(player, ArticleType.Diamond) < price) return new(BackIntValue.TooFewDiamonds);

        Inventory.Take(player, ArticleType.Diamond, price);
        var guild = Establish(world, player.Role.AreaId, name, wish.mTotem, isRestricted: wish.mStatus != UnionData.Free);
        guild.Declaration = Cleaned(player, wish.mUnionDeclaration);
        guild.IsFounded = true;
        // Establish stores the guild but leaves it out of the area's register. Until its id is
        // added here, InArea does not return it, nor do the list and the name check that build on
        // it.
        IdsIn(world, guild.AreaId).Add(guild.Id);
        Admit(player, guild, UnionPosition.President);
        return new(BackIntValue.Founded, guild.Id, guild.JoinMode);
    }

    [Command(Command_JoinUnion)]
    static BackIntValue Join(Player player, SendUnionListId request)
    {
        DemandNone(player);
        // Exactly one id and one mode are expected. The mode is what the player saw: if the guild
        // has since turned from free to restricted, the answer is Outdated instead of an
        // application that the player did not mean to make.
        if (request is not { mUnionListId: [var id], mListStatus: [var mode] }) throw new Refusal(ErrorCode.BadArgument);
        if (InOwnArea(player, id) is not { } guild || guild.JoinMode != mode || !guild.HasRoom(player.Tables))
            return new(BackIntValue.Outdated);

        Refusal.Unless(!GuildDeeds.Of(player).Left.Contains(id), LeftToday);
        Knock(player, guild);
        // The id is 0 for a restricted guild, as the role has merely applied there.
        return new(BackIntValue.Agreed, guild.IsRestricted ? 0 : id, guild.JoinMode);
    }

    // The record follows the reply: ahead of it, it would read as an expulsion.
    [Command(Command_LeaveUnion)]
    static BackIntValue Leave(Player player)
    {
        var guild = Demand(player);
        // Residents count as members here, so a president whose fellow members are all residents
        // must hand over the guild before leaving.
        Refusal.Unless(guild.President.RoleId != player.RoleId || guild.Members.Count == 1, PresidentMustStay);
        Dismiss(player, guild);
        player.PushAfterReply(Command_UnionData, Section(player));
        return new(BackIntValue.Agreed);
    }

    /// <summary>Takes a role into a free guild, or hands in its application to a restricted one.</summary>
    static void Knock(Player player, Guild guild)
    {
        if (!guild.IsRestricted)
        {
            Admit(player, guild);
            return;
        }

        Refusal.Unless(!guild.Applicants.Contains(player.RoleId), AlreadyApplied);
        // New applications are appended, so index 0 is the oldest. The thirty-first applicant
        // pushes it out, and the list stays at 30.
        if (guild.Applicants.Count >= MostApplicants) TurnAway(player.World, guild, guild.Applicants[0]);
        guild.Applicants.Add(player.RoleId);
        TellOfApplications(player.World, guild);
        // The applicant's own record lists the restricted guilds it has applied to, so it has
        // changed as well.
        Tell(player);
    }

    /// <summary>An accepted applicant hears of it as of a guild that it has joined by itself.</summary>
    static void Accept(Player applicant, Guild guild)
    {
        Admit(applicant, guild);
        applicant.Push(Command_JoinUnion, new BackIntValue(BackIntValue.Agreed, guild.Id, guild.JoinMode));
    }

    static void TurnAway(World world, Guild guild, long roleId)
    {
        // The application is removed before the role is told, or its new record would still list
        // this guild.
        Withdraw(world, guild, roleId);
        Tell(new(world, roleId));
    }

    static void Withdraw(World world, Guild guild, long roleId)
    {
        // Removing an id that is not in the list does nothing. The role itself is not told here;
        // that is left to the caller.
        guild.Applicants.Remove(roleId);
        TellOfApplications(world, guild);
    }

    /// <summary>Takes a member out of its guild, with all its contribution. The caller tells the member itself.</summary>
    static void Dismiss(Player player, Guild guild)
    {
        // The parting line is posted while the role still belongs to the guild. Once it is out of
        // Members, the Tell at the end no longer reaches it. The empty list clears any
        // applications that an officer had on display.
        var world = player.World;
        Chat.Post(player, ChatType.Union, LeftLine);
        guild.Members.RemoveAll(member => member.RoleId == player.RoleId);
        Belong(player, 0);
        if (!player.IsResident) GuildDeeds.Of(player).Left.Add(guild.Id);
        player.Push(Command_UnionApplicationData, new BackAppList());
        RedDots.Refresh(player);

        // All is true for an empty list, so a founded guild goes both when nobody is left and when
        // residents alone remain, as after a person has made one of them president and left. The
        // residents' own guilds are not founded and stay.
        if (guild.IsFounded && MembersOf(world, guild).All(member => member.IsResident)) Dissolve(world, guild);
        else Tell(world, guild);
    }

    /// <summary>
    /// The id has to leave the register along with the guild, because InArea expects every id there
    /// to be found. Applicants are told last, when their records can no longer list the guild.
    /// </summary>
    static void Dissolve(World world, Guild guild)
    {
        foreach (var resident in MembersOf(world, guild)) Belong(resident, 0);
        IdsIn(world, guild.AreaId).Remove(guild.Id);
        world.Remove<Guild>(guild.Id);
        Chat.CloseGuild(world, guild.Id);
        foreach (var roleId in guild.Applicants) Tell(new(world, roleId));
    }

    static Guild Establish(World world, int areaId, string name, int totem, bool isRestricted)
    {
        var id = world.NextId();
        return world.Add(id, new Guild { Id = id, AreaId = areaId, Name = name, Totem = totem, IsRestricted = isRestricted });
    }

    static void Seat(Player player, Guild guild, UnionPosition position)
    {
        guild.Members.Add(new() { RoleId = player.RoleId, Position = position });
        Belong(player, guild.Id);
    }

    // The player record carries a copy, for the client's statistics.
    static void Belong(Player player, long guildId) => player.State<Belonging>().GuildId = player.State<GMUserData>().mGuildId = guildId;

    static void DemandNone(Player player)
    {
        Unlocks.Demand(player, EnumSystemId.Union);
        Refusal.Unless(Of(player) is null, AlreadyInGuild);
    }

    static Guild? InOwnArea(Player player, long guildId) =>
        Find(player.World, guildId) is { } guild && guild.AreaId == player.Role.AreaId ? guild : null;

    /// <summary>
    /// Names are compared within the area and without regard to case: "Wolf" blocks "WOLF" here,
    /// but not in another area.
    /// </summary>
    static bool IsTaken(Player player, string name) => player.World.Look(() =>
        InArea(player.World, player.Role.AreaId).Exists(guild => guild.Name.Equals(name, StringComparison.OrdinalIgnoreCase)));

    /// <summary>
    /// Select is lazy, so names are drawn one at a time until one fits, at most 20 times. After
    /// that a fresh id makes the name.
    /// </summary>
    static string FreeName(World world, Random dice, Func<string, bool> isTaken)
    {
        var parts = world.Tables.All<GMUnionName>();
        var names = Enumerable.Range(0, NameTries).Select(_ => dice.Pick(parts).Param1 + dice.Pick(parts).Param2);
        return names.FirstOrDefault(name => name.Length <= LongestName && !isTaken(name)) ?? $"公会{world.NextId()}";
    }

    static AllUnionData Summary(Guild guild) => new()
    {
        mUnionId = guild.Id,
        mUnionName = guild.Name,
        mTotem = guild.Totem,
        mUnionAltarLevel = guild.Level,
        mUnionManNum = guild.Members.Count,
        mStatus = guild.JoinMode,
    };
}
