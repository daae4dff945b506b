/*
 * Builds the boards of roles and guilds, with new standings for each request. StandingsFor picks
 * the period: the running sealing, or else the one that Settle last noted for the area. Rankings
 * and Info turn those standings into what the client shows. When a sealing ends, Settle notes its
 * period, passes on the guild bonus and mails the prizes, while AnnouncePhase tells an area on a
 * new day that a phase has begun.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.GMWorldBossData;
using static Tavoro.Hotfix.WorldBossDao;

// The boards of the sealing, by each role's best fight. On weekdays they show the last sealing.
static partial class WorldBoss
{
    const int RefreshSecondsParam = 3442;
    const int RoleMail = 2512, GuildMail = 2513, ShareMail = 2514;
    const int DescentLine = 1008, SealingLine = 1009, SealedLine = 1010;

    [Command(Command_WorldBossRank, ReadOnly = true)]
    static RecRankData Rankings(Player player)
    {
        // Each prize step is shown as the score it needs, that of the last place within its
        // percentage. If four places stood at 25, 50, 75 and 100 percent, a step of 50 would show
        // the second score and a step of 10 the first. An empty board shows 0.
        var (standings, steps) = (StandingsFor(player), PrizeRows(player.World, EnumSystemId.WorldBossDamageReward));
        var roles = standings.Roles;
        var (own, ownGuild) = (roles.PlaceOf(player.RoleId), Guilds.Of(player));
        return new()
        {
            mRoles = [.. roles.Top.Select(standings.RoleRow)],
            mUnions = [.. standings.Unions.Top.Select(standings.GuildRow)],
            mRewards = [.. steps.Select((row, index) => new RewardRankData { mRank = index + 1, mNeedDamage = LeastWithin(row.Rank) })],
            mRefreshTimestamp = player.Now + player.Params.GetIntValue(RefreshSecondsParam) * TimeSpan.MillisecondsPerSecond,
            mSettlementTimestamp = Calendar.Window(player, Sealing)?.End ?? 0,
            mDamagePercent = own is { } place ? roles.PercentOf(place) : 0,
            mRoleRank = standings.RoleRow(own ?? new(player.RoleId, 0)),
            mUnionRank = ownGuild is null ? null : Row(ownGuild, standings.Unions.PlaceOf(ownGuild.Id) ?? default),
        };

        // On a small board not even the first lies within the best step.
        int LeastWithin(int percent) =>
            (int)roles.Places.Where(place => place.Rank == 1 || roles.PercentOf(place) <= percent).LastOrDefault().Score;
    }

    [On]
    static void Settle(World world, PeriodEnded ended)
    {
        if (ended.ActivityId != Sealing) return;

        world.Add(ended.AreaId, new LastSealing(ended.Period));
        var standings = new Standings(world, BoardOf(world, ended));
        // Goes through persons off the board as well, so that the bonus leaves its former holders.
        // A missing guild place does not equal 1 and so means no bonus.
        foreach (var person in world.Persons(ended.AreaId)) GrantBuff(person, standings.GuildPlaceOf(person.RoleId)?.Rank == 1);
        standings.Roles.Settle(world, ended, (player, place) =>
        {
            // The role's and the guild's prizes go by rank, the share by percentage; one role can
            // get all three mails.
            MailPrize(player, RoleMail, EnumSystemId.WorldBossPlayerRank, place.Rank);
            MailPrize(player, ShareMail, EnumSystemId.WorldBossDamageReward, standings.Roles.PercentOf(place));
            if (standings.GuildPlaceOf(place.Id) is { } guild) MailPrize(player, GuildMail, EnumSystemId.WorldBossUnionRank, guild.Rank);
        });
        if (standings.Roles.Places is [var first, ..]) Chat.Post(world.FindPlayer(first.Id)!, ChatType.System, SealedLine);
    }

    [On]
    static void AnnouncePhase(World world, AreaNewDay day)
    {
        if (day.Previous is not { } lastPlayed) return;

        // Announces a phase once, on the first new day that finds it begun. If it starts on day 5,
        // the change from 4 to 5 announces it and the change from 5 to 6 does not; an area that
        // skips from 3 to 6 still hears of it while the window is open.
        foreach (var (phase, line) in new[] { (Descent, DescentLine), (Sealing, SealingLine) })
            if (Calendar.Window(world, day.AreaId, phase) is { } window && lastPlayed < World.DateOf(window.Start))
                Chat.Announce(world, day.AreaId, line);
    }

    static InfoData Info(Player player)
    {
        var standings = StandingsFor(player);
        // A role off the board gets the default place, so its rank and damage go out as 0.
        var own = standings.Roles.PlaceOf(player.RoleId) ?? default;
        return new()
        {
            mRank = own.Rank,
            mDamage = (int)own.Score,
            mRoleNum = standings.Roles.Places.Count,
            mFirstRole = standings.Roles.Places is [var role, ..] ? standings.RoleRow(role) : null,
            mFirstUnion = standings.Unions.Places is [var guild, ..] ? standings.GuildRow(guild) : null,
            mPowerBuyCount = player.State<Challenger>().Purchases,
        };
    }

    static Standings StandingsFor(Player player)
    {
        var (world, areaId) = (player.World, player.Role.AreaId);
        if (Calendar.Window(player, Sealing) is { } running)
            return new(world, Board.Of(world, areaId, person => Scores.Of(person, Sealing, running), resident => resident.SealingDamage));

        // This PeriodEnded is not raised; it only carries the area and the period to BoardOf.
        // Before an area's first settlement the board is empty.
        return new(world, world.Find<LastSealing>(areaId) is { } last ? BoardOf(world, new(areaId, Sealing, last.Period)) : new([]));
    }

    static Board BoardOf(World world, PeriodEnded ended) =>
        Board.Of(world, ended, person => Scores.Of(person, Sealing, ended.Period), resident => resident.SealingDamage);

    /// <summary>The members of the first guild hold a bonus until the next settlement.</summary>
    static void GrantBuff(Player person, bool isHeld)
    {
        var value = isHeld ? 1 : 0;
        if (Counters.Get(person, EnumGameData.WorldBossUnionBuff) != value) Counters.Set(person, EnumGameData.WorldBossUnionBuff, value);
    }

    static void MailPrize(Player player, int mailParam, EnumSystemId list, int figure)
    {
        // The figure, a rank or a percentage, both picks the prize and goes into the mail. Without
        // a matching prize nothing is sent.
        if (WorldBossRules.PrizeOf(PrizeRows(player.World, list), figure) is { } prize) Mail.Send(player, mailParam, prize, figure);
    }

    static GMWorldBossRewardInfo[] PrizeRows(World world, EnumSystemId list) => WorldBossRules.PrizeRows(world.Tables, list);

    /// <summary>
    /// A guild's sum may outgrow an int: 3,000,000,000 goes out as 2,147,483,647 instead of
    /// wrapping to a negative number.
    /// </summary>
    static GMWorldBossData.UnionData Row(Guild guild, Place place) => new()
    {
        mUnionId = guild.Id,
        mUnionName = guild.Name,
        mTotem = guild.Totem,
        mDamage = int.CreateSaturating(place.Score),
        mRank = place.Rank,
    };

    /// <summary>A board of roles, and that of their guilds.</summary>
    sealed class Standings(World world, Board roles)
    {
        public Board Roles => roles;

        /// <summary>
        /// Grouped by the guilds as they are when the standings are made, so the guild board of a
        /// past sealing can shift when roles change guilds.
        /// </summary>
        public Board Unions { get; } = roles.ByGroup(roleId => Guilds.IdOf(world, roleId));

        public Place? GuildPlaceOf(long roleId) => Unions.PlaceOf(Guilds.IdOf(world, roleId));

        public GMWorldBossData.UnionData GuildRow(Place place) => Row(world.Look(() => Guilds.Find(world, place.Id))!, place);

        public UserData RoleRow(Place place)
        {
            var record = world.Look(() => Profiles.Record(world.FindPlayer(place.Id)!));
            return new()
            {
                mRoleId = place.Id,
                mRoleName = record.mRoleName,
                mIconID = record.mIconID,
                mFrame = record.mFrame,
                mMedal = record.mMedal,
                mDamage = (int)place.Score,
                mRank = place.Rank,
            };
        }
    }

    /// <summary>
    /// Only the period is kept; the scores are looked up again whenever the boards are rebuilt from
    /// it.
    /// </summary>
    [Saved("last-sealing")]
    sealed record LastSealing(Period Period);
}
