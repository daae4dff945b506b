namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.GMWorldBossData;
using static Tavoro.Hotfix.WorldBossDao;

/// <summary>The world boss. Its descent on weekdays pays the four powers, which its sealing at the weekend turns into damage.</summary>
static partial class WorldBoss
{
    const int Asleep = 32201, NoChallenges = 32202, BadReport = 32203;
    const int GradeSecondsParam = 2420, FirstGradePrizeParam = 2421, LossPrizeParam = 2424, ScoreParam = 2425;
    const int ExhibitChanceParam = 2908, ExhibitSet = 16;

    /// <summary>The seconds by which a sealing may seem too short, by the steps of the client's clock.</summary>
    const double ClockSlack = 1;

    [Command(Command_WorldBossInfo)]
    static InfoData Visit(Player player)
    {
        Claim(player);
        return Info(player);
    }

    [Command(Command_WorldBossStart)]
    static NetIntValue Start(Player player)
    {
        var sealing = Calendar.Window(player, Sealing);
        Refusal.Unless(sealing is not null || Calendar.Window(player, Descent) is not null, Asleep);
        Unlocks.Demand(player, sealing is null ? EnumSystemId.WorldBossSmall : EnumSystemId.WorldBossBig);
        Refusal.Unless(HasChallenge(player), NoChallenges);
        Inventory.Take(player, ArticleType.WorldBossPower, 1);
        Claim(player);
        var challenger = player.State<Challenger>();
        if (challenger.FreeChallenges > 0) challenger.FreeChallenges--;
        challenger.Fight = new(player.Now, sealing, Powers(player));
        return new(sealing is null ? Descent : Sealing);
    }

    // A fight is judged as what it began as, also when midnight has brought the other phase.
    [Command(Command_WorldBossEnd)]
    static RecEndData End(Player player, ReqEndData report)
    {
        var challenger = player.State<Challenger>();
        var fight = challenger.Fight ?? throw new Refusal(BadReport);
        challenger.Fight = null;
        return fight.Sealing is { } period ? EndSealing(player, fight, period, report) : EndDescent(player, fight, report);
    }

    [Command(Command_WorldBossGetReward)]
    static void Claim(Player player) => FightPrizes.Pay(player, EnumSystemId.WorldBossSmall);

    [Command(Command_WorldBossBuyPower)]
    static NetIntValue BuyChallenge(Player player)
    {
        var (challenger, rules) = (player.State<Challenger>(), player.Params);
        Unlocks.Demand(player, EnumSystemId.WorldBossBig);
        Refusal.Unless(Calendar.Window(player, Sealing) is not null, Asleep);
        Refusal.Unless(challenger.Purchases < rules.GetWorldBossBigChallengeCount(isFree: false), ErrorCode.DailyLimit);
        Inventory.Take(player, ArticleType.Diamond, WorldBossRules.ChallengePrice(rules, challenger.Purchases));
        Inventory.Give(player, ArticleType.WorldBossPower, 1);
        return new(++challenger.Purchases);
    }

    [On]
    static void Ration(Player player, ArticleAsked asked) => asked.IsRationed |= asked.Id == (int)ArticleType.WorldBossPower;

    [On]
    static void Refill(Player player, CountsRenewed _) => Refill(player, new DayPlayed());

    [On]
    static void Refill(Player player, DayPlayed _)
    {
        var (challenger, rules) = (player.State<Challenger>(), player.Params);
        var isSealing = Calendar.Window(player, Sealing) is not null;
        RenewFreeChallenges(player, isSealing ? rules.GetWorldBossBigChallengeCount(isFree: true) : rules.WorldBossSmallChallengeCount);
        challenger.Purchases = 0;

        var week = Period.WeekOf(player.World.Today).Start;
        if (challenger.Week != week) ResetPowers(player, rules);
        challenger.Week = week;

        if (player.IsOnline && Unlocks.IsOpen(player, EnumSystemId.WorldBossSmall)) player.Push(Command_WorldBossInfo, Info(player));
        RedDots.Refresh(player);
    }

    [On]
    static void Count(Player player, CountingDots dots)
    {
        foreach (var (phase, entrance) in new[] { (Descent, EnumSystemId.WorldBossSmall), (Sealing, EnumSystemId.WorldBossBig) })
            dots.Invite(entrance, Unlocks.IsOpen(player, entrance) && HasChallenge(player) && Calendar.Window(player, phase) is not null);
    }

    // Free ones end with their day, so nobody saves them up for the sealing, which has a ranking. What was bought or won stays.
    static void RenewFreeChallenges(Player player, int count)
    {
        var (challenger, held) = (player.State<Challenger>(), Inventory.Count(player, ArticleType.WorldBossPower));
        Inventory.Take(player, ArticleType.WorldBossPower, Math.Min(held, challenger.FreeChallenges ?? count));
        Inventory.Give(player, ArticleType.WorldBossPower, count);
        challenger.FreeChallenges = count;
    }

    static RecEndData EndDescent(Player player, Fight fight, ReqEndData report)
    {
        var limits = player.Params.GetArrayValue<int>(GradeSecondsParam);
        var grade = TapJudge.Grade(player, fight.Start, report.mSeconds, report.mClickCount, WorldBossRules.TapsToWin, limits);
        var prize = player.Params.GetStringValue(grade == TapJudge.Lost ? LossPrizeParam : FirstGradePrizeParam + grade - 1);
        FightPrizes.Hold(player, EnumSystemId.WorldBossSmall, Tool.GetRewards(prize));
        return new() { mGrade = grade };
    }

    static RecEndData EndSealing(Player player, Fight fight, Period period, ReqEndData report)
    {
        var rules = player.Params;
        var isOver = TapJudge.SecondsSince(player, fight.Start) + ClockSlack >= rules.WorldBossBigChallengeTime;
        Refusal.Unless(isOver && new SealingRules(rules, fight.Powers).Allow(report), BadReport);

        var rates = rules.GetArrayValue<int>(ScoreParam);
        var result = new RecEndData
        {
            mDamageScore = report.mDamage / rates[0],
            mComboAttackScore = report.mComboAttack * rates[1],
            mPerfectAttackScore = report.mPerfectAttack * rates[2],
        };
        Inventory.Give(player, ArticleType.WorldBossScore, result.mDamageScore + result.mComboAttackScore + result.mPerfectAttackScore);
        if (period.Contains(player.Now)) Scores.Raise(player, Sealing, period, report.mDamage);
        if (report.mDamage > 0) DrawExhibit(player, rules);
        return result;
    }

    static void DrawExhibit(Player player, ParamDao rules)
    {
        var (dice, missing) = (player.World.Random, Museum.Missing(player, ExhibitSet));
        if (missing.Count > 0 && dice.NextDouble() < rules.GetArrayValue<double>(ExhibitChanceParam)[0])
            FightPrizes.Hold(player, EnumSystemId.WorldBossSmall, [new(0, dice.Pick(missing), 1)]);
    }

    // The powers end with their week; the essences stay.
    static void ResetPowers(Player player, ParamDao rules)
    {
        foreach (var (index, power) in WorldBossRules.Powers.Index())
        {
            Inventory.Take(player, power, Math.Max(0, Inventory.Count(player, power) - rules.GetWorldBossProMin(index)));
            Inventory.TopUp(player, power, rules.GetWorldBossProMin(index));
        }
    }

    static int[] Powers(Player player) => WorldBossRules.PowerValues(player.Params, article => Inventory.Count(player, article));

    static bool HasChallenge(Player player) => Inventory.Count(player, ArticleType.WorldBossPower) > 0;

    /// <param name="Sealing">The window of a sealing; null for a descent.</param>
    sealed record Fight(long Start, Period? Sealing, int[] Powers);

    [Saved("world-boss")]
    sealed class Challenger
    {
        /// <summary>Of challenges, today.</summary>
        public int Purchases;

        /// <summary>
        /// Of the challenges that are held, those that the day has given. An older save doesn't say: there, what is held counts towards
        /// those of the next day.
        /// </summary>
        public int? FreeChallenges;

        /// <summary>The start of the week that the powers belong to.</summary>
        public long Week;

        /// <summary>The fight whose report is awaited.</summary>
        public Fight? Fight;
    }
}
