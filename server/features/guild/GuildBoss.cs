namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The guild's boss. The client fights; the server counts the challenges, keeps the guild's total and pays.</summary>
static class GuildBoss
{
    const int NoChallengeLeft = 20709;
    const int ChallengesParam = 2306;
    const int MondaysBoss = 2, PaysContribution = 1;

    /// <summary>The special boss that the activity of a guild's past day has called for today; 0 for none.</summary>
    public static int SpecialBossCalledBy(World world, Guild guild) =>
        guild.Today.Activity > world.Tables.ActivityForSpecialBoss(guild.Level)
            ? MondaysBoss + Period.WeekOf(world.Today).DayAt(world.Now) - 1
            : 0;

    public static int ChallengesADay(World world, int bossType) => world.Params.GetArrayValue<int>(ChallengesParam)[bossType];

    public static int ChallengesLeft(Player player, int bossType) =>
        Math.Max(ChallengesADay(player.World, bossType) - GuildDeeds.Of(player).Challenges.GetValueOrDefault(bossType), 0);

    /// <summary>
    /// A guild's damage total as a member is told it. Who fights goes on from the total at the start, and reports the sum of both:
    /// what others deal meanwhile stays out of it, so that the own share can be told.
    /// </summary>
    public static long TotalFor(Player player, Guild guild) =>
        FightOf(player) is { Total: null } fight && fight.IsAgainstBossOf(guild, player.World) ? fight.TotalAtStart : guild.Today.BossDamage;

    [Command(Command_UninoChallengeBoss)]
    static BackIntValue Challenge(Player player, SendRandomId request)
    {
        var (guild, type, taken) = (Guilds.Demand(player), request.mType, GuildDeeds.Of(player).Challenges);
        Refusal.Unless(type is UnionRules.OrdinaryBossType or UnionRules.SpecialBossType, ErrorCode.BadArgument);
        var bossId = type == UnionRules.OrdinaryBossType ? UnionRules.OrdinaryBoss : guild.Today.SpecialBossId;
        Refusal.Unless(bossId != 0, ErrorCode.Outdated);
        Refusal.Unless(ChallengesLeft(player, type) > 0, NoChallengeLeft);

        MailUncollected(player);
        taken[type] = taken.GetValueOrDefault(type) + 1;
        player.World.Add(player.RoleId, new Fight
        {
            GuildId = guild.Id, BossId = bossId, Day = player.World.Today, TotalAtStart = guild.Today.BossDamage,
        });
        GuildActivity.Add(player, guild, GuildActivity.Deed.Fight);
        TaskEvents.Report(player, TaskEvent.GuildBossFights);
        Guilds.Tell(player.World, guild);
        return new(BackIntValue.FightBegins);
    }

    [Command(Command_UninoBackReward)]
    static void Claim(Player player, BackRewardData request)
    {
        if (FightOf(player) is not { } fight || fight.BossId != request.mBossId) throw new Refusal(ErrorCode.Silent);

        fight.IsClaimed = true;
        PayIfOver(player, fight);
    }

    [Command(Command_UnionBossGetHurt)]
    static void Report(Player player, BackLongValue total)
    {
        if (FightOf(player) is not { Total: null } fight || total.mValue < 0) throw new Refusal(ErrorCode.Silent);

        fight.Total = total.mValue;
        if (Guilds.Of(player) is { } guild && fight.IsAgainstBossOf(guild, player.World))
        {
            var dealt = Math.Max(total.mValue - fight.TotalAtStart, 0);
            fight.Total = guild.Today.BossDamage = long.CreateSaturating((Int128)guild.Today.BossDamage + dealt);
            Guilds.Tell(player.World, guild);
        }

        PayIfOver(player, fight);
    }

    [On]
    static void MailUncollected(Player player, LoggingIn _) => MailUncollected(player);

    static void MailUncollected(Player player)
    {
        if (FightOf(player) is { } fight) FightPrizes.Forward(player, End(player, fight));
    }

    // The claim comes ahead of the damage, on which the reward depends.
    static void PayIfOver(Player player, Fight fight)
    {
        if (fight is { IsClaimed: true, Total: not null }) Rewards.Give(player, End(player, fight));
    }

    /// <summary>Ends a fight, and draws what it pays.</summary>
    static List<RewardData> End(Player player, Fight fight)
    {
        player.World.Remove<Fight>(player.RoleId);
        var (row, won) = (player.Tables.BossRewards(fight.BossId), new List<RewardData>());
        foreach (var (index, reward) in Tool.GetRewards(row.PropId).Index())
        {
            var count = row.PropType[index] == PaysContribution ? Contribution(player, fight) : reward.nums;
            if (count > 0 && player.World.Random.NextDouble() < row.Probability[index]) won.Add(new(reward.mId, reward.gid, count));
        }

        return won;
    }

    static int Contribution(Player player, Fight fight) => Guilds.Of(player) is { } guild
        ? UnionRules.BossContribution(
            fight.Total ?? guild.Today.BossDamage, guild.Level, GuildDeeds.Of(player).Activity, guild.Today.Activity)
        : 0;

    static Fight? FightOf(Player player) => player.World.Find<Fight>(player.RoleId);

    /// <summary>A fight that has begun and has not been paid.</summary>
    [Saved("guild-fight")]
    sealed class Fight
    {
        public long GuildId;
        public int BossId;
        public DateOnly Day;
        public bool IsClaimed;
        public long TotalAtStart;

        /// <summary>The guild's damage total with this fight, once the client has reported it.</summary>
        public long? Total;

        /// <summary>Each day has a boss of its own, and so has each guild.</summary>
        public bool IsAgainstBossOf(Guild guild, World world) => guild.Id == GuildId && Day == world.Today;
    }
}
