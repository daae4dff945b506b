using static Tavoro.Hotfix.ArticleType;

namespace Tavoro.Hotfix;

/// <summary>What client and server both work out about the world boss.</summary>
public static class WorldBossRules
{
    /// <summary>The taps that beat the descent, at any level.</summary>
    public const int TapsToWin = 50;

    /// <summary>The powers of a week: for the outer zone, the damage, the inner zone and the rate of strikes.</summary>
    public static IReadOnlyList<ArticleType> Powers { get; } = [WorldBoss1, WorldBoss2, WorldBoss3, WorldBoss4];

    /// <summary>What adds to each power for good.</summary>
    public static IReadOnlyList<ArticleType> Essences { get; } = [WorldBoss11, WorldBoss22, WorldBoss33, WorldBoss44];

    /// <summary>The four powers of somebody who holds so many of each article.</summary>
    public static int[] PowerValues(ParamDao rules, Func<ArticleType, double> held) =>
        [.. Powers.Select((power, index) => (int)Math.Min(held(power) + held(Essences[index]), rules.GetWorldBossProMax(index)))];

    /// <summary>The diamonds that a challenge costs after so many purchases of the day.</summary>
    public static int ChallengePrice(ParamDao rules, int purchases) =>
        rules.WorldBossBuyPowerCost[0] + rules.WorldBossBuyPowerCost[1] * purchases;

    /// <summary>The steps of one of the three rankings.</summary>
    public static GMWorldBossRewardInfo[] PrizeRows(ITableSource tables, EnumSystemId list) =>
        [.. tables.All<GMWorldBossRewardInfo>().Where(row => row.SystemId == (int)list)];

    /// <summary>What a rank or a percent earns; null beyond the last step.</summary>
    public static List<RewardData>? PrizeOf(GMWorldBossRewardInfo[] steps, int figure) =>
        Array.Find(steps, row => row.Rank >= figure) is { Reward: [_, ..] reward } ? Tool.GetRewards(reward) : null;
}
