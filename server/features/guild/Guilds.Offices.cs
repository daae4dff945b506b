/*
 * Carries out what officers decide about their guild: its applicants, members, positions, texts
 * and join mode. Each command first calls Demand with the lowest position allowed, then changes
 * the guild, and then sends new records to those who see the change. Approval and expulsion hand
 * the actual move to Accept and Dismiss. Applications both answers the client's request and fills
 * the lists that TellOfApplications pushes.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

// What the president and the vice-presidents may do.
static partial class Guilds
{
    const int NotAMember = 20711, EnoughVicePresidents = 20713;
    /// <summary>
    /// Counted on the text as sent, before Cleaned drops anything from it.
    /// </summary>
    const int LongestText = 60;

    // Every client asks at its login, so those who may not see them get none, and no refusal.
    [Command(Command_UnionApplicationData, ReadOnly = true)]
    static BackAppList Applications(Player player) => Of(player) is { } guild && guild.Member(player.RoleId)!.Position.IsOfficer
        ? new() { mUnionApplicationList = guild.Applicants.ConvertAll(roleId => Application(new(player.World, roleId))) }
        : new();

    [Command(Command_UnionApprove)]
    static void Approve(Player player, BackRoleId applicant)
    {
        var guild = Demand(player, UnionPosition.VicePresident);
        // An applicant who has meanwhile got into any guild is gone from this list, since Admit
        // withdraws its applications everywhere. This check thus keeps a role from being seated
        // twice.
        Refusal.Unless(guild.Applicants.Contains(applicant.mRoleId), ErrorCode.Outdated);
        Refusal.Unless(guild.HasRoom(player.Tables), GuildFull);
        Accept(player.World.Reach(applicant.mRoleId), guild);
    }

    [Command(Command_UnionClearAppect)]
    static void RefuseAll(Player player)
    {
        var guild = Demand(player, UnionPosition.VicePresident);
        // The guild gets a new list before anybody is told, so officers and applicants alike see
        // the applications gone; the old list still serves to reach those refused.
        var refused = guild.Applicants;
        guild.Applicants = [];
        TellOfApplications(player.World, guild);
        foreach (var roleId in refused) Tell(new(player.World, roleId));
    }

    [Command(Command_KickUnion)]
    static void Expel(Player player, BackMemberId request)
    {
        var guild = Demand(player, UnionPosition.VicePresident);
        var member = guild.Member(request.mMemberId) ?? throw new Refusal(NotAMember);
        Refusal.Unless(guild.Member(player.RoleId)!.Position.Outranks(member.Position), ErrorCode.NoRight);

        var expelled = player.World.Reach(member.RoleId);
        Dismiss(expelled, guild);
        // Dismiss leaves this to its caller. The reply goes to the officer, so the expelled
        // member's record need not wait for it as it does in Leave.
        Tell(expelled);
    }

    [Command(Command_UninoChangePos)]
    static void Appoint(Player player, BackMemberPos request)
    {
        // The client hands a guild over in two requests; the first has done what the second asks for.
        var own = Demand(player).Member(player.RoleId)!;
        // When A makes B president, A becomes a plain member in the same step. The request that
        // follows, for A as Member, would fail at the demand for a president below.
        if (request == new BackMemberPos(player.RoleId, UnionPosition.Member) && own.Position == UnionPosition.Member) return;

        var guild = Demand(player, UnionPosition.President);
        var member = guild.Member(request.mRoleId) ?? throw new Refusal(NotAMember);
        // The member itself is left out of the count, so naming a vice-president again is not
        // refused when all such posts are filled.
        var otherDeputies = guild.Members.Count(other => other != member && other.Position == UnionPosition.VicePresident);
        Refusal.Unless(request.mPos.IsOfficer || request.mPos == UnionPosition.Member, ErrorCode.BadArgument);
        // A president cannot step down by itself, which would leave the guild without one. Naming
        // another member president swaps both positions below.
        Refusal.Unless(member != own, PresidentMustStay);
        Refusal.Unless(request.mPos != UnionPosition.VicePresident || otherDeputies < UnionRules.MostVicePresidents, EnoughVicePresidents);

        member.Position = request.mPos;
        if (request.mPos == UnionPosition.President) own.Position = UnionPosition.Member;
        Tell(player.World, guild);
        // A change of office changes who may see the applications: a new officer receives the
        // list, and a former one receives an empty list that clears it.
        TellOfApplications(player.World, guild);
    }

    [Command(Command_UninoAnnouncement)]
    static void Announce(Player player, BackAnnouncement request)
    {
        var guild = Demand(player, UnionPosition.VicePresident);
        guild.Announcement = Cleaned(player, request.mAnnouncement);
        Tell(player.World, guild);
    }

    [Command(Command_UnionDeclaration)]
    static void Declare(Player player, BackValue request)
    {
        var guild = Demand(player, UnionPosition.VicePresident);
        guild.Declaration = Cleaned(player, request.mValueString);
        Tell(player.World, guild);
    }

    [Command(Command_ChangeUnionStatus)]
    static BackIntValue SetJoinMode(Player player, BackIntValue request)
    {
        var guild = Demand(player, UnionPosition.President);
        guild.IsRestricted = request.mStatus != UnionData.Free;
        Tell(player.World, guild);
        // The applications are kept, but a record lists those to restricted guilds alone. Freeing
        // the guild takes it off the applicants' lists, and restricting it again puts it back.
        foreach (var roleId in guild.Applicants) Tell(new(player.World, roleId));
        return new(mStatus: guild.JoinMode);
    }

    /// <summary>
    /// Goes to all who are online, whatever their position, since Applications gives an empty list
    /// to those who are no officers.
    /// </summary>
    static void TellOfApplications(World world, Guild guild)
    {
        foreach (var member in MembersOf(world, guild).Where(member => member.IsOnline))
            member.Push(Command_UnionApplicationData, Applications(member));
    }

    static UnionApplicationList Application(Player applicant)
    {
        var summary = Friends.Summary<ApplyData>(applicant);
        return new()
        {
            mRoleId = applicant.RoleId,
            mPlayName = summary.mName,
            mIconID = summary.mHeadId,
            mFrame = summary.mFrame,
            mMedal = summary.mMedal,
            mLayerNum = summary.mMaxLevel,
            mOutTime = OfflineSince(applicant),
        };
    }

    /// <summary>A player's text as others may see it: on one line, without tags or letters that nobody could see, and with blocked words masked.</summary>
    static string Cleaned(Player player, string? text)
    {
        Refusal.Unless(text is not { Length: > LongestText }, ErrorCode.TextTooLong);
        // A missing text counts as empty. Brackets and control characters go before the filter
        // looks, so that "ba<d" is checked as "bad".
        var plain = string.Concat((text ?? "").Where(letter => letter is not ('<' or '>') && !char.IsControl(letter)));
        new WordFilter(player.Tables).Filter(Font.Legible(plain), out var masked, trim: true);
        return masked;
    }
}
