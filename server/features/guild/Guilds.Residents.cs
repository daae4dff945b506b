/*
 * Sets up the guilds that residents run and lets residents act in these and in persons' guilds.
 * SettleResidents creates an area's guilds once, when its register is first needed, and gives them
 * their members. After that, a pulse of a player drives its guild: a newcomer may come,
 * applications are answered and a line of small talk may fall. DoResidentsWork adds the residents'
 * daily share, at the settling and at each new day.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

// The residents' own guilds, and what residents do in any guild.
static partial class Guilds
{
    const int ResidentGuilds = 6, HighestFirstLevel = 3;

    /// <summary>Every resident at such a step of the roster stays free, to apply to the guilds of persons.</summary>
    const int FreeResidentStep = 4;

    const int NewcomersADay = 3, MostResidents = 15;
    const int DailyDamagePerStage = 200;
    const int DeclarationsParam = 2308, AnnouncementsParam = 2309, SmallTalkParam = 2310;
    const long SmallTalkPause = 10 * TimeSpan.MillisecondsPerMinute;

    [On]
    static void LetResidentsAct(Player player, Pulse _)
    {
        // Several members may pulse in the same guild, so newcomers and small talk keep limits of
        // their own in the guild. The newcomer comes before the answers, so a guild led by a
        // resident can accept it on the same pulse.
        if (Of(player) is { } guild)
        {
            BringNewcomer(player.World, guild);
            AnswerApplications(player.World, guild);
            MakeSmallTalk(player.World, guild);
        }
        else if (AppliedTo(player).Find(asked => IsLedByResident(player.World, asked)) is { } asked)
            AnswerApplications(player.World, Find(player.World, asked.Id)!);
    }

    // With dice of their own, an area has the same guilds whenever they are first needed.
    static Register SettleResidents(World world, int areaId) => world.Realm.Documents.Within(looking: false, () =>
    {
        var (dice, guilds) = (new Random(areaId), new List<Guild>());
        var totems = world.Tables.All<GMUnionTotemIconInfo>();
        // Indexes 3, 7, 11 and so on are left out, which keeps every fourth resident free.
        var members = Residents.Of(world, areaId).Where((_, index) => (index + 1) % FreeResidentStep != 0).ToList();
        for (var i = 0; i < ResidentGuilds; i++)
        {
            // Names are checked against the local list, because InArea would look for the
            // register, find none and start the settling again.
            var name = FreeName(world, dice, name => guilds.Exists(guild => guild.Name == name));
            var guild = Establish(world, areaId, name, totems[i % totems.Count].Id, isRestricted: i % 2 == 1);
            guild.Declaration = PickText(world, dice, DeclarationsParam);
            guild.Announcement = PickText(world, dice, AnnouncementsParam);
            // Integer division gives the six guilds the levels 3, 3, 2, 2, 1, 1. As the odd ones
            // are restricted, each level has one free guild and one restricted.
            guild.Level = HighestFirstLevel - i * HighestFirstLevel / ResidentGuilds;
            guilds.Add(guild);
        }

        // Residents are dealt out in turn: indexes 0 to 5 become the presidents, and index 6
        // returns to the first guild at place 1.
        foreach (var (index, resident) in members.Index())
            Seat(resident, guilds[index % ResidentGuilds], PositionAt(place: index / ResidentGuilds));

        // The register must exist before the work begins, since asking for a resident's guild goes
        // through IdsIn, which would otherwise settle the area anew.
        var register = world.Add(areaId, new Register(guilds.ConvertAll(guild => guild.Id)));
        guilds.ForEach(guild => DoResidentsWork(world, guild));
        return register;
    });

    static UnionPosition PositionAt(int place) =>
        place == 0 ? UnionPosition.President : place <= UnionRules.MostVicePresidents ? UnionPosition.VicePresident : UnionPosition.Member;

    /// <summary>Each resident shows up, makes one donation of each kind and takes its fights, all at the start of the day.</summary>
    static void DoResidentsWork(World world, Guild guild)
    {
        var fights = GuildBoss.ChallengesADay(world, UnionRules.OrdinaryBossType);
        foreach (var resident in ResidentsOf(world, guild))
        {
            // The damage stands for the whole day, not for one fight: stage 50 gives 200 * 50 =
            // 10,000, however many fights are counted as activity.
            var stage = Residents.Figures(resident).Stage;
            foreach (var kind in Enum.GetValues<DonationKind>()) GuildAltar.Receive(resident, guild, kind);
            GuildActivity.Add(resident, guild, GuildActivity.Deed.ShowingUp);
            GuildActivity.Add(resident, guild, GuildActivity.Deed.Fight, fights);
            Credit(guild.Member(resident.RoleId)!, UnionRules.BossContribution((long)DailyDamagePerStage * stage, guild.Level, 0, 0));
            guild.Today.BossDamage += DailyDamagePerStage * stage;
        }
    }

    /// <summary>A president who is a resident takes in all for whom there is room.</summary>
    static void AnswerApplications(World world, Guild guild)
    {
        if (!IsLedByResident(world, guild)) return;

        // Accepting and turning away both remove from Applicants, so the loop runs over a copy.
        // Room is checked anew for each: with two places and three applicants, the last is turned
        // away.
        foreach (var roleId in guild.Applicants.ToList())
        {
            if (guild.HasRoom(world.Tables)) Accept(world.Reach(roleId), guild);
            else TurnAway(world, guild, roleId);
        }
    }

    static bool IsLedByResident(World world, Guild guild) => new Player(world, guild.President.RoleId).IsResident;

    static void BringNewcomer(World world, Guild guild)
    {
        if (!guild.IsFounded || guild.Today.Newcomers >= NewcomersADay || !guild.HasRoom(world.Tables)) return;

        // Waiting residents count as if they were in, or a restricted guild could gather more than
        // 15: with 12 inside and 3 waiting, no more come.
        var waiting = guild.Applicants.Count(roleId => new Player(world, roleId).IsResident);
        if (ResidentsOf(world, guild).Count + waiting >= MostResidents) return;

        // The attempt counts even if nobody is free, so a guild searches the roster at most three
        // times a day. Those who have already applied here are left out below, as Knock would
        // refuse them.
        guild.Today.Newcomers++;
        var free = Residents.Of(world, guild.AreaId)
            .FindAll(resident => IdOf(world, resident.RoleId) == 0 && !guild.Applicants.Contains(resident.RoleId));
        if (free.Count > 0) Knock(world.Random.Pick(free), guild);
    }

    static void MakeSmallTalk(World world, Guild guild)
    {
        // A guild without residents returns here before its pause is set.
        if (world.Now < guild.NextSmallTalk || ResidentsOf(world, guild) is not [_, ..] residents) return;

        guild.NextSmallTalk = world.Now + SmallTalkPause;
        Chat.PostWords(world.Random.Pick(residents), ChatType.Union, PickText(world, world.Random, SmallTalkParam));
    }

    static List<Player> ResidentsOf(World world, Guild guild) => MembersOf(world, guild).FindAll(member => member.IsResident);

    static string PickText(World world, Random dice, int paramId) => dice.Pick(world.Params.GetArrayValue<string>(paramId));
}
